#pragma once
// The main task, which leads the player from person to stage and opens the game's modules, and
// beside it the daily tasks and the milestones. Keeps what the server last told of each.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/task/TaskProxy.h"

class TaskPanel;
namespace com::cfg::vo {
class TaskCfg;
}

class TaskControl {
public:
  TaskControl();
  ~TaskControl();

  TaskPanel& getTaskPanel();
  // Lets go of the panel.
  void finalize();
  // Forgets the tasks of the player who left.
  void resetOnConnClose();

  // --- The main task. It has no id until the server has told it.
  const vmsg::CSTask& getCurTask() const { return m_task; }
  // Null while it is unknown, and after the last one.
  const com::cfg::vo::TaskCfg* getCurTaskCfg() const;
  // Without a task it says so.
  std::string getCurTaskName() const;
  // The person who gives the task now, or takes it back now.
  bool isTaskNPC(unsigned npcID) const;
  unsigned getMaxTaskID() const;
  // The last stage that the tasks have opened; 0 for none.
  unsigned getMaxOpenWarID() const;
  // Walks the hero to what the task needs next.
  void autoTask();
  // These two ask only in the right state.
  void sendRecvTaskRqst();
  void sendCommitTaskRqst();
  void sendQueryTaskRqst() { m_proxy.sendQueryTaskRqst(); }
  void sendTalkWithNPC(unsigned npcID) { m_proxy.sendTalkWithNPC(npcID); }

  // --- Daily tasks and milestones
  const vmsg::CSDailyTaskInfo& getDailyTaskInfo() const { return m_dailyTasks; }
  const vmsg::CSMilestoneInfo& getMilestoneInfo() const { return m_milestones; }
  void sendQueryDailyTaskRqst() { m_proxy.sendQueryDailyTaskRqst(); }
  void sendRefreshDailyTaskRqst() { m_proxy.sendRefreshDailyTaskRqst(); }
  void sendQueryMilestoneRqst() { m_proxy.sendQueryMilestoneRqst(); }
  // What daily tasks give depends on the player's level.
  void updateAwards();
  void sendCommitDailyTaskRqst(unsigned id);
  void sendCommitMilestoneRqst(unsigned id);
  // Whether an award waits there.
  bool hasFinishedDailyTask() const;
  bool hasFinishedMilestone() const;

  // --- The server's answers
  void onReceived(const vmsg::CSTask& task);
  void onCommitted(const vmsg::CSTask& next);
  void onQueried(const vmsg::CSTask& task);
  void onTask(const vmsg::CSTask& task);
  void onDailyTaskCommitted(const vmsg::CSDailyTaskInfo& tasks);
  void onDailyTasks(const vmsg::CSDailyTaskInfo& tasks);
  void onMilestoneCommitted(const vmsg::CSMilestoneInfo& milestones);
  void onMilestones(const vmsg::CSMilestoneInfo& milestones);

private:
  bool mayAsk(unsigned neededState) const;
  void celebrate(const com::cfg::vo::TaskCfg& committed);
  void notifyMilestoneFinished() const;

  TaskProxy m_proxy;
  OnDemand<TaskPanel> m_panel;
  vmsg::CSTask m_task;
  vmsg::CSDailyTaskInfo m_dailyTasks;
  vmsg::CSMilestoneInfo m_milestones;
  // What is being committed: the answers name only what comes next.
  struct {
    unsigned task = 0;
    unsigned dailyTask = 0;
    unsigned milestone = 0;
  } m_committed;
};
