#pragma once
// The player's own account and role. Filled by the server's replies; everybody reads it.

#include <cstdint>
#include <string>

struct UserInfo {
  int zoneID = 0;
  std::string zoneName;
  uint32_t uin = 0;  // the role's id; 0 before the login
  uint32_t gold = 0;
  uint32_t totalGoldByMoney = 0;  // ever bought
  uint64_t coin = 0;
  uint32_t VIPLv = 0;
  int manualBuyLimit = 1;  // stamina purchases a day
  int manualBuyCount = 0;  // made today
};

class UserObj {
public:
  UserInfo info;

  // True when the player has less than that.
  bool checkGold(uint32_t amount) const { return info.gold < amount; }
  bool checkCoin(uint64_t amount) const { return info.coin < amount; }

  // Only the chosen server stays.
  void resetOnConnClose();
};
