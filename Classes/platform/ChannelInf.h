#pragma once
// What the game asks of the channel's account and payment service. Answers come in a later frame,
// to ChannelInfoCallback.

#include <string>

class ChannelInf {
public:
  // At each start of the renderer.
  static void Init();

  // --- The account
  static void Login();
  static void Logout();
  static bool isSupportSwtichAccount();
  static void switchAccount(int id);
  static std::string GetChannelName();
  static std::string GetSDKUid();
  static std::string GetPayToken();  // secret

  // --- The purchase. Money is in hundredths: a price of 6 is 600.
  static int Buy(const std::string& orderID, const std::string& uidInGame,
                 const std::string& userNameInGame, const std::string& serverID,
                 const std::string& productName, const std::string& productID,
                 const std::string& payInfo, int productCount, int realPayMoney);

  // --- What the service wants to know
  static void submitPlayerInfo(const std::string& uidInGame, const std::string& userNameInGame,
                               const std::string& roleLevel, int zoneID,
                               const std::string& zoneName);
  static void onLoginRsp(const std::string& answer);  // the game server's; holds secrets
  static void showToolbar(bool isVisible);
  // A wish that only one channel understands.
  static void doRunProtocol(int id, const std::string& protocol, const std::string& message);
};
