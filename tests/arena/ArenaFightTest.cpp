// The fight against another player's hero and his monsters.
#include "Classes/CfgMaster/ArenaMapLibCfgMaster.h"
#include "Classes/game/arena/fight/ArenaStrength.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CEnemy.h"
#include "server/roles/Profile.h"
#include "tests/arena/ArenaTest.h"
#include "tests/arena/Duels.h"
#include "tests/player/Requests.h"

using namespace eng;

namespace {

using server::Role;
using testing::HasSubstr;

// Plays whole duels and checks both what the scene shows and what the stored roles have booked. A
// test calls enterDuel() first, as the other helpers need a running fight; awaitResult() comes
// once the fight is decided.
class ArenaFightTest : public ArenaTest {
protected:
  void enterDuel() {
    enterAsVeteran();
    openArena();
    challenge();
  }

  // Null while he is dead.
  static CMainHero* opponent() {
    // Looks through the stage anew with each call, so tests can wait for his death and for his
    // return with the same question.
    return static_cast<CMainHero*>(
        scene().roster().getStageEntities().find([](const CQStageEntity& fighter) {
          return fighter.getRoleType() == ROLE_HERO && &fighter != &hero();
        }));
  }

  static CEnemy& bossOf(int section) {
    for (CEnemy* const monster : monsters()) {
      if (monster->isBoss() && monster->getMonsterObj()->Stage == section) return *monster;
    }
    // Ends the test with a message; the callers use the reference without a check.
    throw std::runtime_error("that section has no boss");
  }

  void killBoss(int section) {
    kill(bossOf(section));
    // Gives the scene time to follow up the death before a test looks at the counter or the view.
    game.run(3);
  }

  void awaitResult() {
    // An ASSERT in a helper leaves only the helper: the calling test goes on after a failure.
    ASSERT_TRUE(game.waitFor([&] { return game.has("sure_btn"); }, 30));
    game.run(1);
  }
};

TEST_F(ArenaFightTest, ADuelWithASlightlyWeakerOneCostsBothDearlyAndIsBookedForBoth) {
  enterDuel();
  // The Ref keeps him valid after he has left the stage, as his values are read once the fight is
  // over.
  const Ref<CMainHero> other = opponent();
  uint64_t mine = hero().getHP(), his = other->getHP();  // the lowest hit points
  int pictures = 0;
  ASSERT_TRUE(fightUntil([&] {
    // The lowest values are kept because the last ones say little: killing the opponent fills the
    // hero's hit points again, and he himself comes back with full ones.
    mine = std::min(mine, hero().getHP());
    his = std::min(his, other->getHP());
    if (hero().getEP() == hero().getMaxEP()) game.hit("K");
    // Takes up to four pictures, the first at once and the others after 4, 8 and 12 seconds of the
    // fight.
    if (pictures < 4 && scene().fightTime() > static_cast<float>(pictures) * 4)
      game.savePicture("arena_duel_" + std::to_string(pictures++) + ".png");
    return game.has("sure_btn");
  }));
  EXPECT_LT(mine, hero().getMaxHP() * 3 / 4);
  EXPECT_LT(his, other->getMaxHP() * 3 / 4);

  // Either may win, so the bookings are checked against the outcome. The score starts from 1310: a
  // win adds 20 and a defeat takes 10. The defender loses 5 if beaten, else nothing.
  const bool isWon = !hero().checkIsDied();
  const Role max = storedRole();
  const Role defender = storedRole(max.arena_last_offered());
  EXPECT_LT(server::detailInfo(defender).fightpower(), server::detailInfo(max).fightpower());
  EXPECT_EQ(max.arena_score(), isWon ? 1330u : 1300u);
  ASSERT_EQ(defender.arena_records_size(), 1);
  EXPECT_EQ(defender.arena_records(0).scorechange(), isWon ? -5 : 0);
}

TEST_F(ArenaFightTest, WhoStandsStillIsHuntedDown) {
  enterDuel();
  const Ref<CMainHero> other = opponent();
  const Point start = other->position();
  bool hasWalked = false, hasShot = false;
  ASSERT_TRUE(game.waitFor(
      [&] {
        // Collected over the whole wait, since he need not walk and shoot at the moment the hero
        // dies.
        hasWalked |= other->position() != start;
        hasShot |= other->isShooting();
        return hero().checkIsDied();
      },
      120));
  EXPECT_TRUE(hasWalked && hasShot);
  awaitResult();  // the offer of a revival runs out
  game.savePicture("arena_lost.png");
  EXPECT_EQ(other->getMyState(), ActionState::WINNING);
  EXPECT_EQ(game.textOf("score_txt"), "-10");
  leaveResult();
  EXPECT_EQ(storedRole().arena_score(), 1300u);
  EXPECT_EQ(storedRole().arena_losses(), 1u);
}

TEST_F(ArenaFightTest, TheOpponentCastsWithTheEnergyOfTheHitsThatHeTakes) {
  enterDuel();
  const Ref<CMainHero> other = opponent();
  ASSERT_TRUE(fightUntil([&] { return other->getEP() > 0; }, 60));
  // That hits give energy is shown by now. Filling his up saves the wait for the rest, and full
  // hit points keep both alive until he casts.
  hero().setHP(hero().getMaxHP());
  other->setHP(other->getMaxHP());
  other->setEP(other->getMaxEP());
  EXPECT_TRUE(game.waitFor([&] { return other->skills().isCasting(); }, 30));
}

TEST_F(ArenaFightTest, KillingTheOpponentRestoresTheHeroAndHeComesBackEverLater) {
  enterDuel();
  // Seconds until he is back: 8 after the first death, 3 more after the second.
  for (const float wait : {8.f, 11.f}) {
    hero().setIsInvincible(true);
    // With 1 hit point left, the restoring cannot be missed; being invincible keeps the hero alive
    // until then.
    hero().setHP(1);
    kill(*opponent());
    ASSERT_TRUE(game.waitFor([] { return !opponent(); }, 5));
    const float death = scene().fightTime();
    EXPECT_EQ(hero().getHP(), hero().getMaxHP());
    EXPECT_EQ(hero().getEP(), hero().getMaxEP());
    game.run(0.5);
    game.savePicture("arena_kill.png");
    EXPECT_TRUE(game.has("op_info_txt"));

    ASSERT_TRUE(game.waitFor([] { return opponent(); }, 30));
    EXPECT_NEAR(scene().fightTime() - death, wait, 0.1);
    EXPECT_EQ(opponent()->getHP(), opponent()->getMaxHP());
    hero().setIsInvincible(false);  // nobody shoots at a hero whom he cannot hurt
    EXPECT_TRUE(game.waitFor([] { return opponent()->isShooting(); }, 15));
  }
}

TEST_F(ArenaFightTest, OnlyItsBossOpensASectionAndHisHurtCallsHelp) {
  enterDuel();
  hero().setIsInvincible(true);
  game.run(3);
  for (CEnemy* const monster : monsters()) {
    if (!monster->isBoss()) kill(*monster);
  }
  // Tried out of turn, this neither counts nor widens the view, and bossOf(2) still finds him
  // further down.
  killBoss(2);
  EXPECT_EQ(game.textOf("def_info_txt"), "0/2");
  EXPECT_EQ(scene().getViewBounds().width, 1280);

  killBoss(1);
  EXPECT_EQ(game.textOf("def_info_txt"), "1/2");
  // Twice the width from before: the second section has been added to the view.
  EXPECT_EQ(scene().getViewBounds().width, 2560);
  // Walks right into the second section, to show that the hero's coming alone does not call the
  // help.
  steer({1, 0});
  game.run(3.5);
  steer({});
  const auto hasHelp = [] {
    return std::ranges::any_of(monsters(), [](const CEnemy* monster) {
      return monster->getMonsterObj()->Type == MONSTER_APPEAR_WITH_BOSS;
    });
  };
  EXPECT_FALSE(hasHelp());
  // A single point of damage is enough to call it.
  bossOf(2).HurtWithDamage(1.f);
  EXPECT_TRUE(game.waitFor(hasHelp, 5));
}

// The parameter is the index of a row in the map table.
class ArenaMapTest : public ArenaFightTest, public testing::WithParamInterface<int> {};

TEST_P(ArenaMapTest, ItsTwoBossesWinTheFight) {
  // Every league has one row for each map, and chance chooses: all rows become that one.
  const auto& rows = the<CArenaMapLibCfgMaster>().rows();
  // A copy, so that what the loop writes into the table cannot change it.
  const vo::ArenaMapLibCfg map = rows[GetParam()];
  for (vo::ArenaMapLibCfg& row : const_cast<std::decay_t<decltype(rows)>&>(rows)) {
    // Each row keeps its own league, so every league still finds its rows.
    const uint32_t league = row.arenalv();
    row = map;
    row.set_arenalv(league);
  }
  enterDuel();
  hero().setIsInvincible(true);
  for (const int section : {1, 2}) {
    steer({1, 0});
    // The way to the second boss is longer than that to the first.
    game.run(section == 1 ? 1 : 3.5);
    steer({});
    game.savePicture(map.cfgid() + "_section_" + std::to_string(section) + ".png");
    killBoss(section);
  }
  awaitResult();
  EXPECT_EQ(storedRole().arena_wins(), 1u);
}

INSTANTIATE_TEST_SUITE_P(Both, ArenaMapTest, testing::Values(0, 1));

TEST_F(ArenaFightTest, TheTimeLimitLosesAndALostLinkOnlyDelaysTheResult) {
  enterDuel();
  cutLink();
  // One step of 301 seconds takes the fight past its limit while the link is cut, so its result
  // can be booked only after reconnect().
  scene().update(301);
  reconnect();
  awaitResult();
  EXPECT_EQ(storedRole().arena_losses(), 1u);
  EXPECT_EQ(game.textOf("award_coin_txt"), "x0");
}

TEST_F(ArenaFightTest, ASecondPlayersAttackIsHeardOfAndAvenged) {
  // Just above the border of two leagues: the lost attack costs nothing and the won one 5, so 1403
  // becomes 1398, and Gold becomes Silver.
  enterAsVeteran([](Role& role) { role.set_arena_score(1403); });
  openArena();
  EXPECT_EQ(game.textOf("level_name_txt"), "Gold");
  server::Player& ann = otherPlayer(widestName(), [&](Role& role) { makeVeteran(role); });
  const uint32_t max = the<UserObj>().info.uin;
  for (const bool isWon : {false, true}) {
    // Has to come before each of the two attacks, or the second would meet the cooldown of the
    // first.
    ann.ask(vmsg::CMD_ARENA_CLEAR_COOLDOWN);
    server::searchFor(ann, max);
    server::fight(ann, max, isWon);
  }
  waitForReply(vmsg::CMD_ARENA_RECORD_NOTIFY);
  EXPECT_EQ(game.textOf("score_txt"), "1398");
  EXPECT_EQ(game.textOf("level_name_txt"), "Silver");
  tapAndWait("record_btn");
  game.savePicture("arena_records.png");
  EXPECT_THAT(game.textOf("record_list/record_txt"), HasSubstr(widestName() + " beat you"));

  game.tap("fight_btn");
  awaitDuel();
  killBoss(1);
  killBoss(2);
  awaitResult();
  game.run(2);  // the coins' tip passes
  game.savePicture("arena_won.png");
  EXPECT_EQ(game.textOf("score_txt"), "+20");
  EXPECT_EQ(game.textOf("award_coin_txt"), "x900");
  const auto heard = ann.last(vmsg::CMD_ARENA_RECORD_NOTIFY).arenarespond().recordrsp();
  // The last record is the revenge: marked as a fight back, it costs Ann 5.
  ASSERT_EQ(heard.recordlst_size(), 3);
  EXPECT_TRUE(heard.recordlst(2).isfightback());
  EXPECT_EQ(heard.recordlst(2).scorechange(), -5);
  EXPECT_EQ(storedRole().arena_records_size(), 2);
}

TEST_F(ArenaFightTest, AnAttackDuringALostLinkIsMarkedAfterIt) {
  enterAsVeteran();
  game.run(1);
  // Shows that the mark seen at the end comes from the attack.
  EXPECT_FALSE(isMarked(ENTRY_ARENA));
  server::Player& ann = otherPlayer("Ann", [&](Role& role) { makeVeteran(role); });
  cutLink();
  game.run(0.5);
  // The attack happens while the client cannot hear of it, so the mark has to come from what it
  // learns after reconnect().
  server::searchFor(ann, the<UserObj>().info.uin);
  server::fight(ann, the<UserObj>().info.uin, true);
  reconnect();
  openArena();
  EXPECT_TRUE(isMarked(ENTRY_ARENA));
}

TEST_F(ArenaFightTest, AnOpponentWhomNoTableKnowsIsNotFought) {
  enterAsVeteran();
  vmsg::CSArenaStartFightRsp fighters;
  *fighters.mutable_mydetail() = *fighters.mutable_opponentdetail() = detailInfo(storedRole());
  // Only the opponent's look is unknown; the hero's own values stay as the server gave them.
  fighters.mutable_opponentdetail()->set_showid(77);
  expectComplaint("77");
  expectComplaint("60001");
  the<CArenaControl>().doArenaFightStartRsp(fighters);
  waitForScene(the<UserObj>().info.sceneID);
  game.run(1);
  EXPECT_EQ(CBaseFightScene::running(), nullptr);
  // The arena has to open as usual after the refused fight.
  openArena();
}

// Compares two ways to the same values: the client changes the weapon in a finished detail, while
// detailInfo reckons from the start with the new one. A change to addWeapon on one side alone
// fails here.
TEST_F(ArenaFightTest, AnotherWeaponGivesTheValuesThatTheServerWouldReckon) {
  enterAsVeteran();
  Role role = storedRole();
  vmsg::CSPlayerDetailInfo detail = detailInfo(role);
  // Rival 17 has level 2 * (17 + 1) = 36 and so carries weapon 9 with star 3. Only the cfgid is
  // taken over; level and quality stay those of the role's weapon.
  role.mutable_weapons()->mutable_playerweapon()->set_cfgid(
      storedRole(server::rivalUin(17)).player().weaponcfgid());
  updateDetailInfoByWeapon(detail, role.weapons().playerweapon());

  const vmsg::CSPlayerDetailInfo expected = detailInfo(role);
  // Just what a weapon has a part in; health and defence do not depend on it.
  const auto valuesOf = [](const vmsg::CSPlayerDetailInfo& each) {
    std::vector<uint32_t> values{each.atk(),     each.hit(),       each.atkspeed(),
                                 each.atktype(), each.movespeed(), each.backspeed()};
    for (const auto& element : each.atkattrs()) values.push_back(element.attrval());
    return values;
  };
  EXPECT_EQ(valuesOf(detail), valuesOf(expected));

  detail.set_level(10);
  // The hero's level stays 10 throughout, so the differences come from the power alone. The last
  // power nearly fills 32 bits and still has to give 150.
  for (const auto& [power, level] : {std::pair{1200u, 5u}, {17699u, 10u}, {4000000000u, 150u}}) {
    detail.set_fightpower(power);
    EXPECT_EQ(arenaMonsterLevel(detail), level);
  }
}

}  // namespace
