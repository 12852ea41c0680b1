/*
 * Works out the state of today's tasks from counts that the role already keeps, and stores nothing
 * itself. For a row of the table it finds how much is done, compares that with the goal and makes
 * a task record. The list for the client is built anew each time and leaves out stage tasks that
 * the role cannot do yet.
 */
#include "server/roles/DailyTasks.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/DailyTaskCfgMaster.h"
#include "Classes/rules/Elements.h"
#include "Classes/rules/Tasks.h"
#include "server/Lists.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

// One element with a next level, on either side, is enough for false.
bool isEveryElementAtTheTop(const Role& role) {
  for (const uint32_t side : {vmsg::ELEMENT_ATTACK, vmsg::ELEMENT_DEFENCE}) {
    for (uint32_t element = 1; element <= rules::kElements; ++element) {
      if (rules::nextElementLevel(side, rules::elementLevel(role.elements(), {side, element})))
        return false;
    }
  }
  return true;
}

uint32_t doneToday(const Role& role, const vo::DailyTarget& target) {
  // Who has nothing left to strengthen has done it for good.
  if (target.targettype() == vmsg::DAILY_TARGET_ATTR_STRENGTHEN && isEveryElementAtTheTop(role))
    return rules::goalOf(target);
  if (target.targettype() != vmsg::DAILY_TARGET_ONE_STAGE)
    return countedToday(role, target.targettype());
  // r1 counts stages from 1 and the list from 0, so stage 3 is element 2. A stage without an entry
  // counts as 0 fights.
  const auto* const stage = elementAt(role.stages(), int64_t{target.r1()} - 1);
  return stage ? stage->fightcnt() : 0;
}

// Before he has cleared that stage he might find it locked.
bool hasBeenThere(const Role& role, const vo::DailyTarget& target) {
  // With stage 4 as the newest, a task for stage 4 is shown and one for stage 5 is not.
  return target.targettype() != vmsg::DAILY_TARGET_ONE_STAGE ||
         target.r1() <= role.player().newestwarmapid();
}

}  // namespace

vmsg::CSTask dailyTask(const Role& role, const vo::DailyTaskCfg& row) {
  const uint32_t done = doneToday(role, row.target());
  // Asked before the goal, so that a claimed task cannot become committable again.
  if (has(role.daily().claimed_tasks(), row.id()))
    return taskRecord(row.id(), vmsg::TASK_COMMITTED, done);
  const bool isFinished = done >= rules::goalOf(row.target());
  return taskRecord(row.id(), isFinished ? vmsg::TASK_COMMITTABLE : vmsg::TASK_IN_PROGRESS, done);
}

vmsg::CSDailyTaskInfo dailyTasks(const Role& role) {
  vmsg::CSDailyTaskInfo info;
  for (const vo::DailyTaskCfg& row : the<DailyTaskCfgMaster>().rows()) {
    if (hasBeenThere(role, row.target())) *info.add_dailytasks() = dailyTask(role, row);
  }
  info.set_remainreflashcnt(0);
  info.set_reflashgoldcost(0);
  return info;
}

void showDailyTasks(const Role& role, Message& news) {
  *news.mutable_taskrespond()->mutable_dailytaskstatnotify() = dailyTasks(role);
}

}  // namespace server
