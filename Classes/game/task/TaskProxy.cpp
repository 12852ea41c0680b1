/*
 * Binds each reply and notice about tasks to the TaskControl method that takes it in. The daily
 * query, refresh and notice all end in onDailyTasks, and the milestone query and notice in
 * onMilestones, so asked and unasked lists take the same path.
 */
#include "Classes/game/task/TaskProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/task/TaskControl.h"

namespace {

TaskControl& tasks() { return the<TaskControl>(); }

}  // namespace

TaskProxy::TaskProxy() {
  using namespace vmsg;
  // The reply to a talk with an NPC has an empty handler: it is accepted, and nothing further
  // happens here.
  listen({
      REPLY(CMD_TASK_RECEIVE, taskrespond, receivetaskrsp, tasks().onReceived),
      REPLY(CMD_TASK_COMMIT, taskrespond, committaskrsp, tasks().onCommitted),
      REPLY(CMD_TASK_QUERY, taskrespond, querytaskrsp, tasks().onQueried),
      REPLY(CMD_TASK_NOTIFY, taskrespond, taskstatnotify, tasks().onTask),
      REPLY(CMD_TASK_COMMIT_DAILY, taskrespond, commitdailytaskrsp, tasks().onDailyTaskCommitted),
      REPLY(CMD_TASK_QUERY_DAILY, taskrespond, querydailytaskrsp, tasks().onDailyTasks),
      REPLY(CMD_TASK_DAILY_NOTIFY, taskrespond, dailytaskstatnotify, tasks().onDailyTasks),
      REPLY(CMD_TASK_REFRESH_DAILY, taskrespond, reflashdailytaskrsp, tasks().onDailyTasks),
      REPLY(CMD_TASK_COMMIT_MILESTONE, taskrespond, commitmilestonersp,
            tasks().onMilestoneCommitted),
      REPLY(CMD_TASK_QUERY_MILESTONES, taskrespond, querymilestonersp, tasks().onMilestones),
      REPLY(CMD_TASK_MILESTONE_NOTIFY, taskrespond, milestonestatnotify, tasks().onMilestones),
      REPLY_HEADER(CMD_PLAYER_TALK_WITH_NPC, [] {}),
  });
}
