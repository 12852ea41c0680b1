/*
 * The send methods return nothing: answers arrive later, through the handlers that the constructor
 * registers. A request without data is the bare command.
 */
#pragma once
// Asks the server about the main task, the daily tasks and the milestones.

#include "Classes/basic/net/QBaseProxy.h"

class TaskProxy : public QBaseProxy {
public:
  TaskProxy();

  void sendRecvTaskRqst() { request(vmsg::CMD_TASK_RECEIVE); }
  void sendCommitTaskRqst() { request(vmsg::CMD_TASK_COMMIT); }
  void sendQueryTaskRqst() { request(vmsg::CMD_TASK_QUERY); }
  void sendQueryDailyTaskRqst() { request(vmsg::CMD_TASK_QUERY_DAILY); }
  void sendRefreshDailyTaskRqst() { request(vmsg::CMD_TASK_REFRESH_DAILY); }
  void sendQueryMilestoneRqst() { request(vmsg::CMD_TASK_QUERY_MILESTONES); }
  // The id is written into the message that request() hands back, so this relies on the message
  // not having left by then.
  void sendCommitDailyTaskRqst(uint32_t id) {
    request(vmsg::CMD_TASK_COMMIT_DAILY)->mutable_taskrequest()->set_commitdailytaskrqst(id);
  }
  void sendCommitMilestoneRqst(uint32_t id) {
    request(vmsg::CMD_TASK_COMMIT_MILESTONE)->mutable_taskrequest()->set_commitmilestonerqst(id);
  }
  // This id goes into the player request, not the task request.
  void sendTalkWithNPC(uint32_t npcID) {
    request(vmsg::CMD_PLAYER_TALK_WITH_NPC)->mutable_playerrequest()->set_talkwithnpcrqst(npcID);
  }
};
