/*
 * Tests the server's rules for growth by sending requests as a joined player and reading replies,
 * refusals and the stored role. Most tests start from joinRich and then bend the role to the case
 * at hand. Where chance would decide, the next random numbers are set just before the request that
 * uses them. The last tests work on the tables and rules directly, without a request.
 */
#include <gmock/gmock.h>

#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/ItemDropTipCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/rules/Refit.h"
#include "engine/app/Random.h"
#include "server/Clock.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Evolution.h"
#include "server/roles/Fights.h"
#include "server/roles/Profile.h"
#include "server/roles/Progress.h"
#include "tests/player/Belongings.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

class GrowthServerTest : public WorldTest {
protected:
  // The caller's change runs last, so it can override the level and the riches set here.
  Player& joinRich(const Change& change = {}) {
    return join("Max", [&](Role& role) {
      role.mutable_player()->set_level(30);
      makeRich(role);
      if (change) change(role);
    });
  }

  // One request that fits every command here: each reads its own member.
  static Request about(uint32_t first, uint32_t second = 0) {
    // For example, about(2, 1) is type 2 with magic 1 for a strengthening, but layer 2 and card 1
    // for a turn.
    Request ask;
    auto& player = *ask.mutable_playerrequest();
    // The index is signed, so ~0u arrives as -1 and tests a negative one.
    player.mutable_changeevolutionskill_rqst()->set_useskillidx(static_cast<int>(first));
    player.mutable_attrstrengthen_rqst()->set_type(first);
    player.mutable_attrstrengthen_rqst()->set_magictype(second);
    player.mutable_playerenforce_rqst()->set_enforcetype(first);
    player.mutable_playerenforceconfirm_rqst()->set_isaccept(first);
    player.mutable_weaponlot_rqst()->set_type(first);
    ask.mutable_qianghunrequest()->mutable_querylayer_rqst()->set_layer(first);
    ask.mutable_qianghunrequest()->mutable_flop_rqst()->set_layer(first);
    ask.mutable_qianghunrequest()->mutable_flop_rqst()->set_pos(second);
    ask.mutable_debrisrequest()->mutable_debriscompose_rqst()->set_debriscfgid(first);
    auto& refit = *ask.mutable_dotaitemrequest();
    refit.mutable_dotaitemcompose_rqst()->set_dotaitemid(first);
    refit.mutable_dotaitemmosaic_rqst()->set_part(first);
    refit.mutable_dotaitemmosaic_rqst()->set_dotaitemid(second);
    refit.mutable_dotaitemlvup_rqst()->set_part(first);
    return ask;
  }
};

TEST_F(GrowthServerTest, WhatMayNotBeIsRefused) {
  using namespace vmsg;
  // Level 30 is too low for the step after 40. Part 101 is both mounted and in the bag, so
  // mounting it again fails because it is there already and not because it is missing.
  Player& max = joinRich([](Role& role) {
    role.set_evolution(40);
    role.add_refits()->add_mounted(101);
    give(role, Thing{vmsg::THING_PART, 101, 3});
  });
  // Turns card 0 of the first layer, so that the same turn is refused in the table below. Card 9
  // fails for another reason: the cards run from 0 to 8.
  max.ask(CMD_WEAPON_SOUL_FLOP, about(1, 0));
  const struct {
    uint32_t command;
    Request request;
    Reason reason;
  } cases[] = {
      {CMD_PLAYER_EVOLVE, {}, Reason::LEVEL},
      {CMD_PLAYER_CHANGE_EVOLUTION_SKILL, about(1), Reason::FAILED},
      {CMD_PLAYER_CHANGE_EVOLUTION_SKILL, about(~0u), Reason::FAILED},
      {CMD_PLAYER_ATTR_STRENGTHEN, about(2, 0), Reason::FAILED},
      {CMD_PLAYER_ATTR_STRENGTHEN, about(2, 6), Reason::FAILED},
      {CMD_PLAYER_ATTR_STRENGTHEN, about(3, 1), Reason::FAILED},
      {CMD_PLAYER_ATTR_STRENGTHEN, about(1, 1), Reason::MISSING},
      {CMD_PLAYER_GENE_STRENGTHEN, about(3), Reason::NOT_OPEN},
      {CMD_PLAYER_GENE_STRENGTHEN, about(5), Reason::FAILED},
      {CMD_PLAYER_LOTTERY_DRAW, about(0), Reason::FAILED},
      {CMD_PLAYER_LOTTERY_DRAW, about(5), Reason::TOMORROW},
      {CMD_WEAPON_SOUL_QUERY_LAYER, about(3), Reason::NOT_OPEN},
      {CMD_WEAPON_SOUL_FLOP, about(1, 0), Reason::FAILED},
      {CMD_WEAPON_SOUL_FLOP, about(1, 9), Reason::FAILED},
      {CMD_FRAGMENT_COMPOSE, about(1001), Reason::MISSING},
      {CMD_PART_COMPOSE, about(101), Reason::FAILED},
      {CMD_PART_COMPOSE, about(301), Reason::MISSING},
      {CMD_PART_INLAY, about(0, 101), Reason::HAVE_ALREADY},
      {CMD_PART_INLAY, about(0, 201), Reason::FAILED},
      {CMD_PART_INLAY, about(5, 101), Reason::FAILED},
      {CMD_PART_LEVEL_UP, about(0), Reason::MISSING},
  };
  // Several cases share a command, so the message also gives the index, taken from the distance to
  // the start of the array.
  for (const auto& each : cases)
    EXPECT_EQ(max.refusal(each.command, each.request), each.reason)
        << CS_CMD_ID_Name(each.command) << ", case " << &each - cases;
}

TEST_F(GrowthServerTest, CastsLetTheSkillInUseGrowToItsTop) {
  Player& max = joinRich();
  // Begins a stage in the role and then reports its end through a request, since an end needs a
  // fight under way.
  const auto fight = [&](uint32_t casts) {
    max.change([](Role& role) { beginFight(role, vmsg::CMD_WAR_MAP_START, 1); });
    Request report;
    auto& end = *report.mutable_warmaprequest()->mutable_warmapend_rqst();
    end.set_warmapid(1);
    end.set_bossid(0);
    end.set_score(0);
    end.set_evolutionusecnt(casts);
    max.ask(vmsg::CMD_WAR_MAP_END, report);
  };
  // The count comes from the client, so the server caps it: even the largest number brings only
  // 300 points.
  fight(~0u);  // counts as 50
  EXPECT_EQ(detailInfo(max.role()).evolutionskillid(), 302u);
  EXPECT_EQ(evolutionSkills(max.role()).skills(0).exp(), 300u);
  // Thirty more at 300 points would lead far past the top; the 5000 below shows that growth stops
  // there.
  for (int i = 0; i < 30; ++i) fight(50);
  // Learning the skill once more at its top must change neither level nor points.
  max.change([](Role& role) { learnEvolutionSkill(role, 301); });
  EXPECT_EQ(detailInfo(max.role()).evolutionskillid(), 305u);
  EXPECT_EQ(evolutionSkills(max.role()).skills(0).exp(), 5000u);
}

TEST_F(GrowthServerTest, AFailedTryIsPaidForAndCounts) {
  Player& max = joinRich([](Role& role) {
    for (const uint32_t level : {0, 15}) role.mutable_elements()->add_atkmagics(level);
    give(role, item(341, 20));
  });
  // A draw this high makes the try fail. It is set last, so that nothing before the request uses
  // it up.
  eng::random().setNext({9999});
  const Message failed = max.ask(vmsg::CMD_PLAYER_ATTR_STRENGTHEN, about(2, 1));
  // The level at index 1 stays at 15, and the reply is filled up to six entries though the role
  // held two.
  EXPECT_THAT(failed.playerrespond().attrstengthen_rsp().atkmagics(),
              testing::ElementsAre(0, 15, 0, 0, 0, 0));
  // The stones are gone all the same, and the try counts for the daily target.
  EXPECT_LT(held(max.role(), vmsg::THING_ITEM, 341), 20u);
  EXPECT_EQ(countedToday(max.role(), vmsg::DAILY_TARGET_ATTR_STRENGTHEN), 1u);
}

TEST_F(GrowthServerTest, AGeneOfferIsKeptOnlyOnce) {
  Player& max = joinRich([](Role& role) { role.mutable_player()->set_viplv(5); });
  max.ask(vmsg::CMD_PLAYER_GENE_STRENGTHEN, about(4));
  // The first yes takes the offer and uses it up; the second finds none.
  for (int i = 0; i < 2; ++i) max.ask(vmsg::CMD_PLAYER_GENE_STRENGTHEN_CONFIRM, about(1));
  max.ask(vmsg::CMD_PLAYER_GENE_STRENGTHEN, about(4));
  // Here the no comes first and drops the offer, so the yes after it must not bring it back.
  for (const uint32_t answer : {0, 1})
    max.ask(vmsg::CMD_PLAYER_GENE_STRENGTHEN_CONFIRM, about(answer));
  // One offer's worth: of the four answers only the first changed the genes.
  EXPECT_EQ(max.role().genes().atk(), 5u);
}

TEST_F(GrowthServerTest, TheLastDrawOfACountIsAWeaponAndVipsAreAnnounced) {
  Player& max = joinRich([](Role& role) {
    role.mutable_player()->set_viplv(1);
    // Four misses already, so the next VIP draw is the fifth and completes the count.
    role.mutable_lottery()->set_vip_misses(4);
  });
  Player& ann = join("Ann");
  eng::random().setNext(std::deque<int32_t>(11, 0));  // the first row of a pot is no weapon
  const Message ten = max.ask(vmsg::CMD_PLAYER_LOTTERY_DRAW, about(4));
  const auto& prizes = ten.playerrespond().weaponlot_rsp().elmtlst();
  ASSERT_EQ(prizes.size(), 10);
  // The ninth prize comes from the usual pot and the tenth from one of weapons, though the random
  // numbers are the same.
  EXPECT_NE(prizes[8].elementtype(), vmsg::THING_WEAPON);
  EXPECT_EQ(prizes[9].elementtype(), vmsg::THING_WEAPON);

  // Clears what Ann heard of the ten draws, so that only the VIP draw is counted.
  ann.forget();
  max.ask(vmsg::CMD_PLAYER_LOTTERY_DRAW, about(5));
  EXPECT_EQ(ann.heard().size(), 1u);
  const Message state = max.last(vmsg::CMD_PLAYER_QUERY_LOTTERY);
  // The count was completed and starts again, with five to go.
  EXPECT_EQ(state.playerrespond().queryweaponlot_rsp().remainvipawardcnttotal(), 5u);
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_LOTTERY_DRAW, about(5)), Reason::TOMORROW);
  advance(kSecondsOfDay);
  max.ask(vmsg::CMD_PLAYER_LOTTERY_DRAW, about(5));

  // Each new piece takes a cell until nine are free, one too few for a draw of ten.
  max.change([](Role& role) {
    while (freeCells(role) > 9) putInBag(role, newEquipment(role, 1110));
  });
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_LOTTERY_DRAW, about(3)), Reason::BAG_FULL);
}

TEST_F(GrowthServerTest, TheLayersEndAtTheLastAndCloseAtMidnight) {
  Player& max = joinRich();
  Message turn;
  // No layer is opened by a request of its own: the key found among the nine cards of one layer
  // opens the next. The last of the 36 replies still says 4, so the key of the fourth layer opens
  // no fifth.
  for (uint32_t layer = 1; layer <= 4; ++layer) {
    for (uint32_t card = 0; card < 9; ++card)
      turn = max.ask(vmsg::CMD_WEAPON_SOUL_FLOP, about(layer, card));
  }
  EXPECT_EQ(turn.qianghunrespond().flop_rsp().maxlayer(), 4u);
  EXPECT_EQ(held(max.role(), vmsg::THING_FRAGMENT, 1007), 1u);  // by the first key

  // On the next day he is back at the first layer with no card turned.
  advance(kSecondsOfDay);
  const auto board = max.ask(vmsg::CMD_WEAPON_SOUL_QUERY).qianghunrespond().queryqianghun_rsp();
  EXPECT_EQ(board.layer(), 1u);
  EXPECT_EQ(board.maxlayer(), 1u);
  EXPECT_TRUE(board.elmts().empty());
}

TEST_F(GrowthServerTest, EveryRefitMakesTheHeroStronger) {
  // A copy of the role, so the refits below are tried without asking the server.
  Role role = joinRich().role();
  Refit& weapon = *role.add_refits();
  // Ends at the first level without a step in the table.
  for (uint32_t level = 0; rules::refitStep(0, level); ++level) {
    // Mounts every part that the level needs, to get the most it can give. Rising a level clears
    // those parts, and the hero must still come out stronger than with all of them.
    for (const auto& need : rules::refitStep(0, level)->dotalvupneeds())
      weapon.add_mounted(need.dotaitemid());
    const uint64_t mounted = detailInfo(role).fightpower();
    weapon.clear_mounted();
    weapon.set_level(level + 1);
    EXPECT_GT(detailInfo(role).fightpower(), mounted) << level;
  }
}

TEST_F(GrowthServerTest, ThingsDropWhereTheirHintsSay) {
  for (const auto& hint : the<ItemDropTipCfgMaster>().rows()) {
    for (const auto& stage : hint.warlist()) {
      Things drops;
      // Stage ids count from 1 and the rows from 0, so the rows must stand in the order of their
      // ids.
      for (const uint32_t package : the<CWarMapCfgMaster>().rows()[stage.warid() - 1].packageids())
        std::ranges::copy(drawPackage(package), std::back_inserter(drops));
      EXPECT_TRUE(std::ranges::any_of(drops,
                                      [&](const Thing& drop) {
                                        return drop.kind == hint.thingtype() &&
                                               drop.id == hint.thingid();
                                      }))
          << hint.thingid() << " in stage " << stage.warid();
    }
  }
  for (const auto& row : the<DotaItemCfgMaster>().rows()) {
    // Parts with a recipe can be composed; the others can only be found, so they need a hint with
    // at least one stage.
    if (!row.dotaitemneeds().empty()) continue;
    const auto* const hint =
        the<ItemDropTipCfgMaster>().GetOneCfg(static_cast<int>(row.dotaitemid()), vmsg::THING_PART);
    EXPECT_TRUE(hint && !hint->warlist().empty()) << row.dotaitemname();
  }
}

TEST_F(GrowthServerTest, ComposingCountsDownTheRecipesAndSurvivesCircles) {
  // Starts from a real row so that the other fields are filled. The needs are appended, so that
  // row must have none of its own.
  const auto recipe = [](uint32_t item, std::vector<std::pair<uint32_t, uint32_t>> needs) {
    vo::DotaItemCfg row = the<DotaItemCfgMaster>().rows()[0];
    row.set_dotaitemid(item);
    for (const auto& [material, count] : needs) {
      auto& need = *row.add_dotaitemneeds();
      need.set_dotaitemid(material);
      need.set_dotaitemcnt(count);
    }
    return row;
  };
  vo::DotaItemCfgSet table;
  // Item 1 takes two of 2, and 2 takes three of 3, which has no recipe. Items 4 and 5 need each
  // other, and 6 has a need with a count of zero.
  for (const auto& row : {recipe(1, {{2, 2}}), recipe(2, {{3, 3}}), recipe(3, {}),
                          recipe(4, {{5, 1}}), recipe(5, {{4, 1}}), recipe(6, {{3, 2}, {9, 0}})})
    *table.add_dotaitemcfg() = row;
  m_folder.put("items.cfg", table.SerializeAsString());
  // An assertion, because the counts below mean nothing unless the new table was loaded.
  ASSERT_EQ(the<DotaItemCfgMaster>().Init((m_folder.path() / "items.cfg").c_str()), 0);

  std::map<uint32_t, uint32_t> bag = {{2, 1}, {3, 7}, {5, 2}};
  // Looking up an item that is not in the bag adds it with a count of 0, which here means none
  // held.
  const rules::HeldItems held = [&](uint32_t item) { return bag[item]; };
  // Seven of item 3 make two of 2; with the one held that is three, enough for one of item 1. Item
  // 4 gets its two from the two of 5 and must not go round the circle for more. Item 6 gets 7 / 2
  // = 3, and its need of zero must not be divided by.
  for (const auto& [item, count] :
       std::map<uint32_t, uint64_t>{{1, 1}, {2, 3}, {3, 7}, {4, 2}, {6, 3}})
    EXPECT_EQ(rules::countWithComposing(item, held), count) << item;
  // One of item 2 is held and two are needed, so it fails in a single step but works once another
  // 2 is composed.
  EXPECT_FALSE(rules::canCompose(1, held));
  EXPECT_TRUE(rules::canComposeInSteps(1, held));
  // Without a recipe nothing can be composed, however many are held.
  EXPECT_FALSE(rules::canComposeInSteps(3, held));
}

}  // namespace
}  // namespace server
