// The main task: received, done and committed, then the next one.
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "server/features/Features.h"
#include "server/roles/Awards.h"
#include "server/roles/MainTask.h"

namespace server {
namespace {

const vo::TaskCfg& rowOf(const vmsg::CSTask& task) {
  const auto* const row = the<TaskCfgMaster>().getTaskCfgByID(task.taskid());
  if (!row) throw Refusal{Reason::FAILED};
  return *row;
}

void queryTask(Call& call) {
  *call.reply().mutable_taskrespond()->mutable_querytaskrsp() = call.role().task();
}

void receiveTask(Call& call) {
  Role& role = call.role();
  vmsg::CSTask& task = *role.mutable_task();
  const vo::TaskCfg& row = rowOf(task);
  if (task.taskstat() != vmsg::TASK_RECEIVABLE) throw Refusal{Reason::HAVE_ALREADY};
  if (role.player().level() < row.level()) throw Refusal{Reason::LEVEL};

  task.set_taskstat(isTaskDone(role) ? vmsg::TASK_COMMITTABLE : vmsg::TASK_IN_PROGRESS);
  *call.reply().mutable_taskrespond()->mutable_receivetaskrsp() = task;
}

void commitTask(Call& call) {
  vmsg::CSTask& task = *call.role().mutable_task();
  const vo::TaskCfg& row = rowOf(task);
  if (task.taskstat() != vmsg::TASK_COMMITTABLE) throw Refusal{Reason::MISSING};

  const vo::TaskAward& award = row.award();
  give(call, vmsg::THING_COIN, 0, award.coin());
  give(call, vmsg::THING_EXP, 0, award.exp());
  give(call, award.awardtype(), award.awardcfgid(), award.awardcnt());
  if (the<TaskCfgMaster>().isValid(task.taskid() + 1)) {
    task = newTask(task.taskid() + 1);
  } else {
    task.set_taskstat(vmsg::TASK_COMMITTED);
  }
  *call.reply().mutable_taskrespond()->mutable_committaskrsp() = task;
}

void noMilestones(Call& call) { call.reply().mutable_taskrespond()->mutable_querymilestonersp(); }

void noDailyTasks(Call& call) {
  auto& answer = *call.reply().mutable_taskrespond()->mutable_querydailytaskrsp();
  answer.set_remainreflashcnt(0);
  answer.set_reflashgoldcost(0);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_TASK_QUERY, queryTask},          {vmsg::CMD_TASK_RECEIVE, receiveTask},
    {vmsg::CMD_TASK_COMMIT, commitTask},        {vmsg::CMD_TASK_QUERY_MILESTONES, noMilestones},
    {vmsg::CMD_TASK_QUERY_DAILY, noDailyTasks},
};

}  // namespace

Feature taskCommands() { return kCommands; }

}  // namespace server
