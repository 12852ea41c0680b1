/*
 * Goes through the lesson's table rows by number and hands each one to the running
 * CFightGuideScene. After startGuide, each nextStep has the scene clear the old step, and show
 * picks the scene call that fits the new row's type. The scene and its dialog call nextStep back
 * when a step is over, so the two sides drive each other in turn. Once m_isInGuide is off, a late
 * nextStep does nothing.
 */
#include "Classes/game/tutorial/CFightGuideControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/FightGuideCfgMaster.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/tutorial/CFightGuideScene.h"
#include "Classes/game/tutorial/Lesson.h"

namespace {

CFightGuideScene* getGuideScene() { return dynamic_cast<CFightGuideScene*>(BaseScene::running()); }

}  // namespace

void CFightGuideControl::enterFightGuideScene() {
  the<CFightControl>().beginFight(FightType::LESSON);
}
void CFightGuideControl::enterGuideNormalScene() {
  the<CFightControl>().beginFight(FightType::LESSON_MAP);
}

void CFightGuideControl::startGuide() {
  // No row is shown for 0: nextStep counts up before it reads, so the first row is the one with ID
  // 1.
  m_stepID = 0;
  m_isInGuide = true;
  nextStep();
}

void CFightGuideControl::nextStep() {
  CFightGuideScene* const scene = getGuideScene();
  if (!m_isInGuide || !scene) return;
  ++m_stepID;
  scene->clearStep();
  show(*scene);
}

void CFightGuideControl::show(CFightGuideScene& scene) {
  // A missing row counts as END: with rows 1 to 9 and no END among them, the lesson closes at step
  // 10.
  switch (step() ? getNowStepType() : LessonStep::END) {
    case LessonStep::TALK:
      return scene.showDialog(*step());
    case LessonStep::WALK_IN:
      return scene.letMonstersIn();
    case LessonStep::FIRE:
      lesson::report(lesson::EVENT_FIRE);
      return scene.beginFireLesson();
    case LessonStep::UP:
      lesson::report(lesson::EVENT_UP);
      return scene.beginMoveFireLesson(1);
    case LessonStep::DOWN:
      lesson::report(lesson::EVENT_DOWN);
      return scene.beginMoveFireLesson(-1);
    case LessonStep::MOVE_ON:
      return scene.showMoveToGuide();
    case LessonStep::TRICK:
      lesson::report(lesson::EVENT_TRICK);
      return scene.beginTrickLesson();
    case LessonStep::END:
      endGuide();
      lesson::report(lesson::EVENT_END);
      return scene.moveToEnd();
    default:
      return nextStep();  // nothing would ever end it
  }
}

const vo::FightGuideCfg* CFightGuideControl::step() const {
  return m_isInGuide ? the<CFightGuideCfgMaster>().GetFightGuideCfgByID(m_stepID) : nullptr;
}

LessonStep CFightGuideControl::getNowStepType() const {
  const vo::FightGuideCfg* const row = step();
  return row ? static_cast<LessonStep>(row->type()) : LessonStep::NONE;
}
