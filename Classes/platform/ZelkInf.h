#pragma once
// The publisher's own account and payment service, which lives in the phone application. Its
// answers come to ChannelInfoCallback.

#include <string>

class ZelkInf {
public:
  static std::string getSDKUid();  // empty without the service
  static void submitPlayerInfo(const std::string& uidInGame, const std::string& userNameInGame,
                               const std::string& roleLevel, int zoneID,
                               const std::string& zoneName);
  static void buy(int productID, int money, const std::string& productName,
                  const std::string& orderID);
};
