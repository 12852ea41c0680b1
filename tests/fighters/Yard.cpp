/*
 * Sets up the ground that the fighter tests share: it loads the tables, builds records and puts
 * heroes and monsters on the running scene. Both add functions load the figure first, then create
 * the fighter and hand it to put(), which places it and enters it in the game layer and in the
 * fighters list. removeFighter() undoes both entries, and the two must stay in step because the AI
 * finds fighters through the list.
 */
#include "tests/fighters/Yard.h"

#include "Classes/CfgMaster/BulletCfgMaster.h"
#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "engine/app/Random.h"

using namespace eng;

namespace {

void load(const std::string& folder, const std::string& name) {
  // The tables write "null" where there is no figure. Otherwise folder "monster" and name "x" give
  // "monster/x/x.ExportJson".
  if (name != "null") armatures().load(folder + "/" + name + "/" + name + ".ExportJson");
}

}  // namespace

void PrintTo(const FighterStats& stats, std::ostream* out) {
  *out << "health " << stats.maxHP << ", attack " << stats.effAtk << ", defence " << stats.effDef
       << ", speeds " << stats.walkSpeed << " " << stats.backSpeed << " " << stats.dashSpeed
       << ", elements " << testing::PrintToString(stats.magicAtk) << " "
       << testing::PrintToString(stats.magicDef) << ", bullets " << stats.bulletDepth << " "
       << stats.bulletLight << " " << stats.bulletDamageAdj
       << (stats.isInvincible ? ", invincible" : "");
}

Yard::Yard() {
  CCfgLoader().LoadAllCfg();
  frames().addSheet("ui_v2/share.plist");
  // A fixed seed gives each test the same run of random numbers.
  eng::random().seed(7);
}

CQStageEntityObj Yard::heroRecord(uint32_t weapon) {
  vmsg::CSPlayerDetailInfo detail;
  detail.set_showid(1);
  detail.set_level(5);
  detail.set_hp(1000);
  detail.set_mp(200);
  detail.set_atk(100);
  detail.set_def(100);
  detail.set_movespeed(300);
  detail.set_runspeed(500);
  detail.set_backspeed(200);
  detail.set_dodgedist(250);
  detail.set_dodgecd(2500);
  detail.set_evolutionskillid(311);
  detail.mutable_weapon()->set_cfgid(weapon);
  // Needs the tables loaded and a weapon that is in them, as the row is used without a check.
  detail.set_atkspeed(the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon)->shotspeed());
  CQStageEntityObj record;
  record.setInfoByDetaiInfo(detail, ROLE_PARTY_PLAYER);
  return record;
}

vo::MonsterCfg Yard::monsterRow(uint32_t id) {
  return *the<CMonsterCfgMaster>().GetMonsterCfgByID(id);
}

CMainHero& Yard::addHero(Point place, const CQStageEntityObj& record) {
  CMainHero::loadBody(record.ShowID, record.WeaponCfgID);
  const Ref<CMainHero> hero = CMainHero::create(record);
  // The bullet's figure can only be loaded now, since the hero's gun tells which bullet it fires.
  load("bullet",
       the<CBulletCfgMaster>().GetBulletCfgByID(hero->gun().GetBulletID())->shootanimation());
  if (!m_hero) m_hero = hero;
  put(*hero, place);
  return *hero;
}

CEnemy& Yard::addMonster(const vo::MonsterCfg& row, Point place, CEnemyData* placement) {
  if (!armatures().find(row.avatar())) load("monster", row.avatar());
  const Ref<CEnemy> monster = CEnemy::create(row, placement);
  put(*monster, place);
  // The local Ref ends here; what put() entered the monster into keeps it alive for the caller.
  return *monster;
}

void Yard::put(CQStageEntity& fighter, Point place) {
  fighter.SetEnityPosition(place);
  fighter.LoadActionRes(false);
  BaseScene::running()->getLayer(LAYER_ID_GAME)->add(&fighter);
  fighters.add(&fighter);
}

void Yard::removeFighter(CQStageEntity& fighter) {
  fighter.removeFromParent();
  fighters.remove(fighter);
}

void Yard::think(double seconds) {
  // The game moves one frame first, then the AI decides on the new positions.
  for (double time = 0; time < seconds; time += GameApplication::kFrameInterval) {
    game.step();
    m_ai.UpdateInstanceByAI();
  }
}
