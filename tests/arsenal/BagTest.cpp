/*
 * Sends the bag's requests through the client and compares what the client then believes with the
 * role that the server stored. The second test opens the tip for one thing of each type and reads
 * its name and frame.
 */
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/TipControl.h"
#include "tests/arsenal/ArsenalTest.h"

namespace {

using server::item;
using server::Role;

class BagTest : public ArsenalTest {
protected:
  BagControl& bag() { return the<BagControl>(); }
};

TEST_F(BagTest, TheGameFollowsWhatIsBoughtUsedSoldAndWorn) {
  uint64_t vest = 0, coin = 0;
  enterGame([&](Role& role) {
    vest = carry(role, kVest);
    coin = carry(role, kCoin);
    server::give(role, server::coins(5000));
  });
  EXPECT_TRUE(bag().hasAdvancedEquipInBag());
  // The request takes a place in the bag, so the place is looked up by the piece's own number
  // right before it is sent.
  bag().sendTakeOnEquipRqst(bag().getIdxByEquipGUID(vest));
  bag().sendBuyItemRqst(vmsg::THING_ITEM, kMedicine, 10);
  bag().sendConsumeItemRqst(vmsg::THING_ITEM, kMedicine, -1, 1);
  // All three requests are under way together; nothing is checked before their replies are in.
  finish();
  EXPECT_EQ(the<UserObj>().info.equips.size(), 1u);
  EXPECT_TRUE(bag().hasAdvancedEquipInBag());  // he wears no amulet yet
  bag().sendTakeOnEquipRqst(bag().getIdxByEquipGUID(coin));
  finish();
  EXPECT_FALSE(bag().hasAdvancedEquipInBag());
  EXPECT_EQ(bag().getItemCnt(kMedicine), heldItems(storedRole(), kMedicine));

  bag().sendBagSellRqst(bag().getIdxByItemCfgID(kMedicine));
  bag().sendTakeOffEquipRqst(vest);
  finish();
  EXPECT_EQ(bag().getItemCnt(kMedicine), 0u);
  // Selling takes the whole stock, after which there is no place to find.
  EXPECT_EQ(bag().getIdxByItemCfgID(kMedicine), -1);
  // The vest is off again, the amulet stays on.
  EXPECT_EQ(the<UserObj>().info.equips.size(), 1u);

  changeRole(fillBag);
  finish();
  EXPECT_TRUE(bag().isFull());
}

TEST_F(BagTest, TheTipShowsEachThingInTheFrameOfItsShapeAndColour) {
  const struct {
    unsigned type, id;
    const char *name, *frame;
  } cases[] = {
      {vmsg::THING_ITEM, kGoldenGear, "Golden Gear", "share/item_frame_purple.png"},
      {vmsg::THING_WEAPON, kLaser, "Sunbeam", "share/weapon_frame.png"},
      {vmsg::THING_EQUIPMENT, kMail, "Knight's Mail", "share/item_frame_orange.png"},
  };
  enterGame();
  for (const auto& each : cases) {
    the<TipControl>().showItemTipPanel(each.type, each.id, 3, false);
    finish();
    game.savePicture("role_tip_" + std::to_string(each.type) + ".png");
    EXPECT_EQ(game.textOf("CWeaponRefitTipPanel/name_txt"), each.name);
    EXPECT_EQ(dynamic_cast<eng::ui::Image&>(*game.find("CWeaponRefitTipPanel/cell")).pictureName(),
              each.frame);
  }
}

}  // namespace
