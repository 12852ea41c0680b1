// What is sold in the middle of a fight, as far as the panels have a say in it.
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/hud/CBuyMedicalPanel.h"
#include "Classes/game/fight/hud/CFightHeroReliveLayer.h"
#include "Classes/game/fight/hud/CFillBulletPanel.h"
#include "Classes/game/fight/hud/CRelivePanel.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "server/roles/Awards.h"
#include "tests/player/FightTest.h"

using namespace eng;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Opens the offers directly, without waiting for a fight to call for them, and answers them by
// taps, by a key or by letting time pass. The goods are given to the role on the server, requests
// go there and back, and the outcome events land in heard under short names that the tests choose.
// Where a payment has to fail, the server's role loses its gold after the offer was made.
class OffersTest : public FightTest {
protected:
  void enterWith(const server::Things& things) {
    enterField([&](server::Role& role) { server::give(role, things); });
  }
  // The handler belongs to the scene that runs at the time of the call, so call it after
  // enterWith. It keeps the pointer to the name, which literals allow.
  Handler<> note(const char* event) {
    return {BaseScene::running(), [this, event] { heard.push_back(event); }};
  }
  // The listener is in place before the countdown starts. A success isn't noted here, so an empty
  // list means that the offer hasn't been lost so far.
  Ref<CFightHeroReliveLayer> fall() {
    const auto layer = make<CFightHeroReliveLayer>();
    layer->AddEventListener(CFightHeroReliveLayer::FIGHT_HERO_CANCEL_RELIVE_EVENT, note("lost"));
    layer->startCountDown();
    BaseScene::running()->getLayer(LAYER_ID_SCENE_UI)->add(layer, 1000);
    return layer;
  }

  std::vector<std::string> heard;
};

TEST_F(OffersTest, TheOfferOfARevivalRunsOut) {
  enterWith({server::item(vmsg::ITEM_ID_RELIVE, 1)});
  const auto layer = fall();
  EXPECT_EQ(game.textOf("relive_icon/num_txt"), "x1");
  // An item in the bag goes before gold, so the price in gold is hidden.
  EXPECT_FALSE(layer->widget<ui::Widget>("gold_icon").isVisible());
  game.savePicture("supplies_revive_item.png");
  // Together with the next second this brackets the limit: the offer still stands after 9.5
  // seconds and is gone after 10.5.
  game.run(9.5);
  EXPECT_THAT(heard, IsEmpty());
  game.run(1);
  EXPECT_THAT(heard, ElementsAre("lost"));
  EXPECT_FALSE(layer->parent());
}

TEST_F(OffersTest, ItWaitsForThePlayerAndTheServerAndIsPaidOnce) {
  enterWith({server::gold(500)});
  the<CFightObj>().setReliveCost(40);
  EXPECT_EQ(fall()->widget<ui::Label>("gold_icon/num_txt").text(), "x40");
  game.savePicture("supplies_revive_gold.png");
  game.tap("revive_btn");
  // Twice the time of the offer passes while the question about the gold is open. The count has to
  // stand still, or there would be nothing left to say yes to.
  game.run(20);
  // The server's role is made poor after the price was shown, so the request that follows is
  // refused.
  changeRole([](server::Role& role) { role.mutable_gold()->set_gold(0); });
  game.tap("yes_btn");
  // A second tap while the answer is still out must not send, and so charge for, another revival;
  // the count of requests below checks it.
  game.tap("revive_btn");
  waitForRefusal(vmsg::CMD_WAR_MAP_RELIVE);
  EXPECT_EQ(timesSent(vmsg::CMD_WAR_MAP_RELIVE), 1);
  EXPECT_THAT(heard, IsEmpty());
  game.tap("yes_btn");
  // After the refusal the count runs again, and 11 seconds are enough for a whole one.
  game.run(11);
  EXPECT_THAT(heard, ElementsAre("lost"));
}

TEST_F(OffersTest, ARefillCostsGoldUnlessTheBagHasBulletsAndTheFightGoesOnAfterANo) {
  enterWith({});
  CFillBulletPanel& panel = the<CLevelControl>().getFillBulletPanel();
  panel.AddEventListener(CFillBulletPanel::CANCEL_FILL_BULLET_EVENT, note("no"));
  panel.openWithCallFun({&panel, [this] { heard.push_back("closed"); }});
  // What the panel offers depends on the bag, so the answer to its query has to be in before the
  // price is looked at.
  waitForReply(vmsg::CMD_BAG_QUERY);
  EXPECT_TRUE(game.has("cost_gold_layout"));
  game.savePicture("supplies_refill_gold.png");
  game.hit("Escape");
  // The callback given on opening runs before the cancel event is sent.
  EXPECT_THAT(heard, ElementsAre("closed", "no"));

  changeRole(
      [](server::Role& role) { server::give(role, {server::item(vmsg::ITEM_ID_BULLETS, 2)}); });
  // Opened without a callback this time. The one from before must not run again, so the list gains
  // a "no" but no second "closed"; the listener stays from the first time.
  panel.open();
  waitForReply(vmsg::CMD_BAG_QUERY);
  EXPECT_EQ(game.textOf("cost_item_layout/right_label"), "You have 2");
  game.savePicture("supplies_refill_item.png");
  game.tap("cancel_btn");
  EXPECT_THAT(heard, ElementsAre("closed", "no", "no"));
}

TEST_F(OffersTest, ARevivalIsSoldInAPanelToo) {
  enterWith({server::item(vmsg::ITEM_ID_RELIVE, 1)});
  CRelivePanel& panel = the<CLevelControl>().getRelivePanel();
  panel.AddEventListener(CRelivePanel::HERO_RELIVE_EVENT, note("stands"));
  panel.AddEventListener(CRelivePanel::HERO_CANCEL_RELIVE_EVENT, note("lost"));
  panel.open();
  waitForReply(vmsg::CMD_BAG_QUERY);
  EXPECT_EQ(game.textOf("cost_item_layout/right_label"), "You have 1");
  game.savePicture("supplies_revive_panel_item.png");
  game.tap("relive_btn");
  waitForReply(vmsg::CMD_WAR_MAP_RELIVE);
  EXPECT_THAT(heard, ElementsAre("stands"));

  // The first revival used up the only item, so the same panel now asks for gold.
  panel.open();
  waitForReply(vmsg::CMD_BAG_QUERY);
  EXPECT_EQ(game.textOf("cost_gold_layout/cost_txt"), "X10");
  game.savePicture("supplies_revive_panel_gold.png");
  game.tap("relive_btn");
  // Paying with gold puts a question in between, unlike paying with the item. The role becomes
  // poor before the yes, and the server refuses.
  changeRole([](server::Role& role) { role.mutable_gold()->set_gold(0); });
  game.tap("yes_btn");
  waitForRefusal(vmsg::CMD_WAR_MAP_RELIVE);
  game.tap("yes_btn");
  // A refusal leaves the panel open, and the hero is lost only when the player cancels.
  game.tap("cancel_btn");
  EXPECT_THAT(heard, ElementsAre("stands", "lost"));
}

TEST_F(OffersTest, TenMedicinesCostWhatThePanelSays) {
  enterWith({server::coins(100000)});
  const uint64_t coins = server::held(storedRole(), vmsg::THING_COIN, 0);
  CBuyMedicalPanel& panel = the<CLevelControl>().getBuyMedicalPanel();
  panel.AddEventListener(CBuyMedicalPanel::BUY_MEDICAL_SUCCESS_EVENT, note("bought"));
  panel.open();
  // The price is read from the label and later compared with what the server took, so the test
  // holds for any price in the tables but fails if the two sides disagree.
  const uint64_t price = std::stoul(game.textOf("buy_ten_cost_txt"));
  // Counted first, since the role may own some medicine from the start.
  const uint32_t before = the<BagControl>().getItemCnt(ConstHelper(CONST_MEDICINE_ITEM));
  game.savePicture("supplies_medicine.png");
  game.tap("buy_ten_btn");
  settle();
  EXPECT_THAT(heard, ElementsAre("bought"));
  EXPECT_EQ(the<BagControl>().getItemCnt(ConstHelper(CONST_MEDICINE_ITEM)), before + 10);
  EXPECT_EQ(server::held(storedRole(), vmsg::THING_COIN, 0), coins - price);
}

}  // namespace
