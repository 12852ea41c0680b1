#pragma once
// The player's own account and role. The server's replies fill it; everybody reads it.
//
//   if (!the<UserObj>().canPayGold(price)) return offerGold();

#include <cstdint>
#include <string>
#include <vector>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/game/setting/SetSysControl.h"

// A weapon that the player takes into battle.
struct CWeaponArrInfo {
  vmsg::CSWeapon weapon;
  int pos = 0;  // 0 for the one in hand, else its place in the array, from 1
  int state = 0;
};

struct UserInfo {
  // The hero's values follow the weapon in his hand.
  void takeWeapon(const vmsg::CSWeapon& next);

  // --- The account
  std::string loginInfo;  // the account service's word for who this is; secret
  std::string uid;
  std::string token;  // secret
  int zoneID = 0;
  std::string zoneName;
  std::string spare;  // for the publisher's service, which asks for one more text than there is

  // --- The role
  uint32_t uin = 0;  // 0 before the login; the top 11 bits are the zone's number
  std::string nick;
  int level = 0;
  int exp = 0;
  uint32_t gold = 0;
  uint32_t totalGoldByMoney = 0;  // ever bought
  uint64_t coin = 0;
  uint32_t VIPLv = 0;
  int manual = 0;              // stamina
  int64_t nextManualTime = 0;  // when the next point comes, by the machine's clock; 0 for never
  int manualWait = 0;          // seconds until then, when the server told of it
  int manualBuyLimit = 1;      // purchases a day
  int manualBuyCount = 0;      // made today
  uint32_t sceneID = 1;        // the city that the player is in
  uint32_t newestWarMapID = 0;
  uint64_t guildID = 0;  // 0 for none

  // --- The hero
  uint32_t HP = 0;
  uint32_t MP = 0;
  uint32_t ATK = 0;
  uint32_t atkSpeed = 0;
  uint32_t DEF = 0;
  uint32_t atkType = 0;
  uint32_t defType = 0;
  uint32_t moveSpeed = 0;
  uint32_t runSpeed = 0;
  uint32_t backSpeed = 0;
  uint64_t fightPower = 0;
  uint32_t showID = 0;
  uint32_t dodgeDist = 0;
  uint32_t dodgeCD = 0;
  uint32_t evolutionSkillID = 0;
  uint32_t hit = 0;
  uint32_t hitWithoutInitVal = 0;
  uint32_t totalAtkEnforceAdd = 0;  // what the genes add
  uint32_t totalHpEnforceAdd = 0;
  uint32_t totalDefEnforceAdd = 0;
  std::vector<vmsg::CSPlayerAttr> atkAttrs;
  std::vector<vmsg::CSPlayerAttr> defAttrs;

  // --- What the hero carries
  uint32_t weaponCfgID = 0;
  vmsg::CSWeapon weapon;
  std::vector<CWeaponArrInfo> weaponArr;
  std::vector<vmsg::CSEquipInfo> equips;
  vmsg::CSEquipInfo spareEquip;

  // --- Progress elsewhere
  vmsg::CSNothinglandInfo nihilityInfo;
  vmsg::CSDailyRegInfo dailyRegInfo;
  vmsg::CSMonthCardInfo monthCardInfo;
  bool isVIPDailyClaimed = false;
  std::string settingParam = SetSysControl::INIT_SET;
};

class UserObj : public CVLib::Lasting {
public:
  UserInfo info;

  // --- Who plays
  void setUin(uint32_t uin) { info.uin = uin; }
  // A role has just come in, and its first data are awaited.
  void setLoginPrepare(bool isPreparing) { m_isLoginPrepare = isPreparing; }
  bool getLoginPrepare() const { return m_isLoginPrepare; }
  // Lets the player back in after a lost link.
  void setQuickLoginKey(uint64_t key) { m_quickLoginKey = key; }
  uint64_t getQuickLoginKey() const { return m_quickLoginKey; }
  // The name as other zones see it: with the player's own zone unless it has one.
  std::string genZoneNick(const std::string& name) const;
  std::string getMyZoneNick() const;
  // Whether the hero wears that piece, or has it in reserve.
  bool isUserEquip(uint64_t guid) const;

  // --- Whether he has that much
  bool canPayGold(uint32_t amount) const { return info.gold >= amount; }
  bool canPayCoin(uint64_t amount) const { return info.coin >= amount; }
  bool canPayManual(int amount) const { return info.manual >= amount; }
  // The opposite: whether he has less.
  bool checkGold(uint32_t amount) const { return !canPayGold(amount); }
  bool checkCoin(uint64_t amount) const { return !canPayCoin(amount); }
  bool checkManual(int amount) const { return !canPayManual(amount); }

  // --- What the server tells
  void updateUserInfo(const vmsg::CSPlayerInfo& player);
  void updateUserDetailInfo(const vmsg::CSPlayerDetailInfo& detail);
  void updateGold(uint32_t gold, uint32_t totalByMoney);
  void updateCoin(uint64_t coin) { info.coin = coin; }
  void updateLvExp(int level, int exp);
  void updateVIPLv(uint32_t level) { info.VIPLv = level; }
  void updateFightPower(uint64_t power) { info.fightPower = power; }
  void updateManual(const vmsg::CSPlayerManualNotify& manual);
  void updateNewestWarMap(uint32_t warMapID) { info.newestWarMapID = warMapID; }
  void updateNihilityInfo(const vmsg::CSNothinglandInfo& nihility) { info.nihilityInfo = nihility; }
  void updateMonthCardInfo(const vmsg::CSMonthCardInfo& card) { info.monthCardInfo = card; }
  void updateDailyRegInfo(const vmsg::CSDailyRegInfo& signIn);
  // What the weapon array adds, in ten-thousandths: see WeaponArrayBonus.
  void updateAddEff(uint32_t hp, uint32_t atk, uint32_t def);
  void updateGenInfo(uint32_t atk, uint32_t def, uint32_t hp);

  // --- The weapon in hand. The hero's values follow at once; the server's come later.
  void updateWeaponInfo(const vmsg::CSWeapon& weapon) { info.takeWeapon(weapon); }
  // The same, and tells everybody: "hero_weapon_change_event".
  void updateWeapon(const vmsg::CSWeapon& weapon);
  void updateWeaponArr(
      const vmsg::CSWeapon& inHand,
      const google::protobuf::RepeatedPtrField<vmsg::CSInbattleWeaponElmt>& others);

  // Only the chosen server stays.
  void resetOnConnClose();

private:
  uint64_t m_quickLoginKey = 0;
  bool m_isLoginPrepare = false;
};
