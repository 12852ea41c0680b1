#pragma once
// Talks to the server about the war against the world boss. News of the fight are dropped while its
// scene is not running.

#include "Classes/basic/net/QBaseProxy.h"

class CBossWarProxy : public QBaseProxy {
public:
  CBossWarProxy();

  void sendAttendOrLeaveRqst(bool attends);
  void sendQueryBossChallengeRqst() { request(vmsg::CMD_BOSS_QUERY); }
  // The skill is 0 for plain shots.
  void sendDamageReportRqst(uint32_t damage, uint32_t skillID);
  void sendReliveRqst() { request(vmsg::CMD_BOSS_RELIVE); }
  void sendDelegateRqst(bool isDelegated);
};
