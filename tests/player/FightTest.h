#pragma once
// A player in a fight: in a stage that the server has let him into, or on an empty field where the
// test puts whom it likes. A mode's test enters its own way and then calls waitForFight().
//
//   class BurnTest : public FightTest {};
//
//   TEST_F(BurnTest, ShotsHurt) {
//     enterField();
//     const eng::Ref<CEnemy> grunt = addMonster(101, {400, 0});  // from the hero
//     holdFire();
//     game.run(1);
//     EXPECT_LT(grunt->getHP(), grunt->getMaxHP());

#include <filesystem>

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "tests/kit/FighterStates.h"
#include "tests/player/Ace.h"
#include "tests/player/PlayerTest.h"

class FightTest : public PlayerTest {
protected:
  using PlayerTest::PlayerTest;

  // --- The way in. Each ends when the hero has appeared and obeys.
  // With a role that has come as far as that stage, and what the test makes of it.
  void enterStage(uint32_t stage, const RoleChange& change = {});
  // The first stage's first section, with nothing on it and no rules.
  void enterField(const RoleChange& change = {});
  // From any fight, past the server. That fight stands still meanwhile, so that it reports nothing.
  void jumpIntoStage(FightType type, uint32_t stage, unsigned sceneID);
  void waitForFight();

  // --- Who is there
  static CBaseFightScene& scene();
  static CMainHero& hero() { return scene().getMainHero(); }
  // The enemy monsters that are alive.
  static std::vector<CEnemy*> monsters();
  // One of that row, so far from the hero. It stands still until setIsControlledByAI(true).
  eng::Ref<CEnemy> addMonster(uint32_t id, eng::Point fromHero);
  // Takes all of its hit points, as a hit would.
  static void kill(CQStageEntity& fighter);

  // --- The player's fingers
  // Holds the pad toward that direction; {} lets it go.
  void steer(eng::Point direction);
  void holdFire(bool isHeld = true);
  // Whether shots fly as he does so.
  bool shoots();
  // Plays as well as anybody can, until the condition holds. False when it does not within so many
  // seconds: fight_given_up.png then shows why.
  bool fightUntil(const std::function<bool()>& condition, double seconds = 300);

  // --- The game's files
  // The test's own folder of links to the built ones.
  static std::filesystem::path resources();
  // Whatever is read from now on is missing, which fails the test. Sounds are looked for each time
  // that they play, and so they stay.
  static void takeFilesAway();

private:
  Ace m_ace;
  bool m_isSteering = false;
  bool m_isFiring = false;
};
