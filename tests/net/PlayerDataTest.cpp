// What the client keeps about the player, the servers and the roles.

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/login/HttpProxy.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/Notifications.h"
#include "engine/files/Settings.h"
#include "tests/kit/Stage.h"

using testing::ElementsAre;

namespace {

// Needs no server: the answers are handed to the parsers as text, and the tests then look at the
// objects that keep them.
class PlayerData : public Stage {
protected:
  static std::vector<std::string> names(const std::vector<svr_info>& servers) {
    std::vector<std::string> result;
    for (const svr_info& server : servers) result.push_back(server.name);
    return result;
  }
  // Makes one server for each letter: "AB" gives two entries in zone 7, named A and B. A comma
  // goes before an entry unless the list has just been opened.
  static std::string zones(const std::string& list) {
    std::string text = R"({"zones":[)";
    for (const char name : list)
      text +=
          std::string(text.back() == '[' ? "" : ",") + R"({"zoneid":"7","name":")" + name + "\"}";
    return text + "]}";
  }

  LoginObj& login = the<LoginObj>();
  UserObj& user = the<UserObj>();
};

TEST_F(PlayerData, TheNewestServerComesFirstUntilOneWasUsed) {
  // The answer lists the oldest first, so it is kept in reverse, and its last entry becomes the
  // current server along with its zone.
  the<HttpProxy>().parseDirInfoRsp(zones("ABE"));
  EXPECT_THAT(names(login.getSvrInfoList()), ElementsAre("E", "B", "A"));
  EXPECT_EQ(login.getCurSvrInfo().name, "E");
  EXPECT_EQ(user.info.zoneID, 7);

  // The server used last stands at the end, and at most three are kept. A server used again moves
  // to the end instead of appearing twice; D, as the fourth, pushes out A, by then the longest
  // unused.
  const struct {
    std::string used;
    std::vector<std::string> recent;
  } logins[] = {
      {"A", {"A"}},           {"B", {"A", "B"}},      {"E", {"A", "B", "E"}},
      {"B", {"A", "E", "B"}}, {"D", {"E", "B", "D"}},
  };
  the<HttpProxy>().parseDirInfoRsp(zones("ABDE"));
  for (const auto& step : logins) {
    login.setCurSvrInfo({.zoneID = 7, .name = step.used});
    login.updateRecentLoginSvrInfo();
    EXPECT_EQ(names(login.getRecentLoginSvrInfos()), step.recent);
  }
  // The stored number must be bounded before it is used as a count, or reading the list would run
  // for two billion entries.
  eng::settings().setInt("recent_login_svr_num", 2000000000);  // somebody has edited the file
  EXPECT_EQ(login.getRecentLoginSvrInfos().size(), 3u);
}

TEST_F(PlayerData, AnswersOfAnyShapeLeaveTheListWhole) {
  the<HttpProxy>().parseDirInfoRsp(zones("AB"));
  // None of these holds a usable list, so the one from before has to stay. The 200000 open
  // brackets would exhaust the stack of a parser that goes down without a limit.
  for (const std::string& answer :
       {std::string("[]"), std::string("5"), std::string("null"), std::string(""), std::string("{"),
        std::string(R"({"zones":{}})"), std::string(R"({"zones":[]})"), std::string(200000, '['),
        std::string(R"([{"zones":[{"name":"X"}]}])")}) {
    the<HttpProxy>().parseDirInfoRsp(answer);
    EXPECT_THAT(names(login.getSvrInfoList()), ElementsAre("B", "A")) << answer.substr(0, 40);
  }
  // This one is a list with entries, so it does replace the old one. Fields of the wrong type
  // count as absent, hence the empty names, and a stop given as a number instead of a text is
  // none.
  the<HttpProxy>().parseDirInfoRsp(
      R"({"zones":[5,{"zoneid":5,"name":["x"],"ip":null}],"isstop":1})");
  EXPECT_THAT(names(login.getSvrInfoList()), ElementsAre("", ""));
  EXPECT_FALSE(login.getDirSvrInfo().isStop);
}

TEST_F(PlayerData, TheRolePlayedLastComesFirst) {
  for (const char* const nick : {"A", "B", "C"}) {
    login.getRoleInfoList().emplace_back();
    login.getRoleInfoList().back().set_nick(nick);
  }
  const auto order = [&] {
    std::string nicks;
    for (const auto& role : login.getRecentRoleInfoList()) nicks += role.nick();
    return nicks;
  };
  // A name that matches no role leaves the order alone. A match moves to the front, and the others
  // keep their order behind it.
  login.setRecentLoginRoleName("nobody");
  EXPECT_EQ(order(), "ABC");
  login.setRecentLoginRoleName("C");
  EXPECT_EQ(order(), "CAB");
}

TEST_F(PlayerData, OnlyAShortageIsAShortage) {
  user.updateGold(100, 0);
  // Having exactly the price is enough.
  EXPECT_FALSE(user.checkGold(100));
  EXPECT_TRUE(user.checkGold(101));
  // More than 32 bits can hold, and its lower 32 bits are zero: a value cut short would look like
  // an empty purse.
  user.updateCoin(1ull << 33);
  EXPECT_FALSE(user.checkCoin(5));
}

TEST_F(PlayerData, NamesCarryTheirZone) {
  // Zone 3 in the upper bits, number 5 in the lower 21. A name that already bears a zone, even
  // another one, gets no second.
  user.setUin(3u << 21 | 5);
  EXPECT_EQ(user.genZoneNick("Max"), "Max.s3");
  EXPECT_EQ(user.genZoneNick("Max.s1"), "Max.s1");
}

TEST_F(PlayerData, ANewWeaponChangesTheHeroAndTheOldOneChangesItBack) {
  CCfgLoader().LoadAllCfg();
  vmsg::CSWeapon none, pistol;
  pistol.set_cfgid(58);
  pistol.set_level(3);
  pistol.set_quality(1);
  const auto* const row = the<CWeaponCfgMaster>().GetWeaponCfgByID(58);
  ASSERT_TRUE(row);
  // The hero needs an entry of the weapon's own attribute type, so that the weapon's value has
  // somewhere to go and can be seen leaving again.
  user.info.atkAttrs.emplace_back();
  user.info.atkAttrs.back().set_attrtype(row->atkattrtype());
  user.info.ATK = 1000;
  user.info.hit = 100;
  user.info.moveSpeed = 300;

  int told = 0;
  eng::Object listener;
  eng::notifications().observe("hero_weapon_change_event", {&listener, [&] { ++told; }});
  user.updateWeapon(pistol);  // from none
  EXPECT_EQ(user.info.hit, 100 + row->hit());
  EXPECT_EQ(user.info.atkType, row->atktype());
  EXPECT_EQ(user.info.weaponCfgID, 58u);
  user.updateWeapon(none);  // an id that no table has counts as nothing
  // The numbers must come back exactly, so what the weapon has added is also what is taken off.
  // The attack type is not undone: without a new weapon the hero keeps the last one.
  EXPECT_EQ(user.info.ATK, 1000u);
  EXPECT_EQ(user.info.hit, 100u);
  EXPECT_EQ(user.info.moveSpeed, 300u);
  EXPECT_EQ(user.info.atkAttrs[0].attrval(), 0u);
  EXPECT_EQ(user.info.atkType, row->atktype());
  // Once for each of the two changes, also for the one to no weapon.
  EXPECT_EQ(told, 2);
}

}  // namespace
