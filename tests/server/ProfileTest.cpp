// The hero's values, and the rivals and rankings that are made of them.
#include "server/roles/Profile.h"

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/WeaponArrayBonus.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/NewRole.h"
#include "server/roles/Ranking.h"
#include "server/roles/Rivals.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

// Roles are built by hand and measured with detailInfo(), changed in one respect and measured
// again, so that the differences show what each thing adds. Expected values come from the same
// tables as the server's, so most of them follow a change of the tables. The later tests go
// through the store and through players, for the rankings, for the ban on playing a rival and for
// what others may see.
TEST_F(WorldTest, AWeaponsElementStandsAtItsOwnPlace) {
  constexpr uint32_t kFire = 2;
  const auto& rows = the<CWeaponCfgMaster>().rows();
  // The first weapon with this element will do. The assertion below has to come before the
  // iterator is used, as a table without one gives the end.
  const auto fire = std::ranges::find(rows, kFire, &vo::WeaponCfg::atkattrtype);
  ASSERT_NE(fire, rows.end());
  Role role = newRole(1, "Max");
  *role.mutable_weapons()->mutable_playerweapon() = newWeapon(role, fire->cfgid());

  const vmsg::CSPlayerDetailInfo detail = detailInfo(role);
  ASSERT_EQ(detail.atkattrs_size(), 5);
  ASSERT_EQ(detail.defattrs_size(), 5);
  EXPECT_EQ(detail.atkattrs(0).attrval(), 0u);
  // Elements count from 1 and the list from 0, so element 2 stands at index 1, and the place
  // before it stays at 0.
  EXPECT_EQ(detail.atkattrs(1).attrval(), fire->atkattrval());
  EXPECT_GT(detail.fightpower(), detailInfo(newRole(2, "Ann")).fightpower());
}

TEST_F(WorldTest, TheArrayRaisesTheSumsButOnlyTheWeaponsAttack) {
  Role role = newRole(1, "Max");
  role.mutable_player()->set_level(15);
  role.mutable_weapons()->mutable_playerweapon()->set_level(10);
  // Taken before the pieces are put on, as the sums below are compared with it.
  const vmsg::CSPlayerDetailInfo bare = detailInfo(role);

  for (const uint32_t piece : {1110, 2110, 3110, 4110})
    *role.add_worn() = newEquipment(role, piece);
  role.mutable_worn(0)->set_level(4);
  const vmsg::CSPlayerDetailInfo dressed = detailInfo(role);
  EXPECT_EQ(dressed.equiplst_size(), 4);
  const vo::EquipmentCfg& coin = *the<CEquipmentCfgMaster>().GetEquipCfgByID(1110);
  // The first level is part of the base value, so level 4 adds three steps: a base of 100 with 10
  // a level gives 130.
  EXPECT_EQ(dressed.atk(), bare.atk() + coin.attr().attrval() + 3 * coin.attradd());
  EXPECT_GT(dressed.hp(), bare.hp());
  EXPECT_GT(dressed.def(), bare.def());
  EXPECT_GT(dressed.hit(), bare.hit());
  EXPECT_EQ(dressed.hit() - dressed.hitwithoutinitval(), 9000u);

  give(role, Thing{vmsg::THING_WEAPON, 250, 1});  // six stars: 5 in 100
  // A guid of 0 leaves the first place empty. The weapon stands at the second, and the states
  // below must tell the two apart from a locked one.
  role.add_weapon_array(0);
  role.add_weapon_array(role.weapons().weapons(0).weaponguid());
  const int shots = the<CWeaponCfgMaster>().GetWeaponAtkAdd(58, 1, 10);
  // This table object is shared by all in the process. If the server read the bonus from it, the
  // attack below would be far too high.
  the<WeaponArrayBonus>().attack = 9999;  // that of a client in the same process
  const vmsg::CSPlayerDetailInfo armed = detailInfo(role);
  // Whole numbers, rounded down: 1050 becomes 1102.
  EXPECT_EQ(armed.hp(), dressed.hp() * 105 / 100);
  EXPECT_EQ(armed.def(), dressed.def() * 105 / 100);
  // Here the bonus counts for the weapon's share alone. The product comes before the division,
  // since 5 / 100 by itself would be 0: a share of 210 adds 10.
  EXPECT_EQ(armed.atk(), dressed.atk() + shots * 5 / 100);
  ASSERT_EQ(armed.inbattleweapons_size(), 4);
  EXPECT_EQ(armed.inbattleweapons(1).weapon().cfgid(), 250u);
  EXPECT_EQ(armed.inbattleweapons(1).state(), vmsg::WEAPON_ARRAY_CELL_OPEN);
  EXPECT_EQ(armed.inbattleweapons(2).state(), vmsg::WEAPON_ARRAY_CELL_LOCKED);
}

TEST_F(WorldTest, RivalsFillEveryRankingFromWeakToStrong) {
  for (const uint32_t type : {1, 2, 4, 102}) {
    const std::vector<vmsg::CSRankInfo> rows = ranking(store(), type);
    ASSERT_EQ(rows.size(), kRivals) << "ranking " << type;
    // The best one leads with level 60, and each place further down costs two levels, so the third
    // has 56. The index is unsigned, so this holds for up to 31 rivals.
    for (uint32_t i = 0; i < kRivals; ++i)
      EXPECT_EQ(rows[i].level(), 60 - 2 * i) << "ranking " << type;
  }
  EXPECT_EQ(ranking(store(), vmsg::RANK_ARENA).front().value(), 2500u);
  EXPECT_EQ(refusalOf([this] { ranking(store(), 5); }), Reason::FAILED);

  const Player& max = join("Max");
  EXPECT_FALSE(isRival(max.uin));
  EXPECT_EQ(ranking(store(), vmsg::RANK_FIRST).back().uin(), max.uin);
  EXPECT_EQ(ranking(store(), vmsg::RANK_ARENA).size(), kRivals) << "he has not fought";
  const std::vector<vmsg::CSRankInfo> stages = ranking(store(), vmsg::RANK_WAR_MAP);
  EXPECT_EQ(stages.size(), kRivals);
  // Two rivals with the same value: the lower uin goes first, which keeps the order the same from
  // one question to the next.
  EXPECT_EQ(stages[0].value(), stages[1].value());
  EXPECT_LT(stages[0].uin(), stages[1].uin());
}

TEST_F(WorldTest, NobodyPlaysARival) {
  const uint32_t rival = store().uinOf("Queen Zara").value();
  Request request;
  request.mutable_playerrequest()->mutable_rolelogin_rqst()->set_uin(rival);
  // Logged in to the rival's own account, so a wrong account cannot be the reason for the
  // refusals.
  Player& thief = logIn(store().accountOf(rival));
  thief.uin = rival;
  EXPECT_EQ(thief.refusal(vmsg::CMD_PLAYER_ROLE_LOGIN, request), Reason::LOG_IN_AGAIN);
  EXPECT_EQ(thief.refusal(vmsg::CMD_PLAYER_QUICK_LOGIN), Reason::LOG_IN_AGAIN);
}

TEST_F(WorldTest, OthersSeeAllButTheSettings) {
  // The settings must hold something, or their absence in the answer would prove nothing.
  const Player& ruby =
      join("Ruby", [](Role& role) { role.mutable_player()->set_settingparam("1"); });
  Request request;
  request.mutable_playerrequest()->set_queryotherplayerrqst(ruby.uin);
  const Message answer = join("Max").ask(vmsg::CMD_PLAYER_QUERY_OTHER, request);
  const vmsg::CSPlayerInfo& seen = answer.playerrespond().queryotherplayer_rsp().playerinfo();
  EXPECT_EQ(seen.uin(), ruby.uin);
  EXPECT_EQ(seen.settingparam(), "");
}

}  // namespace
}  // namespace server
