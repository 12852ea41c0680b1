#pragma once
// Logs the player in, and keeps the player's own data in step with the server.

#include <cstdint>
#include <string>

#include "Classes/basic/net/QBaseProxy.h"

class LoginProxy : public QBaseProxy {
public:
  LoginProxy();

  void sendGetSvrListHttpRqst(const std::string& directoryURL);

  // --- The account
  void sendLoginRqst(const std::string& loginInfo);
  void sendQueryRoleListRqst();
  void sendRegisterRqst(uint32_t playerID, const std::string& nick);
  void sendRoleLoginRqst(uint32_t uin);
  void sendRoleLogoutRqst(uint32_t uin);
  // Takes up the game after a lost link.
  void sendQuickLoginRqst(bool needBroadcast);
  void sendHeartBeatRqst();

  // --- The player
  void sendQueryPlayerInfoRqst(uint32_t uin);
  void sendQueryPlayerDetailInfoRqst();
  void sendQueryGoldInfoRqst();
  void sendQueryOtherPlayerInfoRqst(uint64_t uin);
  void sendSetSettingParamRqst(const std::string& settings);
  void sendDailySignInRqst();
  // Nothing without a token.
  void sendUmengDeviceTokenRqst();

  void DoRsp(const Envelope& reply) override;
  void fault(const vmsg::CSCommonErrMsg& error) override;
};
