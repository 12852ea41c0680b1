/*
 * Puts every starting weapon, every monster figure and every boss on the ground of a Yard, and
 * measures where they stand and what can be seen of them. Geometry is checked at once, while
 * pictures are saved after the game has run a moment. The boss test goes further and compares
 * saved pictures with each other.
 */
#include <SDL_image.h>

#include <memory>

#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "tests/fighters/Yard.h"

using namespace eng;

namespace {

class LooksTest : public Yard {
protected:
  double sightOf(CMainHero& hero);
};

// Above the ground.
constexpr float kLowestShot = 40;
constexpr float kHighestShot = 75;

// How much of the picture's colours is his.
double LooksTest::sightOf(CMainHero& hero) {
  // Both pictures go to the same file, so each is loaded before the next is saved. The hero is
  // left visible, since the look with him comes last.
  const auto look = [&](bool isThere) {
    hero.setVisible(isThere);
    const auto file = game.savePicture("fighters_behind_bosses.png");
    return std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>{IMG_Load(file.c_str()),
                                                                    SDL_FreeSurface};
  };
  const auto without = look(false), with = look(true);
  const auto* const a = static_cast<const uint8_t*>(without->pixels);
  const auto* const b = static_cast<const uint8_t*>(with->pixels);
  double sum = 0;
  // The bytes are promoted to int before the subtraction, so a darker pixel gives a negative
  // difference rather than wrapping round.
  for (int i = 0; i < with->pitch * with->h; ++i) sum += std::abs(a[i] - b[i]);
  return sum;
}

TEST_F(LooksTest, EveryWeaponFiresFromInFrontOfItsBearer) {
  int count = 0;
  for (const vo::WeaponCfg& weapon : the<CWeaponCfgMaster>().rows()) {
    if (weapon.initstep() != 0 || weapon.initstar() != weapon.maxstar()) continue;
    // Five in a row: count 7 stands at x = 90 + 2 * 250 = 590 and y = 30 + 1 * 230 = 260. The
    // count goes up only afterwards, where ShowID is chosen.
    const Point place{static_cast<float>(90 + count % 5 * 250),
                      static_cast<float>(30 + count / 5 * 230)};
    CQStageEntityObj record = heroRecord(weapon.cfgid());
    record.ShowID = static_cast<uint32_t>(1 + count++ % 4);
    CMainHero& hero = addHero(place, record);
    hero.stateChangeByAttack(true);
    const Point muzzle = hero.GetFirePosition() - place;
    EXPECT_GT(muzzle.x, 50);
    EXPECT_TRUE(muzzle.y >= kLowestShot && muzzle.y <= kHighestShot) << muzzle.y;
  }
  game.run(0.25);
  game.savePicture("fighters_weapons.png");
}

TEST_F(LooksTest, EveryMonsterHasItsBarAboveItsHeadAndCanBeHitWhereItIs) {
  std::set<std::string> figures;
  for (const vo::MonsterCfg& row : the<CMonsterCfgMaster>().rows()) {
    if (!figures.insert(row.avatar()).second) continue;
    SCOPED_TRACE(row.avatar());
    const int count = static_cast<int>(figures.size()) - 1;
    // Fourteen fit on one picture in two rows of seven. Figure 9 stands in the lower row, at x =
    // 90 + 2 * 180 = 450.
    const int spot = count % 14;
    CEnemy& monster =
        addMonster(row, {static_cast<float>(90 + spot % 7 * 180), spot < 7 ? 380.f : 30.f});
    monster.HurtWithDamage(static_cast<float>(row.hp() / 3));
    if (!monster.isBoss())
      EXPECT_NEAR(monster.figure().GetBloodPosY(), monster.figure().top() + 20, 20);
    const Rect body = boxOnMap(monster.getArmature()->bone("hurt")->contours().at(0),
                               {{}, monster.figure().scaleOnMap()});
    EXPECT_TRUE(body.y < kLowestShot && body.top() > kHighestShot);
    if (spot < 13 && &row != &*the<CMonsterCfgMaster>().rows().rbegin()) continue;
    game.run(0.25);
    game.savePicture("fighters_monsters_" + std::to_string(count / 14) + ".png");
    // Clears the ground for the next fourteen. Removing from the list while walking it is
    // something LiveList allows.
    for (CQStageEntity& shown : fighters) removeFighter(shown);
  }
}

// Whoever fights at a boss's feet must see himself.
TEST_F(LooksTest, NoBossHidesTheHeroBehindIt) {
  constexpr Point kPlace{600, 140};
  constexpr float kBehind = 10;
  CMainHero& hero = addHero(kPlace + Point{0, kBehind});
  game.run(0.5);
  // Measured before any boss is there, as the full value that the later sights are compared with.
  const double alone = sightOf(hero);
  std::set<std::string> figures;
  for (const vo::MonsterCfg& row : the<CMonsterCfgMaster>().rows()) {
    if (row.monstertype() < ROLE_BOSS || !figures.insert(row.avatar()).second) continue;
    CEnemy& boss = addMonster(row, kPlace);
    // Each boss is tried straight in front of the hero and 60 to the side. At least a third of the
    // hero's full sight must remain both times.
    for (const float apart : {0.f, 60.f}) {
      boss.SetEnityPosition(kPlace + Point{apart, 0});
      game.run(0.25);
      EXPECT_GT(sightOf(hero), alone / 3) << row.avatar() << " " << apart;
    }
    removeFighter(boss);
  }
}

}  // namespace
