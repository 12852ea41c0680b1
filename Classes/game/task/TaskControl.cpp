/*
 * Keeps the server's latest word on the main task, the daily tasks and the milestones, and acts on
 * each change. Requests go out through the proxy, and its answers come back to the on...()
 * methods, which store the new state first and then tell the city, the open panel or the
 * notifications. A commit notes its id before it is sent, because the answer has already moved on
 * to what comes next. After a main task is committed, celebrate() shows the awards and may set the
 * hero walking again.
 */
#include "Classes/game/task/TaskControl.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DailyTaskAwardCfgMaster.h"
#include "Classes/CfgMaster/DailyTaskCfgMaster.h"
#include "Classes/CfgMaster/MilestoneCfgMaster.h"
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/city/hud/CityScreenView.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/task/TaskPanel.h"
#include "Classes/game/tips/LevelNotEnoughPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/WarMapPanel.h"

using eng::log;

namespace {

enum Events {
  EVENT_WALK_TO_FIRST_TASK = 10134,
  EVENT_FIRST_TASK_RECEIVED = 10135,
  EVENT_WALK_TO_FIRST_COMMIT = 10143,
  EVENT_TASK_RECEIVED = 11001,
  EVENT_TASK_COMMITTED = 11002,
};

constexpr unsigned kFinishedTag = 1;

// Asks isValid() before the lookup. An id of 0 or one past the last task may come in here, and
// callers take null to mean that there is no task.
const vo::TaskCfg* taskRow(unsigned id) {
  const TaskCfgMaster& tasks = the<TaskCfgMaster>();
  return tasks.isValid(id) ? tasks.getTaskCfgByID(id) : nullptr;
}

// First means the first row of the table, whatever the player has done. An empty table logs
// nothing.
void logIfFirst(unsigned taskID, Events event) {
  const auto& rows = the<TaskCfgMaster>().rows();
  if (!rows.empty() && rows[0].taskid() == taskID) the<EvtLogControl>().log(event, 0);
}

bool hasFinished(const google::protobuf::RepeatedPtrField<vmsg::CSTask>& tasks) {
  return std::any_of(tasks.begin(), tasks.end(), [](const vmsg::CSTask& task) {
    return task.taskstat() == vmsg::TASK_COMMITTABLE;
  });
}

// A player of level 9 gets the level panel for a task of level 10 and does not walk; at level 10
// the hero sets off. The event is logged only for a walk that has begun.
void walkToStageTask(const vo::TaskCfg& task) {
  if (static_cast<unsigned>(the<UserObj>().info.level) < task.level())
    return the<TipControl>().getLevelNotEnoughPanel().openWithLimitLevel(task.level());
  the<CityControl>().moveToNPC(task.getnpcid());
  logIfFirst(task.taskid(), EVENT_WALK_TO_FIRST_TASK);
}

void walkToBattle() {
  log("[trace]move to battle");
  the<WarMapControl>().getWarMapPanel().matchTask(true);
  the<CityControl>().moveToBattlePortal();
}

}  // namespace

TaskControl::TaskControl() = default;
TaskControl::~TaskControl() = default;

TaskPanel& TaskControl::getTaskPanel() { return m_panel.get(); }

void TaskControl::finalize() { m_panel.release(); }

void TaskControl::resetOnConnClose() {
  log("[trace]TaskControl,reset data on connection close.");
  m_task.Clear();
  m_dailyTasks.Clear();
  m_milestones.Clear();
  // Ids still waiting for an answer go too, so that they cannot be taken for commits of the next
  // player.
  m_committed = {};
}

// --- The main task

const vo::TaskCfg* TaskControl::getCurTaskCfg() const { return taskRow(m_task.taskid()); }

std::string TaskControl::getCurTaskName() const {
  constexpr int kNoTaskText = 1605;
  const vo::TaskCfg* const task = getCurTaskCfg();
  return task ? task->taskname() : TextStr(kNoTaskText);
}

bool TaskControl::isTaskNPC(unsigned npcID) const {
  const vo::TaskCfg* const task = getCurTaskCfg();
  if (!task) return false;
  // Who counts depends on the state: the giver before the task is taken, the receiver once it is
  // finished, and nobody in between.
  return (m_task.taskstat() == vmsg::TASK_RECEIVABLE && npcID == task->getnpcid()) ||
         (m_task.taskstat() == vmsg::TASK_COMMITTABLE && npcID == task->commitnpcid());
}

unsigned TaskControl::getMaxTaskID() const {
  const auto& rows = the<TaskCfgMaster>().rows();
  // Takes the last row, so it relies on the table being sorted by id.
  return rows.empty() ? 0 : rows.rbegin()->taskid();
}

unsigned TaskControl::getMaxOpenWarID() const {
  // Walks back from the current task to the nearest one aimed at a stage. If task 7 is current but
  // not yet received, 7 does not count, and the search goes on with 6, 5 and so on. Past the end
  // of the table it starts at the last task, which then counts as received. The unsigned id stops
  // at 0 and never wraps.
  for (unsigned id = std::min(m_task.taskid(), getMaxTaskID()); id > 0; --id) {
    const vo::TaskCfg* const task = taskRow(id);
    const bool isReceived = id < m_task.taskid() || m_task.taskstat() > vmsg::TASK_RECEIVABLE;
    if (task && isReceived && task->tasktarget().targettype() == vmsg::TASK_TARGET_STAGE)
      return task->tasktarget().r1();
  }
  return 0;
}

// Does nothing while the guide holds the hero, without a task, or for a target that is neither a
// stage nor a person. Otherwise the state decides: to the giver, to the battle, or to the one who
// takes the task back.
void TaskControl::autoTask() {
  if (the<GuideControl>().isHoldingHero()) return log("auto task guide retun");
  const vo::TaskCfg* const task = getCurTaskCfg();
  if (!task) return;
  const bool isStage = task->tasktarget().targettype() == vmsg::TASK_TARGET_STAGE;
  if (!isStage && task->tasktarget().targettype() != vmsg::TASK_TARGET_NPC) return;

  switch (m_task.taskstat()) {
    case vmsg::TASK_RECEIVABLE:
      // Only stage tasks pass the level check in walkToStageTask(); the others go straight to the
      // person.
      if (isStage) return walkToStageTask(*task);
      return the<CityControl>().moveToNPC(task->getnpcid());
    case vmsg::TASK_IN_PROGRESS:
      // A task in progress that is aimed at a person moves nobody.
      if (isStage) walkToBattle();
      return;
    case vmsg::TASK_COMMITTABLE:
      the<CityControl>().moveToNPC(task->commitnpcid());
      return logIfFirst(task->taskid(), EVENT_WALK_TO_FIRST_COMMIT);
  }
}

// The id is checked as well, since a cleared task still reports a default state that could match
// the needed one.
bool TaskControl::mayAsk(unsigned neededState) const {
  return m_task.has_taskid() && m_task.taskstat() == neededState;
}

void TaskControl::sendRecvTaskRqst() {
  if (!mayAsk(vmsg::TASK_RECEIVABLE)) return;
  BasePanel::showLoading();
  m_proxy.sendRecvTaskRqst();
}

void TaskControl::sendCommitTaskRqst() {
  if (!mayAsk(vmsg::TASK_COMMITTABLE)) return;
  // Noted now, because onTask() will have replaced m_task with the next task before this id is
  // used.
  m_committed.task = m_task.taskid();
  BasePanel::showLoading();
  m_proxy.sendCommitTaskRqst();
}

void TaskControl::onTask(const vmsg::CSTask& task) {
  // Stored before the city is told, so that whatever reads the task back during these calls finds
  // the new one.
  m_task = task;
  the<CityControl>().updateTask();
  the<CityControl>().popAfterFight();
  the<CityControl>().updateNPCTaskState();
}

void TaskControl::onQueried(const vmsg::CSTask& task) {
  onTask(task);
  the<CityControl>().updateEntry();
  // The login's answers came before any entry was open.
  the<FriendControl>().updateMark();
  the<LotteryControl>().notifyFreeLottery();
}

void TaskControl::onReceived(const vmsg::CSTask& task) {
  log("[trace]task recv");
  BasePanel::closeLoading();
  the<Global>().showPopEff("ut00028");
  onTask(task);
  logIfFirst(task.taskid(), EVENT_FIRST_TASK_RECEIVED);
  the<EvtLogControl>().logByLv(EVENT_TASK_RECEIVED, std::to_string(task.taskid()));
}

void TaskControl::onCommitted(const vmsg::CSTask& next) {
  // Takes the id and zeroes it in one step, so that a later answer does not find it again.
  const unsigned committed = std::exchange(m_committed.task, 0);
  BasePanel::closeLoading();
  the<Global>().showPopEff("ut00029");
  the<BagControl>().sendQueryBagInfoRqst();
  onTask(next);
  the<EvtLogControl>().logByLv(EVENT_TASK_COMMITTED, std::to_string(committed));
  // Has to follow onTask(): celebrate() may call autoTask(), which walks by m_task and must find
  // the next task there, not the one just committed.
  if (const vo::TaskCfg* const task = the<TaskCfgMaster>().getTaskCfgByID(committed))
    celebrate(*task);
}

// The awards, and then what the task has opened: a guide, modules, or the way to the next one.
void TaskControl::celebrate(const vo::TaskCfg& committed) {
  const vo::TaskAward& award = committed.award();
  floatAward({vmsg::THING_EXP, 0, award.exp()});
  // A weapon gets its own effect on top of the floating tip that every award type gets below.
  if (award.awardtype() == vmsg::THING_WEAPON)
    the<Global>().showAdvItemEff(award.awardtype(), award.awardcfgid());
  floatAward({award.awardtype(), award.awardcfgid(), award.awardcnt()});

  CityControl& city = the<CityControl>();
  // Called ahead of the branches, so the modules are checked even when a guide follows.
  const bool hasOpenedModule = city.checkModuleOpen(committed.taskid());
  // A guide goes first. Without one, a newly opened module keeps the hero where he is, and only
  // when neither applies does he walk on by himself.
  if (the<GuideControl>().isTaskTriggerGuide(committed.taskid())) {
    city.getCityScreenView().updateEntry();
    city.getCityScreenView().unfoldEntry();
    the<AutoPopControl>().addPopGuide(GUIDE_TRIGGER_TASK_COMMITTED, committed.taskid());
    the<AutoPopControl>().popPanel();
  } else if (!hasOpenedModule) {
    autoTask();
  }
}

// --- Daily tasks and milestones

void TaskControl::updateAwards() { m_panel.ifOpen(&TaskPanel::updateDailyTask); }

void TaskControl::sendCommitDailyTaskRqst(unsigned id) {
  m_committed.dailyTask = id;
  BasePanel::showLoading();
  m_proxy.sendCommitDailyTaskRqst(id);
}

void TaskControl::sendCommitMilestoneRqst(unsigned id) {
  // One id is held per kind, so a daily task and a milestone can wait for their answers side by
  // side.
  m_committed.milestone = id;
  BasePanel::showLoading();
  m_proxy.sendCommitMilestoneRqst(id);
}

void TaskControl::onDailyTasks(const vmsg::CSDailyTaskInfo& tasks) {
  m_dailyTasks = tasks;
  m_panel.ifOpen(&TaskPanel::updateDailyTask);
  // Runs after the copy, as it reads the stored lists.
  notifyMilestoneFinished();
}

void TaskControl::onMilestones(const vmsg::CSMilestoneInfo& milestones) {
  m_milestones = milestones;
  m_panel.ifOpen(&TaskPanel::updateMilestone);
  notifyMilestoneFinished();
}

// Coins float their own tip when they come in.
void TaskControl::onDailyTaskCommitted(const vmsg::CSDailyTaskInfo& tasks) {
  // The new list is taken in even if the id is unknown; only the tip depends on it.
  onDailyTasks(tasks);
  const auto* const task =
      the<DailyTaskCfgMaster>().getDailyTaskCfgByID(std::exchange(m_committed.dailyTask, 0));
  if (!task) return;
  const unsigned type = task->mainawardtype();
  // Uses the player's level at the time of the answer.
  const auto* const row = the<DailyTaskAwardCfgMaster>().getDailyTaskAwardCfg(
      static_cast<uint32_t>(the<UserObj>().info.level), type);
  if (row && type == vmsg::THING_EXP) floatAward({type, 0, row->award().exp()});
  if (row && type == vmsg::THING_GOLD) floatAward({type, 0, row->award().gold()});
}

void TaskControl::onMilestoneCommitted(const vmsg::CSMilestoneInfo& milestones) {
  onMilestones(milestones);
  const unsigned id = std::exchange(m_committed.milestone, 0);
  const auto* const row = the<MilestoneCfgMaster>().getMilestoneCfgByID(id);
  if (!row) return log("[error]TaskControl::onRecvMsg,fail to get MilestoneCfg, taskid=%d", id);
  floatAward({vmsg::THING_GOLD, 0, row->award().gold()});
}

bool TaskControl::hasFinishedDailyTask() const { return hasFinished(m_dailyTasks.dailytasks()); }
bool TaskControl::hasFinishedMilestone() const { return hasFinished(m_milestones.milestones()); }

void TaskControl::notifyMilestoneFinished() const {
  // Both kinds share one tag, so they are judged together. Judged alone, a list of daily tasks
  // with nothing finished would take back the mark of a milestone that still waits.
  the<NotificationControl>().pushNotification(ENTRY_TASKS, kFinishedTag,
                                              hasFinishedDailyTask() || hasFinishedMilestone());
}
