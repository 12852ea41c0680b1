#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "tests/fighters/Yard.h"

using namespace eng;

namespace {

using LooksTest = Yard;

TEST_F(LooksTest, EveryWeaponFiresFromInFrontOfItsBearer) {
  int count = 0;
  for (const vo::WeaponCfg& weapon : the<CWeaponCfgMaster>().rows()) {
    if (weapon.initstep() != 0 || weapon.initstar() != weapon.maxstar()) continue;
    const Point place{static_cast<float>(90 + count % 5 * 250), static_cast<float>(30 + count / 5 * 230)};
    CQStageEntityObj record = heroRecord(weapon.cfgid());
    record.ShowID = static_cast<uint32_t>(1 + count++ % 4);
    CMainHero& hero = addHero(place, record);
    hero.stateChangeByAttack(true);
    EXPECT_GT(hero.GetFirePosition().x, place.x + 50);
    // A slime must not duck under it.
    EXPECT_LT(hero.GetFirePosition().y, place.y + 100);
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
    const int spot = count % 14;
    CEnemy& monster = addMonster(row, {static_cast<float>(90 + spot % 7 * 180), spot < 7 ? 380.f : 30.f});
    monster.HurtWithDamage(static_cast<float>(row.hp() / 3));
    if (!monster.isBoss()) EXPECT_NEAR(monster.figure().GetBloodPosY(), monster.figure().top() + 15, 15);
    if (spot < 13 && &row != &*the<CMonsterCfgMaster>().rows().rbegin()) continue;
    game.run(0.25);
    game.savePicture("fighters_monsters_" + std::to_string(count / 14) + ".png");
    for (CQStageEntity& shown : fighters) removeFighter(shown);
  }
}

}  // namespace
