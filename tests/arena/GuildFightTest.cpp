// The guild's two fights.
#include "Classes/game/guild/fight/GuildFights.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CEnemy.h"
#include "tests/player/FightTest.h"

namespace {

class GuildFightTest : public FightTest {
protected:
  // Stops at the moment when the fight begins. The check of the clock comes one second into the
  // scene, during the countdown, which must not use up fight time.
  void enterFight(std::string_view button, unsigned sceneID) {
    enterOpenCity(
        [](server::Role& role) { role.mutable_player()->set_level(10); });  // as guilds open
    guildFights::offer();
    game.run(0.5);
    game.savePicture("guild_fights.png");
    game.tap(button);
    waitForScene(sceneID);
    game.run(1);
    game.savePicture("guild_countdown.png");
    EXPECT_EQ(scene().fightTime(), 0);
    waitForFight();
  }

  // Each way to end a fight leads to the same dialog. ASSERT_TRUE leaves only this method, so the
  // calls here come last in their tests.
  void leave() {
    ASSERT_TRUE(game.waitFor([&] { return game.has("CommonDialog"); }, 5));
    EXPECT_THAT(game.textOf("CommonDialog/desc_txt"), testing::HasSubstr("damage"));
    game.run(0.5);
    game.savePicture("guild_over.png");
    game.tap("CommonDialog/yes_btn");
    waitForScene(the<UserObj>().info.sceneID);
  }
};

TEST_F(GuildFightTest, ThievesStandStillAndComeBackUntilTheTimeIsUp) {
  enterFight("no_btn", guildFights::kThievesScene);
  // Three characters or more mean that damage is adding up; the full health checked next shows
  // that the thieves do not strike back.
  ASSERT_TRUE(fightUntil([&] { return game.textOf("damage_txt").size() > 2; }, 20));
  game.savePicture("guild_thieves.png");
  EXPECT_EQ(hero().getHP(), hero().getMaxHP());

  // The reference keeps the thief alive after the scene has dropped him, so that parent() can
  // still be asked.
  const eng::Ref<CEnemy> thief = monsters().back();
  const eng::Point place = thief->position();
  kill(*thief);
  ASSERT_TRUE(game.waitFor([&] { return !thief->parent(); }, 5));
  // The two waits enclose a return after about five seconds: at 4.8 there are still seven, at 5.2
  // there are eight.
  game.run(4.8);
  EXPECT_EQ(monsters().size(), 7u);
  game.run(0.4);
  ASSERT_EQ(monsters().size(), 8u);
  EXPECT_EQ(monsters().back()->position(), place);

  // One long step takes the fight past its end without playing it.
  scene().update(120);
  leave();
}

TEST_F(GuildFightTest, TheCleanUpIsGivenUp) {
  enterFight("yes_btn", guildFights::kCleanUpScene);
  const size_t all = monsters().size();
  EXPECT_TRUE(fightUntil([all] { return monsters().size() < all; }, 20))
      << "a bare pistol fells one";
  game.savePicture("guild_clean_up.png");
  game.tap("pause_btn");
  game.run(0.5);
  // Giving up still shows the damage done, just as the hero's death does in the next test.
  game.tap("giveup_btn");
  leave();
}

TEST_F(GuildFightTest, WhoFallsIsBackInTheCity) {
  enterFight("yes_btn", guildFights::kCleanUpScene);
  kill(hero());
  leave();
}

}  // namespace
