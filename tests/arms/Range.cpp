/*
 * Sets up the range that the arms tests share. The constructor loads the tables, makes up a
 * player, loads and enters the first stage and then clears it; tests add dummies, cast or shoot,
 * let the game run and read what each dummy recorded. Dummies go through the scene's real roster
 * and real damage path, so only their numbers are artificial.
 */
#include "tests/arms/Range.h"

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/Random.h"

namespace {

constexpr unsigned kFirstStage = 10101;

// Weapon and shooting speed in the player's record have to change together. The weapon must be in
// the table, which therefore has to be loaded before.
void handWeapon(uint32_t weaponCfgID) {
  UserInfo& player = the<UserObj>().info;
  player.weaponCfgID = weaponCfgID;
  player.atkSpeed = the<CWeaponCfgMaster>().GetWeaponCfgByID(weaponCfgID)->shotspeed();
}

}  // namespace

void Dummy::HurtWithDamage(const CHurtDamageObj& hit) {
  // Noted before the base acts on it, as a deadly hit may clear the whole scene from within that
  // call.
  hits.push_back(hit);
  CEnemy::HurtWithDamage(hit);
}

float Dummy::damage() const {
  float sum = 0;
  for (const CHurtDamageObj& hit : hits) sum += hit.damage;
  return sum;
}

void RangeScene::onEntered() {
  CBaseFightScene::onEntered();
  startFight();
}

// Does nothing by default, so that a kill leaves the range as it is.
void RangeScene::handleEnemyDieMovementEvent(CEnemy&) {
  if (!clearsAtKill) return;
  field().clearFlight();
  field().clearGround();
  roster().clearAllMonsters();
}

RangeTest::RangeTest() {
  eng::random().seed(1);
  CCfgLoader().LoadAllCfg();
  UserInfo& player = the<UserObj>().info;
  player.showID = 1;
  player.level = 1;
  player.HP = kHealth;
  player.MP = 100;
  player.ATK = kAttack;
  player.atkType = 1;
  player.defType = 1;
  player.moveSpeed = player.backSpeed = 300;
  handWeapon(CMainHero::kFirstWeapon);

  scene->loadCfg(kFirstStage);
  scene->loadRes();
  // Loads one resource at a time until the scene reports that it is done.
  while (!scene->loadNextRes()) {
  }
  enter(scene);
  game.run(1);
  clear();
}

RangeTest::~RangeTest() { EXPECT_THAT(game.complaints(), testing::IsEmpty()); }

void RangeTest::clear() {
  // Shooting stops first, or new bullets could follow those cleared below.
  hero().stateChangeByAttack(false);
  for (CQStageEntity& fighter : scene->roster().getStageEntities()) {
    if (&fighter != &hero()) scene->roster().remove(fighter);
  }
  line.clear();
  field().clearFlight();
  field().clearGround();
  hero().ForceIdle();
  hero().setHP(kHealth);
  hero().face(1);
  putHero({});
  game.step(2);
}

void RangeTest::takeWeapon(uint32_t weaponCfgID) {
  handWeapon(weaponCfgID);
  scene->loader().loadHeroResByShowID(hero().getShowID(), weaponCfgID);
  // Zero means success. A failed ASSERT leaves only this function, and the test goes on.
  ASSERT_EQ(hero().SwitchWeapon(weaponCfgID, &the<UserObj>().info), 0);
}

eng::Ref<Dummy> RangeTest::dummy(eng::Point place, uint32_t party, uint32_t monster) {
  // A copy, so the table keeps its values. No defence and equal types let a plain hit do exactly
  // the attacker's attack.
  vo::MonsterCfg row = *the<CMonsterCfgMaster>().GetMonsterCfgByID(monster);
  row.set_camp(party);
  row.set_hp(kHealth);
  row.set_attack(kAttack);
  row.set_defence(0);
  row.set_atktype(1);
  row.set_deftype(1);
  scene->loader().loadMonsterResByCfg(row);
  const auto made = eng::make<Dummy>(row, nullptr);
  made->SetEnityPosition(kOrigin + place);
  EXPECT_TRUE(scene->roster().addMonster(*made, false));
  return made;
}

void RangeTest::putHero(eng::Point place) { hero().SetEnityPosition(kOrigin + place); }

void RangeTest::cast(CQStageEntity& caster, uint32_t skill) {
  scene->loader().loadSkillRes(skill);
  caster.skills().replace(0, skill);
  caster.AttackWithSkill(skill);
}

void RangeTest::lineUp(uint32_t party, float facing) {
  for (const eng::Point place : {eng::Point{220, 0}, {480, 0}, {740, 0}, {480, 170}, {-220, 0}}) {
    line.push_back(dummy({place.x * facing, place.y}, party));
    // Each one looks towards the origin, e included.
    line.back()->face(-place.x * facing);
  }
}

// Sorted by dummy, not by time: b, a, a also reads "aab".
std::string RangeTest::whoWasHit() const {
  std::string letters;
  for (size_t i = 0; i < line.size(); ++i) {
    letters.append(line[i]->hits.size(), static_cast<char>('a' + i));
  }
  return letters;
}

void RangeTest::watch(double seconds, const std::string& picture) {
  int sinceHit = 0;
  for (double time = 0; time < seconds; time += GameApplication::kFrameInterval) {
    game.step();
    // Counts frames from the first hit on and is 3 only once, so there is one picture at most.
    if (!whoWasHit().empty() && ++sinceHit == 3) game.savePicture(picture + ".png");
  }
}
