// The fighters in a real fight, with its skills, bullets and paths.

#include "Classes/CfgMaster/BuffCfgMaster.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/parts/CBuff.h"
#include "tests/fighters/Yard.h"
#include "tests/player/FightTest.h"

using namespace eng;

namespace {

constexpr uint32_t kTurret = 1608;
constexpr uint32_t kThunderstorm = 1210;

class InTheFightTest : public FightTest {
protected:
  // The record goes first, since it sets the maximum, and the current health is then filled up to
  // it. With a million he outlives every blow, and the smallest one shows.
  static void makeTough(CQStageEntity& fighter) {
    CQStageEntityObj record = fighter.getObj();
    record.HP = 1'000'000;
    fighter.setObj(record);
    fighter.setHP(record.HP);
  }
  // Looks for the picture, not the rule: a child of the fighter that is a CBuff and whose first
  // child plays the animation named in the table. That first child has to be an Armature, as the
  // cast doesn't check it.
  static bool shows(const CQStageEntity& fighter, uint32_t buff) {
    const std::string& name = the<CBuffCfgMaster>().GetBuffCfgByID(buff)->animation();
    return std::ranges::any_of(fighter.children(), [&](const Ref<Node>& child) {
      return dynamic_cast<CBuff*>(child.get()) &&
             static_cast<Armature&>(*child->children().at(0)).armatureName() == name;
    });
  }
};

TEST_F(InTheFightTest, EveryKindOfMonsterFindsItsWayToHurtTheHero) {
  const struct {
    uint32_t monster;
    // Offset from the hero, as in the other tests here.
    Point place;
    // A buff that has to be seen on him besides the lost health; 0 asks for the damage alone.
    uint32_t buff = 0;
  } cases[] = {
      {101, {600, 80}},      {420, {80, 0}},       {506, {600, -80}},    {1314, {500, 0}, 15},
      {1506, {700, 60}, 41}, {1608, {400, 0}},     {1908, {600, 0}, 16}, {2018, {300, 0}, 42},
      {2112, {80, 0}, 45},   {2612, {300, 0}, 46}, {2716, {700, -100}},  {2208, {600, 60}},
      {1608, {52, 0}},
  };
  enterField();
  for (const auto& c : cases) {
    SCOPED_TRACE(the<CMonsterCfgMaster>().GetMonsterCfgByID(c.monster)->monstername());
    // Done again for each monster, because a strike is recognised by health below the full
    // million.
    makeTough(hero());
    // The Ref keeps the monster alive after he has left the stage, so that his parent can still be
    // asked for at the end.
    const Ref<CEnemy> monster = addMonster(c.monster, c.place);
    monster->setIsControlledByAI(true);
    const auto hasStruck = [&] {
      return hero().getHP() < 1'000'000 && (c.buff == 0 || shows(hero(), c.buff));
    };
    EXPECT_TRUE(game.waitFor(hasStruck, 60));
    game.run(0.15);
    game.savePicture("fighters_hit_by_" + std::to_string(c.monster) + ".png");
    kill(*monster);
    game.run(9);
    EXPECT_FALSE(monster->parent());
  }
}

TEST_F(InTheFightTest, TheHerosSpecialsLeaveTheirBuffs) {
  const std::pair<uint32_t, bool (*)(const CQStageEntity&)> cases[] = {
      {102, [](const CQStageEntity& one) { return one.stats().bulletDamageAdj > 0; }},
      {109, [](const CQStageEntity& one) { return one.getMyState() == ActionState::BLIND; }},
      {110, [](const CQStageEntity& one) { return one.IsDizzy(); }},
  };
  enterField();
  for (const auto& [skill, holds] : cases) {
    SCOPED_TRACE(the<CSkillCfgMaster>().GetSkillCfgByID(skill)->name());
    const Ref<CEnemy> grunt = addMonster(kGrunt, {340, 40});
    makeTough(*grunt);
    // The skill's resources have to be loaded before it is put into slot 0 and cast.
    scene().loader().loadSkillRes(skill);
    hero().skills().replace(0, skill);
    hero().AttackWithSkillAtIdx(0);
    // The structured binding is handed over in a capture of its own, since not every compiler lets
    // a lambda take one by reference.
    EXPECT_TRUE(game.waitFor([&, has = holds] { return has(*grunt); }, 4));
    game.run(0.6);
    game.savePicture("fighters_special_" + std::to_string(skill) + ".png");
    kill(*grunt);
    game.run(3);
  }
}

TEST_F(InTheFightTest, AFinisherStopsTheMonstersForAMoment) {
  enterField();
  const Ref<CEnemy> grunt = addMonster(kGrunt, {800, 0});
  // He has to be walking already, or standing still during the finisher would prove nothing.
  grunt->WalkWithDirection({-1, 0});
  scene().loader().loadHeroResByShowID(hero().getShowID(), kThunderstorm);
  ASSERT_EQ(hero().SwitchWeapon(kThunderstorm), 0);
  scene().loader().loadSkillRes(112);
  hero().skills().replace(0, 112);
  hero().AttackWithSkillAtIdx(0);
  game.run(0.15);
  // Taken shortly after the cast began. He must not have moved 0.4 seconds after it, and must be
  // walking again at 0.6.
  const Point held = grunt->position();
  game.run(0.25);
  game.savePicture("fighters_finisher.png");
  EXPECT_EQ(grunt->position(), held);
  game.run(0.2);
  EXPECT_LT(grunt->position().x, held.x);
}

TEST_F(InTheFightTest, FirePressedAtArmsLengthKicksFirstAndThenShoots) {
  enterField();
  const Ref<CEnemy> grunt = addMonster(kGrunt, {110, 0});
  makeTough(*grunt);
  grunt->face(-1);
  holdFire();
  for (int picture = 0; picture < 6; ++picture) {
    game.run(0.2);
    game.savePicture("fighters_kick_" + std::to_string(picture) + ".png");
  }
  // They began 110 apart and nobody walks here by himself, so the gap shows how far the kick has
  // thrown him.
  EXPECT_GT(grunt->position().x - hero().position().x, 350);
  game.run(1);
  EXPECT_LT(grunt->getHP(), grunt->getMaxHP());
}

// A turret stands after a kick, and whoever falls at the section's edge lies where he stood. A kick
// also pushes the hero back, if nothing stands behind him.
TEST_F(InTheFightTest, WhomAKickMovesNoFartherIsShotAtArmsLength) {
  enterField();
  const float edge = scene().getViewBounds().right();
  const struct {
    uint32_t kind;
    float heroX;
    bool hasCrateBehind = false;
  } cases[] = {{kTurret, 300}, {kGrunt, edge - 160}, {kGrunt, edge - 160, true}};
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << c.kind << " at " << c.heroX << " " << c.hasCrateBehind);
    hero().SetEnityPosition({c.heroX, 140});
    hero().face(1);
    // The hero faces right, so 75 to his left is behind him.
    if (c.hasCrateBehind)
      scene().getGrid().getBlocksInSize(1, {60, 280}, hero().position() - Point{75, 0});
    const Ref<CEnemy> foe = addMonster(c.kind, {60, 0});
    makeTough(*foe);
    foe->face(-1);
    // Set before the AI takes over, so that the foe doesn't walk away and only kicks can change
    // the distance.
    foe->mind.AIType = AI_STAND_STILL;
    foe->setIsControlledByAI(true);
    // Five separate presses, each of which might begin with a kick again. Shots still have to get
    // through.
    for (int tap = 0; tap < 5; ++tap) {
      holdFire();
      game.run(0.2);
      holdFire(false);
      game.run(0.2);
    }
    EXPECT_LT(foe->getHP(), foe->getMaxHP());
    scene().roster().remove(*foe);
  }
}

TEST_F(InTheFightTest, BossesAndCrowdsStrikeFromBesideHim) {
  const struct {
    std::vector<uint32_t> foes;
    float place = 700;
    // A frame lasts a sixtieth of a second, so 75 frames are 1.25 of the 15 seconds.
    int mostFramesHidden = 75;  // of 900
  } cases[] = {
      {{2204}},
      {{2318}},
      {{2414}},
      {{2546}},
      {{301, 301, 101, 101, 101}},
      {{1101, 1101, 1101, 1506, 1506}},
      {{506, 506, 506}, 300},
      {{2112, 2112}, 300, 300},  // they drift through him
  };
  enterField();
  for (const auto& [foes, place, mostFramesHidden] : cases) {
    SCOPED_TRACE(the<CMonsterCfgMaster>().GetMonsterCfgByID(foes.front())->monstername());
    makeTough(hero());
    hero().SetEnityPosition({place, 140});
    float distance = 300;
    for (const uint32_t foe : foes)
      addMonster(foe, {distance += 50, 60 - distance / 3})->setIsControlledByAI(true);
    int framesHidden = 0;
    for (double time = 0; time < 15; time += GameApplication::kFrameInterval) {
      game.step();
      const auto stands = [](const CEnemy* foe) {
        const Point off = foe->position() - hero().position();
        return std::abs(off.x) < 50 && off.y <= 0;  // in front of him
      };
      // Adds one per frame, however many foes stand there.
      framesHidden += std::ranges::any_of(monsters(), stands);
    }
    EXPECT_LT(framesHidden, mostFramesHidden);
    // Without this, foes that merely kept away would pass as well.
    EXPECT_LT(hero().getHP(), hero().getMaxHP());
    game.savePicture("fighters_beside_" + std::to_string(foes.front()) + ".png");
    // The next group must meet the hero alone.
    scene().roster().clearAllMonsters();
  }
}

}  // namespace
