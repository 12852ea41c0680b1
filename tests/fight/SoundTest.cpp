// What a fight lets the player hear.
#include "tests/player/FightTest.h"

using namespace eng;

// Tells what is heard by counting the recorded sound calls and not by playing them. A test forgets
// the earlier calls, lets something happen, then counts effects by their path or loop calls by
// their kind.
class FightSoundTest : public FightTest {
protected:
  long heard(const std::string& effect) const {
    return std::ranges::count_if(game.sounds(), [&](const SoundCall& call) {
      return call.kind == "effect" && call.path == "sound/" + effect;
    });
  }
};

TEST_F(FightSoundTest, BlowsAreHeardAndWhomTheyHurt) {
  enterField();
  const Ref<CEnemy> grunt = addMonster(101, {120, 0});
  grunt->setIsControlledByAI(true);
  game.forget();
  // The wait ends with the first loss of health, hence exactly one cry, while the blow may have
  // sounded more than once.
  ASSERT_TRUE(game.waitFor([&] { return hero().getHP() < hero().getMaxHP(); }, 10));
  EXPECT_GT(heard("hit_1.ogg"), 0);
  EXPECT_EQ(heard("hurt_man.ogg"), 1);

  // However fast the shots are: as often as it flinches.
  grunt->setIsControlledByAI(false);
  game.forget();
  // 40 shots at 0.05 seconds take 2 seconds, in which three cries are expected and not 40.
  for (int shot = 0; shot < 40; ++shot) {
    grunt->HurtWithDamage(0.f);
    game.run(0.05);
  }
  EXPECT_EQ(heard("hurt_monster.ogg"), 3);
}

TEST_F(FightSoundTest, ItsGunsFallSilentWithThePause) {
  enterField();
  const auto times = [this](const char* kind) {
    return std::ranges::count(game.sounds(), kind, &SoundCall::kind);
  };
  game.forget();
  game.tap("pause_btn");
  EXPECT_EQ(times("pause loops"), 1);
  game.tap("resume_btn");
  // Two frames are given for the loops to be resumed, which has to happen once and not once a
  // frame.
  game.step(2);
  EXPECT_EQ(times("resume loops"), 1);
}
