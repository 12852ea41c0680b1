// The main task: received, done and committed, then the next one.
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

const vo::TaskCfg& rowOf(const vmsg::CSTask& task) {
  return known(the<TaskCfgMaster>().getTaskCfgByID(task.taskid()));
}

// As it stands before it is received.
vmsg::CSTask newTask(uint32_t id) {
  vmsg::CSTask task;
  task.set_taskid(id);
  task.set_taskstat(vmsg::TASK_RECEIVABLE);
  task.set_r1(0);
  task.set_r2(0);
  task.set_r3(0);
  task.set_r4(0);
  return task;
}

void giveFirstTask(Role& role) {
  const auto& tasks = the<TaskCfgMaster>().rows();
  require(!tasks.empty());
  *role.mutable_task() = newTask(tasks[0].taskid());
}

bool isTaskDone(const Role& role) {
  const vo::Target& target = rowOf(role.task()).tasktarget();
  return target.targettype() != vmsg::TASK_TARGET_STAGE ||
         role.player().newestwarmapid() >= target.r1();
}

void checkTask(Role& role) {
  if (role.task().taskstat() == vmsg::TASK_IN_PROGRESS && isTaskDone(role)) {
    role.mutable_task()->set_taskstat(vmsg::TASK_COMMITTABLE);
  }
}

void showTask(const Role& role, Message& news) {
  *news.mutable_taskrespond()->mutable_taskstatnotify() = role.task();
}

void queryTask(Call& call) {
  *call.reply().mutable_taskrespond()->mutable_querytaskrsp() = call.role().task();
}

void receiveTask(Call& call) {
  Role& role = call.role();
  vmsg::CSTask& task = *role.mutable_task();
  require(task.taskstat() == vmsg::TASK_RECEIVABLE, Reason::HAVE_ALREADY);
  require(role.player().level() >= rowOf(task).level(), Reason::LEVEL);

  task.set_taskstat(isTaskDone(role) ? vmsg::TASK_COMMITTABLE : vmsg::TASK_IN_PROGRESS);
  *call.reply().mutable_taskrespond()->mutable_receivetaskrsp() = task;
  call.carries(vmsg::CMD_TASK_NOTIFY);
}

void commitTask(Call& call) {
  vmsg::CSTask& task = *call.role().mutable_task();
  require(task.taskstat() == vmsg::TASK_COMMITTABLE, Reason::MISSING);

  const vo::TaskAward& award = rowOf(task).award();
  const Thing extra{award.awardtype(), award.awardcfgid(), award.awardcnt()};
  give(call.role(), {coins(award.coin()), experience(award.exp()), extra});
  if (the<TaskCfgMaster>().isValid(task.taskid() + 1)) {
    task = newTask(task.taskid() + 1);
  } else {
    task.set_taskstat(vmsg::TASK_COMMITTED);
  }
  *call.reply().mutable_taskrespond()->mutable_committaskrsp() = task;
  call.carries(vmsg::CMD_TASK_NOTIFY);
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

constexpr Push kPushes[] = {{vmsg::CMD_TASK_NOTIFY, showTask}};

}  // namespace

Feature tasksFeature() {
  return {.commands = kCommands, .pushes = kPushes, .newRole = giveFirstTask, .settle = checkTask};
}

}  // namespace server
