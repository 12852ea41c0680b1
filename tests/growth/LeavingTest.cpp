// What is left when the player is torn away: by a lost link, by another scene, or for good.
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/attrstrengthen/AttrStrengthenControl.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/evolution/EvolutionControl.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/genstrengthen/CGenStrengthenControl.h"
#include "Classes/game/genstrengthen/CGenStrengthenEffectPanel.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/refit/RefitControl.h"
#include "tests/growth/GrowthTest.h"

namespace {

using server::Role;

class LeavingTest : public GrowthTest {
protected:
  void leaveAndComeBack() {
    constexpr unsigned kElsewhere = 1100;
    for (const unsigned scene : {kElsewhere, static_cast<unsigned>(user().sceneID)}) {
      SceneManager::sharedSceneManager().enterScene(scene);
      waitForScene(scene);
      settle();
    }
  }
};

TEST_F(LeavingTest, TheNextRoleInheritsNothing) {
  constexpr uint32_t kFragment = 1002;
  constexpr rules::ElementAttr kIce{rules::ELEMENT_ATTACK, 1};
  enterRich([](Role& role) {
    role.set_evolution(3);
    role.add_refits()->set_level(2);
    for (const uint32_t level : {0u, 4u}) role.mutable_elements()->add_atkmagics(level);
    role.mutable_lottery()->set_gold_misses(1);
    server::give(role, server::Thing{vmsg::THING_FRAGMENT, kFragment, 5});
  });
  the<FragControl>().getProxy().sendQueryDebrisBagRqst();
  the<AttrStrengthenControl>().getProxy().sendQueryAttrStrengthenInfoRqst();
  settle();
  const auto known = [&] {
    return std::vector{
        the<EvolutionControl>().getEvolutionID(), the<RefitControl>().getPart(0).lv(),
        the<AttrStrengthenControl>().levelOf(kIce), the<LotteryControl>().getGoldLotCertainlyCnt(),
        the<FragControl>().getNumByCfgID(kFragment)};
  };
  EXPECT_THAT(known(), testing::ElementsAre(3, 2, 4, 9, 5));
  the<Global>().resetDataOnReconnect();
  EXPECT_THAT(known(), testing::Each(0));
}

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
  EXPECT_FALSE(game.has("WeaponLotResultPanel") || BasePanel::getIsInLoading());
  EXPECT_EQ(the<BagControl>().getBagInfo().celllst_size(), storedRole().bag().celllst_size());

  open(ENTRY_SOUL_CARDS);
  game.run(3.7);  // the cards are on their way to the middle
  leaveAndComeBack();
  open(ENTRY_SOUL_CARDS);
  game.run(4.6);
  tapAndSettle("card_0");
  EXPECT_EQ(game.textOf("time_txt"), "2/3");
}

TEST_F(LeavingTest, AFullBagKeepsTheCardsShut) {
  enterRich([](Role& role) {
    role.mutable_bag()->clear_celllst();
    server::give(role, server::Things(120, {vmsg::THING_EQUIPMENT, 1110, 1}));
  });
  open(ENTRY_SOUL_CARDS);
  EXPECT_TRUE(game.has("CommonDialog"));
  EXPECT_FALSE(game.has("CQianghunPanel"));
}

}  // namespace
