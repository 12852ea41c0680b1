// What the server does with requests that no screen would send, and with a full bag.
#include <set>

#include "Classes/rules/Growth.h"
#include "server/features/gear/Growing.h"
#include "server/roles/Progress.h"
#include "tests/player/Belongings.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace vmsg;

// A request with the command it travels under. The two have to agree, so the helpers below fill
// both together.
struct Asked {
  uint32_t command;
  Request request = {};
};

// Meals of weapons and of equipment are different message types with the same fields, hence the
// template. Ids and counts go in as given, without any check, so that impossible ones reach the
// server.
template <class Meal>
void fillMeal(Meal& meal, const std::vector<Portion>& portions) {
  meal.set_bagidx(0);
  for (const Portion& portion : portions) {
    auto& consume = *meal.add_consumes();
    consume.set_type(portion.thingType);
    consume.set_id(portion.id);
    consume.set_cnt(portion.count);
  }
}

Asked feedWeapon(uint64_t guid, const std::vector<Portion>& portions) {
  Asked asked{CMD_WEAPON_LEVEL_UP};
  auto& meal = *asked.request.mutable_weaponrequest()->mutable_weaponlvup_rqst();
  meal.set_weaponguid(guid);
  fillMeal(meal, portions);
  return asked;
}

Asked feedPiece(uint64_t guid, const std::vector<Portion>& portions) {
  Asked asked{CMD_EQUIP_LEVEL_UP};
  auto& meal = *asked.request.mutable_equiprequest()->mutable_equiplvup_rqst();
  meal.set_equipguid(guid);
  fillMeal(meal, portions);
  return asked;
}

// The copies are the guids of the weapons to be used up, not their table ids.
Asked advanceWeapon(uint64_t guid, const std::vector<uint64_t>& copies) {
  Asked asked{CMD_WEAPON_STAR_STEP};
  auto& step = *asked.request.mutable_weaponrequest()->mutable_weaponstarstep_rqst();
  step.set_bagidx(0);
  step.set_weaponguid(guid);
  step.mutable_needweaponguids()->Add(copies.begin(), copies.end());
  return asked;
}

Asked takeInHand(uint64_t guid) {
  Asked asked{CMD_WEAPON_CHANGE};
  auto& change = *asked.request.mutable_weaponrequest()->mutable_weaponchange_rqst();
  change.set_bagidx(0);
  change.set_weaponguid(guid);
  return asked;
}

// Old and new name the same cell, and the old guid is 0 whatever lies there. The cell is not
// checked, so -1 can be sent too.
Asked putInArray(int cell, uint64_t guid) {
  Asked asked{CMD_WEAPON_CHANGE_ARRAY};
  auto& change = *asked.request.mutable_weaponrequest()->mutable_changeweaponinbattle_rqst();
  change.mutable_oldweapon()->set_weaponguid(0);
  change.mutable_oldweapon()->set_bagidx(0);
  change.mutable_oldweapon()->set_arrayidx(cell);
  *change.mutable_newweapon() = change.oldweapon();
  change.mutable_newweapon()->set_weaponguid(guid);
  return asked;
}

Asked buy(uint32_t id, uint32_t count) {
  Asked asked{CMD_BAG_BUY_ITEM};
  auto& purchase = *asked.request.mutable_bagrqst()->mutable_buyitem_rqst();
  purchase.set_itemtype(vmsg::THING_ITEM);
  purchase.set_itemcfgid(id);
  purchase.set_cnt(count);
  return asked;
}

Asked consume(uint32_t id) {
  Asked asked{CMD_BAG_CONSUME_ITEM};
  auto& use = *asked.request.mutable_bagrqst()->mutable_consumeitem_rqst();
  // Names no cell: the item is meant by its type and id alone. unpack does the same with its
  // package.
  use.set_bagidx(-1);
  use.set_type(vmsg::THING_ITEM);
  use.set_cfgid(id);
  use.set_cnt(1);
  return asked;
}

Asked sell(int cell) {
  Asked asked{CMD_BAG_SELL};
  asked.request.mutable_bagrqst()->mutable_bagsell_rqst()->set_bagidx(cell);
  return asked;
}

Asked putOn(int cell) {
  Asked asked{CMD_BAG_WEAR_EQUIP};
  asked.request.mutable_bagrqst()->mutable_wearequip_rqst()->set_cellidx(cell);
  return asked;
}

Asked takeOff(uint64_t guid) {
  Asked asked{CMD_BAG_TAKE_OFF_EQUIP};
  asked.request.mutable_bagrqst()->mutable_takeoffequip_rqst()->set_equipguid(guid);
  return asked;
}

Asked unpack(uint32_t package) {
  Asked asked{CMD_ITEM_OPEN_PACKAGE};
  auto& opening = *asked.request.mutable_itemrequest()->mutable_openpackage_rqst();
  opening.set_packageidx(-1);
  opening.set_packagecfgid(package);
  return asked;
}

// One player with belongings in a known order, on whom requests are tried directly. The bag is
// cleared before it is filled, so tooth lies in cell 0, vest in cell 1 and the nine bolts in cell
// 2; tests use these numbers, and a change in the order of the gifts would break them.
class BelongingsTest : public WorldTest {
protected:
  static constexpr uint32_t kItem = vmsg::THING_ITEM, kWeapon = vmsg::THING_WEAPON,
                            kPiece = vmsg::THING_EQUIPMENT;
  static constexpr uint32_t kGiftBox = 20001;

  Message ask(const Asked& asked) { return max.ask(asked.command, asked.request); }

  // Guids that the lambda for max fills in. They stand before max so that they exist when its
  // initialiser runs.
  uint64_t hand, spare, arrayed, otherRifle, ripe, copy, worn, tooth, vest;
  Player& max = join("Max", [this](Role& role) {
    role.mutable_player()->set_level(15);
    role.mutable_bag()->clear_celllst();
    // Without gold the purchase of a kSpring must fail for its price, while 50000 coins are enough
    // for the small purchases.
    role.mutable_gold()->set_gold(0);
    role.mutable_player()->set_coin(50000);
    hand = inHand(role).weaponguid();
    spare = addWeapon(role, kRevolver);
    arrayed = addWeapon(role, kRifle);
    otherRifle = addWeapon(role, kShotgun);
    // This one is at its cap and ready to advance, and copy is the same weapon below its cap.
    // Together they serve the cases that are refused for the level and those refused for the wrong
    // material.
    ripe = addWeapon(role, kPistolThreeStars, 35);
    copy = addWeapon(role, kPistolThreeStars);
    worn = wear(role, kCoin);
    tooth = carry(role, kTooth);
    vest = carry(role, kVest);
    give(role, {item(kBolt, 9), item(kThread, 9), item(kStock, 7), item(kScope, 5)});
  });
};

TEST_F(BelongingsTest, WhatNoScreenWouldAskIsRefusedAndChangesNothing) {
  // Puts the rifle into the array before the state is recorded, so that the cases on the array
  // have a weapon and a type to collide with.
  ask(putInArray(0, arrayed));
  // A meal may fill six slots, and a weapon takes two of them: 4 + 3 bolts make seven, and five
  // bolts with a weapon also make seven. The count that wraps adds 1 to the largest 64-bit number,
  // which gives 0, so a plain sum would look small. The id that wraps is kBolt plus 2 to the power
  // of 32 and would be kBolt again if cut to 32 bits.
  const struct {
    const char* what;
    Asked asked;
    // The general answer. Cases name another reason where the request is well formed but something
    // is missing, too dear or not open yet.
    Reason reason = Reason::FAILED;
  } cases[] = {
      {"an empty meal", feedWeapon(hand, {})},
      {"no units", feedWeapon(hand, {{kItem, kBolt, 0}})},
      {"seven units", feedWeapon(hand, {{kItem, kBolt, 4}, {kItem, kBolt, 3}})},
      {"a count that wraps", feedWeapon(hand, {{kItem, kBolt, 1}, {kItem, kBolt, ~0ull}})},
      {"an id that wraps", feedWeapon(hand, {{kItem, kBolt + (1ull << 32), 1}})},
      {"five units and a weapon", feedWeapon(hand, {{kItem, kBolt, 5}, {kWeapon, spare, 1}})},
      {"equipment's food", feedWeapon(hand, {{kItem, kThread, 1}})},
      {"food that is not there", feedWeapon(hand, {{kItem, kSpring, 1}}), Reason::MISSING},
      {"itself", feedWeapon(spare, {{kWeapon, spare, 1}})},
      {"the one in hand", feedWeapon(spare, {{kWeapon, hand, 1}})},
      {"one of the array", feedWeapon(spare, {{kWeapon, arrayed, 1}})},
      {"one weapon twice", feedWeapon(hand, {{kWeapon, spare, 1}, {kWeapon, spare, 1}})},
      {"at the cap", feedWeapon(ripe, {{kItem, kBolt, 1}})},
      {"nobody's weapon", feedWeapon(4711, {{kItem, kBolt, 1}})},
      {"a piece of another part", feedPiece(worn, {{kPiece, vest, 1}})},
      {"a worn piece", feedPiece(tooth, {{kPiece, worn, 1}})},
      {"an advance below the cap", advanceWeapon(copy, {ripe})},
      {"an advance without its copy", advanceWeapon(ripe, {})},
      {"an advance with another weapon", advanceWeapon(ripe, {spare})},
      {"an advance with itself", advanceWeapon(ripe, {ripe})},
      {"a type of the array into the hand", takeInHand(otherRifle)},
      {"the hand's type into the array", putInArray(1, spare)},
      {"a type twice into the array", putInArray(1, otherRifle)},
      {"a locked cell", putInArray(2, otherRifle), Reason::NOT_OPEN},
      {"no cell", putInArray(-1, otherRifle)},
      {"none to buy", buy(kMedicine, 0)},
      {"too dear in coins", buy(kMedicine, 999), Reason::COIN},
      {"too dear in gold", buy(kSpring, 1), Reason::GOLD},
      {"a bolt as medicine", consume(kBolt)},
      {"medicine that is not there", consume(kMedicine), Reason::MISSING},
      {"selling an empty cell", sell(77)},
      {"wearing bolts", putOn(2)},
      {"taking off what is carried", takeOff(vest)},
      {"a package that is not there", unpack(kGiftBox), Reason::MISSING},
  };
  // Comparing the whole serialised role also finds a request that was refused after it had already
  // taken or changed something.
  const std::string before = max.role().SerializeAsString();
  // The cases run one after another on the same role, so each relies on the earlier ones having
  // changed nothing.
  for (const auto& each : cases)
    EXPECT_EQ(max.refusal(each.asked.command, each.asked.request), each.reason) << each.what;
  EXPECT_EQ(max.role().SerializeAsString(), before);
}

TEST_F(BelongingsTest, WhatGoesBeyondTheCapIsLost) {
  max.change([](Role& role) { give(role, item(kGoldenGear, 6)); });
  // Has to be read before the meal, as it is the experience still missing from the present level
  // to the cap.
  const uint64_t toCap = rules::expToCap(rules::gearOf(max.role().weapons().playerweapon()));
  // Two portions of the same item, 3 + 3, make exactly the six units that are allowed.
  ask(feedWeapon(hand, {{kItem, kGoldenGear, 3}, {kItem, kGoldenGear, 3}}));
  const CSWeapon weapon = max.role().weapons().playerweapon();
  EXPECT_EQ(weapon.level(), 10u);
  // The surplus is dropped: nothing is left over towards a further level, and the total grows only
  // by what the cap could take.
  EXPECT_EQ(weapon.exp(), 0u);
  EXPECT_EQ(weapon.totalexp(), toCap);
  // The daily target counts meals, not portions or units, so this one counts once.
  EXPECT_EQ(countedToday(max.role(), DAILY_TARGET_FEED_WEAPON), 1u);
}

TEST_F(BelongingsTest, WithAFullBagPiecesChangePlacesButNothingComesIn) {
  max.change(fillBag);
  // The tooth and the worn coin belong to the same part. They swap through cell 0, which needs no
  // free cell, so a full bag does not stand in the way.
  ask(putOn(0));
  EXPECT_EQ(max.role().worn(0).equipguid(), tooth);
  EXPECT_EQ(max.role().bag().celllst(0).equipinfo().equipguid(), worn);
  // Both of these would need a free cell, and neither has a piece to exchange for it.
  for (const Asked& asked : {takeOff(tooth), buy(kMedicine, 1)})
    EXPECT_EQ(max.refusal(asked.command, asked.request), Reason::BAG_FULL);
}

TEST_F(BelongingsTest, ThingsAreSoldBoughtAndUnpackedAtTheirTablesPrices) {
  ask(sell(2));  // nine bolts at 10
  ask(buy(kMedicine, 1));
  EXPECT_EQ(max.role().player().coin(), 50000u + 90 - 200);
  // Ten at once cost 1800, which is 180 each instead of the 200 for a single one. After the sale
  // and both purchases 48090 coins are left.
  ask(buy(kMedicine, 10));
  EXPECT_EQ(max.role().player().coin(), 50000u + 90 - 200 - 1800);

  // Two boxes are given and one is opened, so that the check below sees that a request opens only
  // one.
  max.change([](Role& role) { give(role, item(kGiftBox, 2)); });
  EXPECT_GT(ask(unpack(kGiftBox)).itemrespond().openpackage_rsp().awardlst_size(), 0);
  EXPECT_EQ(heldItems(max.role(), kGiftBox), 1u);
}

// The screens test each entry alone, and would offer an advance that the server refuses.
TEST_F(BelongingsTest, NoAdvanceNamesAnItemTwice) {
  for (rules::Gear gear : {rules::Gear{.cfgID = kPistol}, {.kind = kPiece, .cfgID = kCoin}}) {
    // Walks from the first star to the last by the next id, where 0 ends the chain. The set is new
    // for every step, so an item may well come back in a later one.
    for (; gear.cfgID != 0; gear.cfgID = rules::starStepOf(gear)->nextCfgID) {
      std::set<uint32_t> items;
      // Throws if a gear in the chain has no step, which also keeps the loop's own access to the
      // next id valid.
      const rules::StarStep step = rules::starStepOf(gear).value();
      for (const rules::Need& need : step.price.items)
        EXPECT_TRUE(items.insert(need.cfgID).second) << gear.cfgID;
    }
  }
}

}  // namespace
}  // namespace server
