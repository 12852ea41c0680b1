/*
 * Keeps the plate of the main task in step with TaskControl. updateTask writes the name, the
 * target and a hint, and decides whether the plate takes taps and glows. It reads the task's state
 * and the player's level only at the moment of the call, so it has to be called again when either
 * changes. A tap goes to follow, which either tells the player that his level is too low or hands
 * over to autoTask.
 */
#include "Classes/game/city/hud/TaskTrace.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/NPCCfgMaster.h"
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/tips/LevelNotEnoughPanel.h"
#include "Classes/game/tips/TipControl.h"

using namespace eng;

namespace {

constexpr char kGlow[] = "ut00074";
constexpr int kNewTaskText = 1691;
constexpr int kTaskDoneText = 1692;
constexpr float kTextWidth = 204;

// The level counts only while the task waits to be received; in any other state this is false. A
// player of level 9 is too low for a task of level 10, one of level 10 is not.
bool isLevelTooLow(const vo::TaskCfg& task) {
  return the<TaskControl>().getCurTask().taskstat() == vmsg::TASK_RECEIVABLE &&
         static_cast<unsigned>(the<UserObj>().info.level) < task.level();
}

// What r1 means depends on the target's type: the ID of a stage or that of an NPC. Other types,
// and IDs without a row, give an empty text.
std::string nameOf(const vo::Target& target) {
  if (target.targettype() == vmsg::TASK_TARGET_STAGE) {
    if (const auto* const stage = the<CWarMapCfgMaster>().GetWarMapCfgByID(target.r1()))
      return stage->name();
    logOnce("[warn]TaskTrace, the task's stage %u is in no table", target.r1());
  }
  if (target.targettype() == vmsg::TASK_TARGET_NPC) {
    if (const auto* const person = the<NPCCfgMaster>().getNPCCfgByID(target.r1()))
      return person->npcname();
  }
  return "";
}

// The target says nothing of whom the player must see before and after it.
std::string hintFor(const vo::TaskCfg& task) {
  const uint32_t state = the<TaskControl>().getCurTask().taskstat();
  const bool isDone = state == vmsg::TASK_COMMITTABLE;
  // Two states have a hint: a task ready to be handed in names the person who takes it, and a
  // receivable one the person who gives it, unless the level is too low.
  if (!isDone && (state != vmsg::TASK_RECEIVABLE || isLevelTooLow(task))) return "";
  const auto* const person =
      the<NPCCfgMaster>().getNPCCfgByID(isDone ? task.commitnpcid() : task.getnpcid());
  if (!person) return "";
  return CVLib::formatText(TextStr(isDone ? kTaskDoneText : kNewTaskText), person->npcname());
}

bool hasSomethingToDo(const vo::TaskCfg& task) {
  const unsigned type = task.tasktarget().targettype();
  if (type != vmsg::TASK_TARGET_STAGE) return type == vmsg::TASK_TARGET_NPC;
  // Relies on the order of the state values: a state above TASK_COMMITTABLE leaves nothing to do
  // at the stage.
  return the<TaskControl>().getCurTask().taskstat() <= vmsg::TASK_COMMITTABLE &&
         !isLevelTooLow(task);
}

}  // namespace

bool TaskTrace::init() {
  if (!BaseLayout::init()) return false;
  initLayoutWithUI(m_host);
  m_host->onTap({this, &TaskTrace::follow});
  loadEffect(kGlow);
  m_glow = make<Armature>(kGlow);
  m_glow->setPosition(localRect().middle());
  add(m_glow);
  setGlowing(false);
  return true;
}

void TaskTrace::updateTask() {
  const vo::TaskCfg* const task = the<TaskControl>().getCurTaskCfg();
  setFittedText(*m_name, the<TaskControl>().getCurTaskName(), kTextWidth);
  setFittedText(*m_target, task ? nameOf(task->tasktarget()) : "", kTextWidth);
  m_hint->setText(task ? hintFor(*task) : "");
  m_host->setTouchEnabled(task != nullptr);
  setGlowing(task && hasSomethingToDo(*task));
}

void TaskTrace::setGlowing(bool on) {
  m_glow->setVisible(on);
  if (on)
    m_glow->play("fly", Armature::Loop::Forever);
  else
    m_glow->stopAnimation();
}

void TaskTrace::follow() {
  // Asked for again instead of kept by updateTask, since the task may have changed or gone before
  // the tap.
  const vo::TaskCfg* const task = the<TaskControl>().getCurTaskCfg();
  if (!task) return;
  if (isLevelTooLow(*task))
    return the<TipControl>().getLevelNotEnoughPanel().openWithLimitLevel(task->level());
  GuideContainer::tellTapped(*m_host);  // only a tap that sends him on is a step
  // Stays dark until updateTask or another caller of setGlowing lights it again.
  setGlowing(false);
  the<TaskControl>().autoTask();
}
