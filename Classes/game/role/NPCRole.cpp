/*
 * Builds a standing figure with shadow and name from a table row, then keeps it alive with three
 * independent habits. The figure's loop callback counts rounds and now and then slips in a fidget.
 * The frame update looks at intervals whether a speech bubble is due. The mark overhead follows
 * the main task, but only when updateTaskState() is called, as nothing here watches the task. The
 * random numbers drawn at construction keep people from moving and talking in step.
 */
#include "Classes/game/role/NPCRole.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgDescCpp/NPCCfg.pb.h"
#include "Classes/CfgDescCpp/TaskCfg.pb.h"
#include "Classes/CfgMaster/BubbleLibCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/tool/GlobalTime.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/game/role/CBubbleDialog.h"
#include "Classes/game/task/TaskControl.h"
#include "engine/app/Random.h"
#include "engine/graphics/Sprite.h"
#include "engine/text/Label.h"

using namespace eng;

namespace {

constexpr int kNameZ = 2;
constexpr int kBubbleZ = 8;
constexpr auto kForever = Armature::Loop::Forever;

// From 4 to 10 rounds.
int randomLoops() { return 4 + eng::random().below(7); }

// The mark's movement; null when the main task has nothing to do with this person now.
const char* markOf(uint32_t npcID) {
  const vo::TaskCfg* const task = the<TaskControl>().getCurTaskCfg();
  if (!task) return nullptr;
  switch (the<TaskControl>().getCurTask().taskstat()) {
    case vmsg::TASK_RECEIVABLE:
      return task->getnpcid() == npcID ? "fly_t_xh" : nullptr;
    case vmsg::TASK_IN_PROGRESS:
      return task->commitnpcid() == npcID ? "fly_wh_xh" : nullptr;
    case vmsg::TASK_COMMITTABLE:
      return task->commitnpcid() == npcID ? "fly_w_xh" : nullptr;
    default:
      return nullptr;
  }
}

}  // namespace

NPCRole::NPCRole(const vo::NPCCfg& row)
    : m_cfgID(row.npcid()),
      m_bubbleID(row.bubbleid()),
      m_loopsUntilFidget(randomLoops()),
      m_framesPerBubbleCheck(100 + eng::random().below(501)),
      m_lastBubbleTime(GlobalTime::m_iNowTime) {
  // Comes first because it sets the size, from which the name, the mark and the bubble get their
  // height.
  if (isNamed(row.showid())) LoadActionRes(row.showid());
  showName(row.npcname());
  updateTaskState();
  scheduleUpdate();
}

void NPCRole::LoadActionRes(const std::string& figure) {
  const Ref<Armature> body = make<Armature>(figure);
  setSize(body->size());
  add(body);
  frames().addSheet("ui_v2/share.plist");
  const Ref<Sprite> shadow = make<Sprite>("share/shadow.png");
  // The shadow is 70% as wide as the figure: 140 for a figure of 200. The max avoids a division by
  // zero when the picture has no width.
  shadow->setScaleX(size().width * 0.7f / std::max(shadow->size().width, 1.f));
  add(shadow, -1);
  body->onMovement({this, &NPCRole::MovementCallback});
  // People with a plain "stand" never fidget, since MovementCallback() acts on "stand1" and
  // "stand2" only.
  if (body->hasMovement("stand")) return body->play("stand", kForever);
  if (body->hasMovement("stand1")) body->play("stand1", kForever);
}

void NPCRole::showName(const std::string& name) {
  const Ref<Label> label = make<Label>(name, textFont(28));
  label->setColor({254, 248, 151});
  label->setOutline({0.8f, {255, 0, 0}});
  label->setShadow({{2, -2}, 1, 1});
  label->setPosition(0, size().height + 10);
  add(label, kNameZ);
}

// Some rounds of standing still, then one of fidgeting.
void NPCRole::MovementCallback(Armature& body, MovementEvent event, const std::string& movement) {
  if (event != MovementEvent::LoopComplete) return;
  if (movement == "stand2") return body.play("stand1", kForever);
  // Only rounds of "stand1" are counted down. The count is drawn anew even if there is no "stand2"
  // to play.
  if (movement != "stand1" || --m_loopsUntilFidget > 0) return;
  m_loopsUntilFidget = randomLoops();
  if (body.hasMovement("stand2")) body.play("stand2", kForever);
}

void NPCRole::updateTaskState() {
  const char* const movement = markOf(m_cfgID);
  if (!movement) {
    // Clears the member as well, so that the next mark is made and added afresh.
    if (m_mark) std::exchange(m_mark, nullptr)->removeFromParent();
    return;
  }
  if (!m_mark) {
    m_mark = make<Armature>(kTaskMark);
    m_mark->setPosition(0, size().height + 40);
    add(m_mark);
  }
  m_mark->play(movement, kForever);
}

void NPCRole::update(float) {
  // Counts frames, not seconds: a check comes every 100 to 600 frames, fixed for each person.
  if (++m_frames < m_framesPerBubbleCheck) return;
  m_frames = 0;
  updateBubbleDialog();
}

void NPCRole::updateBubbleDialog() {
  const auto* const bubbles =
      m_bubbleID ? the<CBubbleLibCfgMaster>().GetBubbleLibCfgByID(m_bubbleID) : nullptr;
  if (!bubbles || bubbles->words().empty()) return;
  Random& chance = eng::random();
  // Adds 4 to 60 to the row's cdtime, drawn anew at each check: a cdtime of 30 asks for a silence
  // of 34 to 90.
  const int64_t silence = int64_t{bubbles->cdtime()} + 4 * chance.oneTo(15);
  if (GlobalTime::m_iNowTime - m_lastBubbleTime < silence) return;
  // Set before the draw below, so a person who stays quiet by chance also waits out a whole
  // silence.
  m_lastBubbleTime = GlobalTime::m_iNowTime;
  if (static_cast<uint32_t>(chance.oneTo(SYSTEM_RATIO_BASE)) >= bubbles->prob()) return;

  const Ref<CBubbleDialog> bubble = make<CBubbleDialog>();
  bubble->setPosition(0, size().height - 10);
  add(bubble, kBubbleZ);
  bubble->setString(bubbles->words(chance.below(bubbles->words_size())));
}
