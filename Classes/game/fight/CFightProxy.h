#pragma once
// Asks the server about stages, and for the hero's values with which every fight begins
// (CFightControl::beginFight). What follows that answer is the fight type's row in CFightProxy.cpp.

#include "Classes/basic/net/QBaseProxy.h"

class CFightProxy : public QBaseProxy {
public:
  CFightProxy();

  // --- Every fight
  void sendQueryPlayerFightInfo();
  void sendReliveRqst(int isUseItem, int itemID, int bagIndex);
  void sendBuyBulletRqst(int isUseItem, int itemID, int bagIndex);

  // --- Normal stages
  void sendQueryWarMapInfoRqst(uint32_t firstStage, uint32_t lastStage);
  void sendInviteFriendFightRqst(uint32_t friendUin);
  void sendWarMapStartRqst(uint32_t stage);
  void sendWarMapEndRqst(const vmsg::CSWarMapEndRqst& check);
  void sendSweepWarRqst(uint32_t stage, uint32_t rounds);
  void sendBuyInstanceRqst(uint32_t stage);
  void sendGetStarAwardRqst(uint32_t chapter, uint32_t stars);

  // --- Elite stages
  void sendQueryEliteWarMapRqst(uint32_t chapter);
  void sendStartEliteWarMapRqst(uint32_t stage);
  void sendEndEliteWarMapRqst(uint32_t stage, uint32_t evolutionUses, uint32_t stars);
  void sendResetEliteWarMapRqst(uint32_t chapter);
  void sendSweepEliteWarMapRqst(uint32_t chapter);

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
