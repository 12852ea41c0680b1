/*
 * Runs the enemy hero of an arena fight through a cycle of fighting, dying and coming back. load
 * must succeed first, because it fills the record from which appear builds the hero, and it queues
 * the figures and sounds that are played later. A death is handled by an event, which sets a time
 * for the return on the fight's clock and rewards the player. The scene then calls checkRevive
 * until that time has passed. An empty m_revivalTime means that he is not waiting.
 */
#include "Classes/game/arena/fight/ArenaOpponent.h"

#include <algorithm>
#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ArenaKillNumCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/arena/fight/ArenaStrength.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr char kRing[] = "ut00062";
constexpr char kPointer[] = "ut00063";
constexpr char kPraise[] = "ut00079";
constexpr int kRingZ = -2;
constexpr int kPointerZ = 2;
constexpr int kPraiseZ = 1000;
constexpr float kPointerLift = 40;

// In seconds.
constexpr uint32_t kFirstWait = 8;
constexpr uint32_t kWaitGrowth = 3;
constexpr uint32_t kLongestWait = 20;

// Swaps the weapon's table id and keeps its level and quality, then has the hero's values moved to
// match. An unknown weapon leaves the detail as it was. The new weapon is built in a copy, because
// updateDetailInfoByWeapon still has to read the old one from the detail.
void drawWeapon(vmsg::CSPlayerDetailInfo& detail) {
  const auto* const own = the<CWeaponCfgMaster>().GetWeaponCfgByID(detail.weapon().cfgid());
  if (!own) return;
  vmsg::CSWeapon drawn = detail.weapon();
  drawn.set_cfgid(the<CWeaponCfgMaster>().getWeaponRandByStarAndStep(
      own->initstar(), own->initstep(), own->weaponid()));
  log("CArenaFightScene::the opponent rand weapon cfg id == %u", drawn.cfgid());
  updateDetailInfoByWeapon(detail, drawn);
}

}  // namespace

ArenaOpponent::ArenaOpponent(CBaseFightScene& scene) : m_scene(scene) {}
ArenaOpponent::~ArenaOpponent() = default;

bool ArenaOpponent::load(vmsg::CSPlayerDetailInfo detail, bool drawsWeapon) {
  // The draw comes first, as both the resource names and the record below depend on the weapon he
  // ends up with.
  if (drawsWeapon) drawWeapon(detail);
  std::string body;
  if (CMainHero::GetResourceNames(detail.weapon().cfgid(), detail.showid(), body) != 0) {
    log("[error]CArenaFightMapScene::initMonster, get hero res name fail! cfg id %u",
        detail.showid());
    return false;
  }
  m_record.setInfoByDetaiInfo(detail, ROLE_PARTY_ENEMY);

  FightResources& loader = m_scene.loader();
  loader.loadHeroResByShowID(m_record.ShowID, m_record.WeaponCfgID);
  loader.loadSkillRes(m_record.EvolutionSkillID);
  for (const char* const figure : {kRing, kPointer, kPraise}) loader.loadFigure("effect", figure);
  for (const auto& praise : the<CArenaKillNumCfgMaster>().rows())
    loader.loadSound(praise.killsound());
  return true;
}

bool ArenaOpponent::appear(Point place) {
  m_hero = m_scene.roster().addHero(m_record, place);
  if (!m_hero) return false;
  m_hero->skills().startCooling();
  m_hero->AddEventListener(CMainHero::HERO_KILLED_EVENT, {this, &ArenaOpponent::handleKilled});
  // Each of the player's hits fills his energy as well.
  m_hero->AddEventListener(
      CMainHero::HERO_EP_ADD_EVENT,
      {this, [this] { m_hero->setEP(m_hero->getEP() + ConstHelper(CONST_ENERGY_GAIN)); }});
  playForever(*m_hero, kRing, {}, kRingZ);
  playForever(*m_hero, kPointer, {0, m_hero->figure().GetBloodPosY() + kPointerLift}, kPointerZ);
  standReady();
  return true;
}

// Shared by the first appearance and each revival, so that he starts both in the same state: idle,
// turned to face -1, with his bar and shadow shown and the AI in control.
void ArenaOpponent::standReady() {
  m_hero->ForceIdle();
  m_hero->face(-1);
  m_hero->figure().showBar(true);
  m_hero->setShadowVisiable(true);
  m_hero->setIsControlledByAI(true);
}

void ArenaOpponent::handleKilled() {
  m_hero->setIsControlledByAI(false);
  m_hero->setVisible(false);
  // Takes him off the roster while he is dead; checkRevive enlists him again.
  m_scene.roster().delist(*m_hero);
  // Uses the number of earlier deaths, so the waits are 8, 11, 14 and 17 seconds, then 20 for the
  // fifth death and all later ones.
  const uint32_t wait = std::min(kFirstWait + m_deaths * kWaitGrowth, kLongestWait);
  m_revivalTime = m_scene.fightTime() + static_cast<float>(wait);
  ++m_deaths;
  // m_deaths already includes this death, so the first kill looks up the praise for 1. A kill
  // after the end of the fight earns nothing.
  if (!m_scene.isFightOver()) rewardKill();
}

// Praise appears only for kill numbers that have a row in the table, while the player's health and
// energy are filled on every kill he survives. The animation is counted from 0, so level 1 plays
// fly_0.
void ArenaOpponent::rewardKill() {
  if (const auto* const praise = the<CArenaKillNumCfgMaster>().GetCfgByKillNum(m_deaths)) {
    playOnce(m_scene.hud().layer(), kPraise, view().visibleMiddle(), kPraiseZ, {},
             "fly_" + std::to_string(praise->lev() - 1));
    playNamedSound(praise->killsound());
  }
  CMainHero& player = m_scene.getMainHero();
  if (player.checkIsDied()) return;  // they have killed each other
  player.setHP(player.getMaxHP());
  player.setEP(player.getMaxEP());
  m_scene.hud().showBars(player);
}

void ArenaOpponent::checkRevive(Point place) {
  if (!m_revivalTime || m_scene.fightTime() <= *m_revivalTime) return;
  // Cleared before he returns, so that the next frame does not revive him again and
  // secondsUntilRevival goes back to 0.
  m_revivalTime.reset();
  m_hero->setHP(m_hero->getMaxHP());
  m_hero->SetEnityPosition(place);
  m_hero->setVisible(true);
  standReady();
  m_scene.roster().enlist(*m_hero);
}

int ArenaOpponent::secondsUntilRevival() const {
  // Rounds up, so that a started second still counts: killed for the first time at 30.0 he returns
  // after 38.0, and at 35.4 this gives 3.
  return m_revivalTime ? static_cast<int>(std::ceil(*m_revivalTime - m_scene.fightTime())) : 0;
}

// Needs a hero, so appear must have succeeded before.
void ArenaOpponent::triumph() {
  m_hero->Resume();
  m_hero->setIsControlledByAI(false);
  m_hero->winAct(true);
}
