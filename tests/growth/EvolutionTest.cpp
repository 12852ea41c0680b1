/*
 * Plays the evolution panel against the server: paying for steps, counting stones, choosing a
 * skill and reaching the end of the table. Each panel test enters with a chosen step and number of
 * stones, then checks the texts, the button, the mark on the entry and the stored role. The last
 * test carries a chosen skill into a fight.
 */
#include "Classes/game/evolution/EvolutionControl.h"
#include "engine/ui/ListView.h"
#include "server/roles/Evolution.h"
#include "tests/growth/GrowthTest.h"
#include "tests/player/FightTest.h"

namespace {

using server::Role;

constexpr uint32_t kPowerStone = 101;

class EvolutionTest : public GrowthTest {
protected:
  // Level 60 keeps the player's level from barring a step, so that the stones alone decide.
  void enterAt(uint32_t step, uint32_t stones) {
    enterRich([=](Role& role) {
      role.set_evolution(step);
      role.mutable_player()->set_level(60);
      server::give(role, server::item(kPowerStone, stones));
    });
  }
};

TEST_F(EvolutionTest, AStepIsPaidOnceAndRaisesTheHero) {
  enterAt(0, 2);
  const UserInfo before = user();
  EXPECT_TRUE(isMarked(ENTRY_EVOLUTION));
  open(ENTRY_EVOLUTION);
  EXPECT_EQ(game.textOf("attr_val_txt"), "+40");
  game.savePicture("evolution_start.png");

  // Two stones are held, so a second tap that counted would use both. One remains, shown as 1/1,
  // and the hero gains 40 once.
  tapTwice("evolution_btn");
  EXPECT_EQ(game.textOf("hp_val_txt"), "+40");
  EXPECT_EQ(game.textOf("need_power_stone_val_txt"), "1/1");
  EXPECT_EQ(user().HP, before.HP + 40);
  EXPECT_EQ(user().fightPower, before.fightPower + 40);

  // Spends the last stone; button and mark go with it.
  tapAndSettle("evolution_btn");
  EXPECT_FALSE(isUsable("evolution_btn"));
  EXPECT_FALSE(isMarked(ENTRY_EVOLUTION));
}

TEST_F(EvolutionTest, StonesThatComeMeanwhileAreCounted) {
  enterAt(0, 0);
  open(ENTRY_EVOLUTION);
  EXPECT_FALSE(isUsable("evolution_btn"));
  changeRole([](Role& role) { server::give(role, server::item(kPowerStone, 3)); });
  settle();
  // Held against needed: the open panel must take in the new stones without being opened again.
  EXPECT_EQ(game.textOf("need_power_stone_val_txt"), "3/1");
  EXPECT_TRUE(isUsable("evolution_btn"));
}

TEST_F(EvolutionTest, TheEndOfAPageBringsASkillThatCanBeChosen) {
  // There are 48 steps on three pages, 16 to a page. Step 32 completes the second page, so the
  // panel moves on to 3/3.
  enterAt(31, 9);
  open(ENTRY_EVOLUTION);
  EXPECT_FALSE(game.has("attr_tip_layout"));
  game.run(1);
  game.savePicture("evolution_midway.png");
  tapAndSettle("evolution_btn");
  EXPECT_EQ(game.textOf("page_num_txt"), "3/3");

  game.tap("skills_tab_btn");
  EXPECT_FALSE(isUsable("set_skill_btn"));
  game.step();
  // Counted from 0, so this is the second skill, whose id 311 is expected below.
  game.tap(*static_cast<eng::ui::ListView*>(game.find("skill_list"))->item(1));
  game.run(3);
  game.savePicture("evolution_skills.png");
  tapAndSettle("set_skill_btn");
  EXPECT_EQ(user().evolutionSkillID, 311u);
  EXPECT_FALSE(isUsable("set_skill_btn"));
}

TEST_F(EvolutionTest, TheLastStepTakesMarkNeedsAndButtonWithIt) {
  // One step short of the last, 48. With 99 stones a lack of them cannot be what disables the
  // button.
  enterAt(47, 99);
  open(ENTRY_EVOLUTION);
  tapAndSettle("evolution_btn");
  EXPECT_EQ(storedRole().evolution(), 48u);
  EXPECT_FALSE(isMarked(ENTRY_EVOLUTION));
  EXPECT_FALSE(isUsable("evolution_btn"));
  EXPECT_FALSE(game.has("need_coin_val_txt"));
  game.savePicture("evolution_last_step.png");
}

TEST_F(EvolutionTest, WhoComesBackWithAllStepsDoneIsOfferedNothing) {
  enterAt(48, 99);
  EXPECT_FALSE(isMarked(ENTRY_EVOLUTION));
  open(ENTRY_EVOLUTION);
  EXPECT_FALSE(isUsable("evolution_btn"));
  EXPECT_FALSE(game.has("attr_tip_layout"));
  game.run(3);
  game.savePicture("evolution_top.png");
}

TEST_F(EvolutionTest, LevelsBeyondTheTablesShowNoSkill) {
  enterAt(0, 0);
  open(ENTRY_EVOLUTION);
  vmsg::CSPlayerEvolutionInfo far;
  // The largest uint32_t, far beyond any row. It goes straight to the control, since the server
  // would not send it.
  far.set_evolutionid(~0u);
  the<EvolutionControl>().onEvolution(far);
  game.tap("skills_tab_btn");
  // One level below the first and one above the fifth, the last there is.
  for (const uint32_t level : {0u, 6u}) {
    vmsg::CSPlayerEvolutionSkillInfo odd = server::evolutionSkills(storedRole());
    odd.mutable_skills(0)->set_level(level);
    the<EvolutionControl>().onSkills(odd);
    EXPECT_EQ(game.textOf("skill_exp_progress_txt"), "0/100");
    EXPECT_FALSE(isUsable("set_skill_btn"));
  }
}

class EvolvedFightTest : public FightTest {};

TEST_F(EvolvedFightTest, TheHeroFightsWithTheChosenSkillAtItsLevel) {
  enterField([](Role& role) {
    // Learning it twice brings level 2, and the ids of a skill count up with its level: 311
    // becomes 312.
    for (int level = 1; level <= 2; ++level) server::learnEvolutionSkill(role, 311);
    // Counted from 0: the second skill, not the one a role starts with.
    role.mutable_evolution_skills()->set_useskillidx(1);
  });
  EXPECT_EQ(hero().getObj().EvolutionSkillID, 312u);
}

}  // namespace
