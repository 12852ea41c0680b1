// Prices and prizes held against each other. docs/economy.md has the figures.
#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/GenStrengthenCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/CfgMaster/WeaponLotteryCfgMaster.h"
#include "Classes/rules/Lottery.h"
#include "Classes/rules/Prices.h"
#include "Classes/rules/Runs.h"
#include "server/features/shops/Goods.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

// Less than any purchase of coins brings.
constexpr uint64_t kCoinsForAGold = 50;

// Gold is counted at its low rate, which makes a price look small and the comparison strict: 3
// gold are 150 coins. Any other currency counts as one coin apiece.
uint64_t inCoins(const Thing& price) {
  return price.count * (price.kind == vmsg::THING_GOLD ? kCoinsForAGold : 1);
}

// What the bag gives for it, or for what can be built from it.
uint64_t proceedsOf(const Thing& thing) {
  if (thing.kind == vmsg::THING_ITEM)
    return thing.count * the<CItemCfgMaster>().GetItemCfgByID(thing.id)->coinprice();
  if (thing.kind == vmsg::THING_EQUIPMENT)
    return thing.count * the<CEquipmentCfgMaster>().GetEquipCfgByID(thing.id)->coinprice();
  if (thing.kind != vmsg::THING_FRAGMENT) return 0;
  const auto& recipe = *the<CDebrisCfgMaster>().GetDebrisCfgByID(thing.id);
  // Multiplied before it is divided, since integers round down: 10 fragments, of which 20 make a
  // thing worth 100, bring 10 * 100 / 20 = 50, where 10 / 20 would give 0.
  return proceedsOf({recipe.composetype(), recipe.composecfgid(), thing.count}) /
         recipe.composeneedcnt();
}

TEST_F(WorldTest, NothingIsSoldForMoreThanItHasCost) {
  std::vector<Good> goods(allGoods().begin(), allGoods().end());
  for (const auto& row : the<CItemCfgMaster>().rows()) {
    // Items without a price to buy at are left out. The rest are bought 999 at once, so that a
    // price that depends on the count is tried at a large one.
    if (row.buyprice() > 0)
      goods.push_back(
          {item(row.itemid(), 999), {rules::buyCurrency(row), 0, rules::buyPrice(row, 999)}});
  }
  for (const auto& row : the<CWeaponLotteryCfgMaster>().rows()) {
    // A row whose type has no offer makes value() throw, and the test fails.
    const rules::LotteryOffer offer = rules::lotteryOffer(row.type()).value();
    const auto& prize = row.fixedelmt();
    goods.push_back({{prize.type(), prize.cfgid(), prize.cnt()}, {offer.currency, 0, offer.price}});
  }
  for (const Good& good : goods)
    EXPECT_LT(proceedsOf(good.thing), inCoins(good.price)) << good.thing.id;
}

// It takes seconds, and can be had again and again.
TEST_F(WorldTest, TheLiftToTheMiddleOfTheTowerPaysAboutAsWellAsStagesDo) {
  constexpr uint32_t kLift = 5;
  const vo::GlobalCfg& global = the<CGlobalCfg>().row();
  // The cost comes first as a negative number, so the sum must be signed.
  int64_t profit =
      -int64_t{the<CGenStrengthenCfgMaster>().GetGenStrengthenCfgByID(kLift)->costcoin()};
  // Pay grows with the floor, so floor 3 brings three times what floor 1 does. The middle floor
  // itself is not counted.
  for (uint32_t floor = 1; floor < rules::topFloor() / 2; ++floor)
    profit += rules::kStagesOfFloor * floor * global.nihilitybasegold();
  const vo::WarMapCfg& best = *the<CWarMapCfgMaster>().GetWarMapCfgByID(29);
  // The right side is twice what stage 29 pays for that much manual, multiplied before the
  // division to keep the fraction.
  EXPECT_LT(profit, 2 * best.coin() * global.infinitemanual() / best.manual());
}

TEST_F(WorldTest, ADungeonPaysMoreThanTheStagesOfItsTime) {
  const vo::WarMapCfg& stage = *the<CWarMapCfgMaster>().GetWarMapCfgByID(14);
  for (const auto& dungeon : the<DailyInstanceCfgMaster>().rows()) {
    for (const Thing& prize : drawPackage(dungeon.todayinstances(0).awardpkgid())) {
      // Items have no counterpart in a stage's pay. Experience is held against experience, and
      // everything else against coins.
      if (prize.kind == vmsg::THING_ITEM) continue;
      EXPECT_GT(prize.count, 2 * (prize.kind == vmsg::THING_EXP ? stage.exp() : stage.coin()));
    }
  }
}

}  // namespace
}  // namespace server
