/*
 * Makes the main task's record and moves it from in progress to committable once its target is
 * reached.
 */
#include "server/roles/MainTask.h"

#include "Classes/CfgMaster/TaskCfgMaster.h"

namespace server {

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

bool isTaskDone(const Role& role) {
  // A task without a row is not done. A target other than a stage counts as done at once.
  const auto* const row = the<TaskCfgMaster>().getTaskCfgByID(role.task().taskid());
  if (!row) return false;
  const vo::Target& target = row->tasktarget();
  return target.targettype() != vmsg::TASK_TARGET_STAGE ||
         role.player().newestwarmapid() >= target.r1();
}

void checkTask(Call& call) {
  vmsg::CSTask& task = *call.role().mutable_task();
  // The new state fails this test next time, so the client is told once.
  if (task.taskstat() != vmsg::TASK_IN_PROGRESS || !isTaskDone(call.role())) return;
  task.set_taskstat(vmsg::TASK_COMMITTABLE);
  *call.notice(vmsg::CMD_TASK_NOTIFY).mutable_taskrespond()->mutable_taskstatnotify() = task;
}

}  // namespace server
