#pragma once
// Asks the server about the daily activities, shows its notices to everybody, and carries the
// reports and news of the common defence. Those are dropped while no defence is being fought.

#include "Classes/basic/net/QBaseProxy.h"

class DailyActProxy : public QBaseProxy {
public:
  DailyActProxy();

  void sendQueryDailyAct() { request(vmsg::CMD_ACTIVITY_QUERY); }
  void sendGetManualActAwardRqst() { request(vmsg::CMD_PLAYER_GET_FREE_MANUAL); }

  // --- The common defence; none is answered
  void sendHitMonsterRqst(const vmsg::CSCVZHitMonsterRqst& hits);
  void sendHitedRqst(uint64_t hp);
  void sendDestroyBaseRqst(int lane);
  void sendSubmitMonsterPosRqst(const vmsg::CSCVZMonsters& monsters);
};
