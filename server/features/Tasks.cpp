// The main task: received, done and committed, then the next one.
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

// Refuses an id without a row, which is what the role holds after the last task. Callers look at
// the task's state first.
const vo::TaskCfg& rowOf(const vmsg::CSTask& task) {
  return known(the<TaskCfgMaster>().getTaskCfgByID(task.taskid()));
}

void giveFirstTask(Role& role) {
  const auto& tasks = the<TaskCfgMaster>().rows();
  require(!tasks.empty());
  *role.mutable_task() = taskRecord(tasks[0].taskid(), vmsg::TASK_RECEIVABLE);
}

// Only a stage target has to be reached: with r1 at 5 it is done once stage 5 is the newest. A
// task with any other target counts as done at once.
bool isTaskDone(const Role& role) {
  const vo::Target& target = rowOf(role.task()).tasktarget();
  return target.targettype() != vmsg::TASK_TARGET_STAGE ||
         role.player().newestwarmapid() >= target.r1();
}

// After the last task comes an id without a row: the client then says that all is done.
void beginNextTask(Role& role) {
  *role.mutable_task() = taskRecord(role.task().taskid() + 1, vmsg::TASK_RECEIVABLE);
}

void checkTask(Role& role) {
  // Earlier versions stored the last task as committed.
  if (role.task().taskstat() == vmsg::TASK_COMMITTED) beginNextTask(role);
  // The state is asked first, so the row is not looked up for a task that is still to be received,
  // and the id after the last one does no harm here.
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

  // The target may have been reached before the task was received. It can then be committed right
  // away.
  task.set_taskstat(isTaskDone(role) ? vmsg::TASK_COMMITTABLE : vmsg::TASK_IN_PROGRESS);
  *call.reply().mutable_taskrespond()->mutable_receivetaskrsp() = task;
  call.carries(vmsg::CMD_TASK_NOTIFY);
}

void commitTask(Call& call) {
  // A reference to the role's own task, not a copy: after beginNextTask it shows the next one, and
  // that is what the reply carries. The award is read before, while the id is still that of the
  // finished task.
  const vmsg::CSTask& task = call.role().task();
  require(task.taskstat() == vmsg::TASK_COMMITTABLE, Reason::MISSING);

  const vo::TaskAward& award = rowOf(task).award();
  give(call.role(), {coins(award.coin()), experience(award.exp()), thingOf(award)});
  beginNextTask(call.role());
  *call.reply().mutable_taskrespond()->mutable_committaskrsp() = task;
  call.carries(vmsg::CMD_TASK_NOTIFY);
}

// A task that can be received may have waited for this level: the client shows it anew.
void tellTaskOfNewLevel(Turn& turn, const Role* before, const Role& role) {
  const vmsg::CSTask& task = role.task();
  // Without an earlier state there is nothing to compare with.
  if (!before || role.player().level() <= before->player().level()) return;
  // Where the task itself has changed, as when the experience of a committed task brings the new
  // level, commitTask has already sent the next one.
  if (task.taskstat() != vmsg::TASK_RECEIVABLE || task.taskid() != before->task().taskid()) return;
  showTask(role, turn.noticeTo(role.player().uin(), vmsg::CMD_TASK_NOTIFY));
}

constexpr Command kCommands[] = {
    {vmsg::CMD_TASK_QUERY, queryTask},
    {vmsg::CMD_TASK_RECEIVE, receiveTask},
    {vmsg::CMD_TASK_COMMIT, commitTask},
};

constexpr Push kPushes[] = {{vmsg::CMD_TASK_NOTIFY, showTask}};

}  // namespace

Feature tasksFeature() {
  return {.commands = kCommands,
          .pushes = kPushes,
          .newRole = giveFirstTask,
          .settle = checkTask,
          .changed = tellTaskOfNewLevel};
}

}  // namespace server
