#pragma once
// Asks the server about the arena, and hands its answers to CArenaControl.

#include "Classes/basic/net/QBaseProxy.h"

class CArenaProxy : public QBaseProxy {
public:
  CArenaProxy();

  void sendArenaQueryRqst() { request(vmsg::CMD_ARENA_QUERY); }
  void sendArenaQueryRecordRqst() { request(vmsg::CMD_ARENA_QUERY_RECORDS); }
  // The scores from the highest down to the lowest. With a player's id it also tells his place.
  void sendQueryArenaArmyRankRqst(uint32_t start, uint32_t stop, int count, uint64_t uin);
  void sendArenaGetAwardRqst() { request(vmsg::CMD_ARENA_GET_AWARD); }
  void sendArenaBuyFightNumRqst() { request(vmsg::CMD_ARENA_BUY_FIGHT); }
  void sendCleanCDRqst() { request(vmsg::CMD_ARENA_CLEAR_COOLDOWN); }

  void sendArenaFindOpponentRqst() { request(vmsg::CMD_ARENA_FIND_OPPONENT); }
  void sendArenaStartFightRqst(uint64_t uin);
  // The time is that of the record which was fought back, or 0.
  void sendArenaEndFightRqst(uint64_t uin, bool isWon, uint32_t recordTime);

  void sendStoreQueryRqst() { request(vmsg::CMD_ARENA_QUERY_STORE); }
  void sendStoreBuyRqst(uint32_t index, uint32_t cfgID);
  void sendStoreRefreshRqst() { request(vmsg::CMD_ARENA_REFRESH_STORE); }

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
