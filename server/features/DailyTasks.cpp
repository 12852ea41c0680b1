// The tasks of every day: each is done when the role's count of today reaches its goal.
#include "server/roles/DailyTasks.h"
#include "Classes/CfgMaster/DailyTaskAwardCfgMaster.h"
#include "Classes/CfgMaster/DailyTaskCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

// Lists the role's daily tasks and pays for those that are done. The state of a task is worked out
// from the role whenever it is needed, and a claim only adds the task's id to the daily record.
// Query and claim both answer with the full list, and the same list has a push of its own.
void queryDailyTasks(Call& call) {
  *call.reply().mutable_taskrespond()->mutable_querydailytaskrsp() = dailyTasks(call.role());
  call.carries(vmsg::CMD_TASK_DAILY_NOTIFY);
}

void commitDailyTask(Call& call) {
  Role& role = call.role();
  const vo::DailyTaskCfg& row = known(the<DailyTaskCfgMaster>().getDailyTaskCfgByID(
      call.request.taskrequest().commitdailytaskrqst()));
  // Only a task that is done and waiting for its claim passes.
  require(dailyTask(role, row).taskstat() == vmsg::TASK_COMMITTABLE, Reason::MISSING);

  // The award depends on the role's level and the task's award type, so tasks of one type pay
  // alike at the same level.
  const vo::DailyTaskAward& award = known(the<DailyTaskAwardCfgMaster>().getDailyTaskAwardCfg(
                                              role.player().level(), row.mainawardtype()))
                                        .award();
  give(role, {coins(award.coin()), experience(award.exp()), gold(award.gold()), thingOf(award)});
  // Booked before the answer is built, so that its list already includes this claim.
  role.mutable_daily()->add_claimed_tasks(row.id());
  *call.reply().mutable_taskrespond()->mutable_commitdailytaskrsp() = dailyTasks(role);
  call.carries(vmsg::CMD_TASK_DAILY_NOTIFY);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_TASK_QUERY_DAILY, queryDailyTasks},
    {vmsg::CMD_TASK_COMMIT_DAILY, commitDailyTask},
};

constexpr Push kPushes[] = {{vmsg::CMD_TASK_DAILY_NOTIFY, showDailyTasks}};

}  // namespace

Feature dailyTasksFeature() { return {.commands = kCommands, .pushes = kPushes}; }

}  // namespace server
