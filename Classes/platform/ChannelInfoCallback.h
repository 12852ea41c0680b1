#pragma once
// What the account and payment services report, and what the game keeps of it. The login button
// starts here, too: it needs the account first.

#include <rapidjson/fwd.h>

#include <string>

class ChannelInfoCallback {
public:
  // --- What the game asks
  // The login button: logs in to the game, or to the account service when that is still to do.
  static void doGameLogin();
  // The channel that the player came by, which has servers of its own; empty when none is known.
  static std::string getChannelName() { return m_stChannelName; }
  static void resetSDKLoginInfo();
  // This is the platform that lets the player choose between two accounts.
  static bool isPlatformEdition();
  // The player has left the account on the platform that has two, and may choose again.
  static bool isExitLumoTovi() { return m_bIsExitLumoTovi; }
  static void resetIsExitLumoTovi() { m_bIsExitLumoTovi = false; }

  // The channel is a store of its own: it takes purchases without an order of the game server.
  static inline bool m_bIsAnySdk = false;

  // --- The channel's service. The information is JSON; empty is none.
  static void onInited(int result, bool isDebug);
  static void onLogin(int code, const std::string& info);
  static void preAccountSwitch();
  static void afterAccountSwitch(int code, const std::string& info);
  static void onSDKLogout(int code);
  static void onSDKExit(int code);
  static void onBuyCallback(int code);
  static void onChargeCallback(int code);

  // --- The publisher's service
  static void onZelkSDKLogin(bool isSuccess, const std::string& info);
  static void onZelkSDKPayResult(const std::string& result);

private:
  static void takeChannel(const rapidjson::Value& info, bool isStoreOfChannels);
  static void finishLogin(const char* caller, int code, const std::string& info);

  static inline std::string m_strSDKLoginInfo;  // secret
  static inline std::string m_stChannelName;
  static inline bool m_bIsExitLumoTovi = false;
};
