// What is left when the player is torn away, by a lost link or by another scene.
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/EntryScene.h"
#include "Classes/game/genstrengthen/CGenStrengthenControl.h"
#include "Classes/game/genstrengthen/CGenStrengthenEffectPanel.h"
#include "tests/growth/GrowthTest.h"

namespace {

using server::Role;

class LeavingTest : public GrowthTest {
protected:
  // Enters the entry scene and then the one the player was in. Both ids are put in the list before
  // the loop starts, so a change to user().sceneID on the way does not alter the goal. Each scene
  // must have come before the next is asked for.
  void leaveAndComeBack() {
    for (const unsigned scene : {EntryScene::kSceneID, static_cast<unsigned>(user().sceneID)}) {
      SceneManager::sharedSceneManager().enterScene(scene);
      waitForScene(scene);
      settle();
    }
  }
};

TEST_F(LeavingTest, AnOfferOfGenesOutlastsALostLink) {
  enterRich();
  open(ENTRY_GENES);
  the<CGenStrengthenControl>().getGenEffPanel().openWithType(1);
  cutLink();  // before the server has read it
  reconnect();
  EXPECT_TRUE(game.has("offer_layout"));
}

TEST_F(LeavingTest, AnotherSceneEndsTheShows) {
  enterRich();
  open(ENTRY_LOTTERY);
  tapAndSettle("gold_lottery_layout");
  game.tap("gold_lottery_layout");
  game.tap("gold_batch_lottery_img");
  tapAndSettle("yes_btn");
  game.run(1.6);
  leaveAndComeBack();
  // Neither the result nor the loading lock may outlive the scene that they belonged to.
  EXPECT_FALSE(game.has("WeaponLotResultPanel") || BasePanel::getIsInLoading());
  // What was won is stored whether or not its show was seen, so the game's bag must have as many
  // cells as the server's.
  EXPECT_EQ(the<BagControl>().getBagInfo().celllst_size(), storedRole().bag().celllst_size());

  open(ENTRY_SOUL_CARDS);
  game.run(3.7);  // the cards are on their way to the middle
  leaveAndComeBack();
  open(ENTRY_SOUL_CARDS);
  // At 3.7 seconds the cards were still moving, so the tap on card_0 waits longer.
  game.run(4.6);
  tapAndSettle("card_0");
  EXPECT_EQ(game.textOf("time_txt"), "2/3");
}

TEST_F(LeavingTest, AFullBagKeepsTheCardsShut) {
  enterRich([](Role& role) {
    // Emptied first, so that what fills the bag does not depend on what the role begins with.
    role.mutable_bag()->clear_celllst();
    server::give(role, server::Things(120, {vmsg::THING_EQUIPMENT, 1110, 1}));
  });
  open(ENTRY_SOUL_CARDS);
  EXPECT_TRUE(game.has("CommonDialog"));
  EXPECT_FALSE(game.has("CQianghunPanel"));
}

}  // namespace
