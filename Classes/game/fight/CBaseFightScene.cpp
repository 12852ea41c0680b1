/*
 * Runs a fight as a fixed order of steps over its parts. The load methods first collect the files
 * for the hero, the monsters and what the map places; buildMap() then makes the HUD, the hero and
 * the rest. startFight() leads to scheduled calls of update() once the hero has appeared, and a
 * frame moves the parts and then lets the mode judge. m_isFightOver is the switch they share: a
 * hit or a verdict can set it in mid-frame, so update() tests it again after such steps. Giving up
 * and a declined revival both pass through handleFailLogic() to handleGameOver(), which ends the
 * updates.
 */
#include "Classes/game/fight/CBaseFightScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/hud/CPauseLayer.h"
#include "Classes/game/fight/hud/CPausePanel.h"
#include "Classes/game/fight/scene/Arrivals.h"
#include "Classes/game/fight/scene/Battleground.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/FightRest.h"
#include "Classes/game/fight/scene/FlyingCoins.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/fight/scene/MonsterArrows.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/fight/scene/Supplies.h"
#include "Classes/game/fight/scene/TheOne.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "engine/app/Notifications.h"

using namespace eng;

namespace {
constexpr int kCountdownZ = 10;
}

CBaseFightScene* CBaseFightScene::running() {
  return dynamic_cast<CBaseFightScene*>(BaseScene::running());
}

// The parts receive a scene that is still being constructed. Their constructors may keep the
// reference but must not call its virtual methods, since a mode's overrides are not in force yet.
CBaseFightScene::CBaseFightScene()
    : m_roster(std::make_unique<Roster>(*this)),
      m_arrivals(std::make_unique<Arrivals>(*this)),
      m_field(std::make_unique<Battleground>(*this)),
      m_weapons(std::make_unique<HeroWeapons>(*this)),
      m_supplies(std::make_unique<Supplies>(*this)),
      m_theOne(std::make_unique<TheOne>(*this)),
      m_coins(std::make_unique<FlyingCoins>(*this)),
      m_arrows(std::make_unique<MonsterArrows>(*this)) {}

// Defined here because the header only forward-declares the parts, and unique_ptr needs their full
// types to delete them.
CBaseFightScene::~CBaseFightScene() = default;

bool CBaseFightScene::init() {
  if (!CBaseMapScene::init()) return false;
  for (int layer = LAYER_ID_GAME; layer <= LAYER_ID_TOP; ++layer)
    addLayer(static_cast<ELayerID>(layer));
  // makeControl() is virtual, so it is called here and not in the constructor, where a mode's own
  // control would not be made.
  m_control = makeControl();
  m_rest = make<FightRest>(*this);
  add(m_rest);
  return true;
}

Ref<HeroControl> CBaseFightScene::makeControl() { return make<HeroControl>(*this); }

// Dereferences the roster's hero without a check, so it may be called only after initMainHero()
// has succeeded.
CMainHero& CBaseFightScene::getMainHero() const { return *m_roster->getMainHero(); }

// --- Loading

void CBaseFightScene::addResToList(const std::string& armatureFile) {
  // The foreground tells the two phases apart: once it exists, the base class handles the file;
  // before that, the file is only listed.
  if (getSceneForeground()) return CBaseMapScene::addResToList(armatureFile);
  listResource(armatureFile);
}

void CBaseFightScene::loadHeroRes() {
  const UserInfo hero = loadout().hero();
  m_loader.loadCommonRes();
  m_loader.loadHeroResByShowID(hero.showID, hero.weaponCfgID);
  for (const CWeaponArrInfo& slot : hero.weaponArr) {
    // A slot whose guid is 0 holds no weapon. The weapon in hand was already requested above by
    // weaponCfgID.
    if (slot.weapon.weaponguid() != 0)
      m_loader.loadHeroResByShowID(hero.showID, slot.weapon.cfgid());
  }
  m_loader.loadSkillRes(hero.evolutionSkillID);
}

void CBaseFightScene::loadMonsterRes() {
  for (const CEnemyData* const placement : getMap().MonsterData) {
    if (const auto row = monsterRow(*placement)) m_loader.loadMonsterResByCfg(*row);
    // A dropped monster also needs the figure of the car, whether or not its own row was found.
    if (placement->Type == MONSTER_APPEAR_DROPPED) m_loader.loadFigure("monster", Arrivals::kCar);
  }
}

void CBaseFightScene::loadItemRes() {
  for (const CItemObj& item : getMap().ItemData) m_loader.loadItemResByID(item.Id, item.DropId);
}

void CBaseFightScene::loadFloorBuffRes() {
  for (const CFloorBuffObj& buff : getMap().FloorBuffData) m_loader.loadFloorBuffByID(buff.Id);
}

void CBaseFightScene::loadTrapRes() {
  for (const CTrapObj& trap : getMap().TrapData) m_loader.loadTrapResByID(trap.Id);
}

// --- Building

void CBaseFightScene::buildMap() {
  // The HUD must exist before the hero, because initMainHero() hands him to m_hud.
  initMapUI();
  if (!initMainHero()) return failLoading();
  initMonster();
  setViewpointCenter(getMainHero().position());
}

void CBaseFightScene::playOnFirst(int width) {
  // The bounds never exceed the map: on a map 3000 wide, a width of 960 gives 960 and a width of
  // 4000 gives 3000. getStageRect() returns these bounds by default, so they limit the fighters as
  // well as the view.
  setViewBounds({0, 0, static_cast<float>(std::min(width, getMap().MapW)), getWalkHeight()});
}

void CBaseFightScene::initMapUI() {
  m_hud = std::make_unique<FightHud>(*this);
  the<CLevelControl>().getPausePanel().buildUI();
  Supplies::buildPanels();
  notifications().observe(CPausePanel::GIVEUP_FIGHT_EVENT,
                          {this, &CBaseFightScene::handleGiveUpLogic});
}

bool CBaseFightScene::initMainHero() {
  // The roster makes the hero first; the control, TheOne and the HUD are then attached to him. On
  // failure nothing is attached, and buildMap() gives up the loading.
  if (!m_roster->initMainHero()) return false;
  CMainHero& hero = getMainHero();
  m_control->steer(hero);
  m_theOne->watch(hero);
  m_hud->watch(hero);
  hero.AddEventListener(CMainHero::HERO_LOSE_VALUE_EVENT, {this, [this] {
                                                             if (!isFightOver())
                                                               m_hud->signs().flashHurt();
                                                           }});
  hero.AddEventListener(CMainHero::HERO_EMERGE_COMPLETE_EVENT,
                        {this, &CBaseFightScene::handleHeroEmergeCompleteEvent});
  hero.AddEventListener(CMainHero::HERO_KILLED_EVENT,
                        {this, &CBaseFightScene::handleHeroKilledEvent});
  return true;
}

// --- Running

void CBaseFightScene::startFight() {
  // A hero who has already appeared starts the updates at once. Otherwise m_waitsForHero leaves
  // that to handleHeroEmergeCompleteEvent(), and the attack buttons stay hidden until
  // startUpdate().
  if (getMainHero().getMyState() != ActionState::EMERGING) return startUpdate();
  m_waitsForHero = true;
  m_hud->setAttackOpBtnVisible(false);
}

void CBaseFightScene::countDownToFight() {
  const Ref<CPauseLayer> countdown = make<CPauseLayer>();
  countdown->AddEventListener(CPauseLayer::RESUME_GAME, {this, &CBaseFightScene::startFight});
  hud().layer().add(countdown, kCountdownZ);
  countdown->startCountdown();
}

void CBaseFightScene::handleHeroEmergeCompleteEvent() {
  // Clears the flag as it reads it, so a repeated event cannot start the fight twice. If the hero
  // finishes appearing before startFight(), nothing happens here.
  if (std::exchange(m_waitsForHero, false)) startUpdate();
}

void CBaseFightScene::startUpdate() {
  m_hud->setAttackOpBtnVisible(true);
  scheduleUpdate();
}

void CBaseFightScene::update(float seconds) {
  // Coins come before the test, so they keep flying in a fight that setFightOver() has decided
  // while updates still run.
  m_coins->updateCoinPos(seconds);
  if (m_isFightOver) return;

  m_fightTime += seconds;
  brushMonsterLogic(seconds);
  m_arrivals->update(seconds);
  m_roster->updateMainHeroPosition();
  m_field->update(seconds);
  if (m_isFightOver) return;  // by a hit of this frame

  updateInstnaceByAI();
  handlePassLogic();
  // handlePassLogic() may have ended the fight through handleGameOver(). The steps below would
  // then move things that were just stopped.
  if (m_isFightOver) return;

  m_theOne->checkTheOneState();
  m_control->updateBtnState();
  m_field->updateDashesAndEffects(seconds);
  m_weapons->updateMainHeroBulletTime(seconds);
  // The view follows the hero only after he has moved. The arrows come last, because what lies off
  // the screen depends on the view.
  setViewpointCenter(getMainHero().position());
  m_arrows->updateMonsterArrow();
}

void CBaseFightScene::updateInstnaceByAI() {
  m_field->think();
  m_roster->keepSteeredOnTheGround();
}

bool CBaseFightScene::isFightPaused() const { return m_rest->isOn(); }

void CBaseFightScene::handlePauseClick() {
  the<CLevelControl>().getPausePanel().open();
  m_rest->look();  // the time by which it looks stands still from now on
}

// --- Monsters

std::optional<vo::MonsterCfg> CBaseFightScene::monsterRow(const CEnemyData& placement) const {
  const auto* const row = the<CMonsterCfgMaster>().GetMonsterCfgByID(placement.Id);
  // Returns a copy of the row, so changing the result leaves the table untouched.
  return row ? std::optional(*row) : std::nullopt;
}

Ref<CEnemy> CBaseFightScene::initOneMonster(CEnemyData& placement) {
  const auto row = monsterRow(placement);
  if (!row) return nullptr;
  const Ref<CEnemy> monster = CEnemy::create(*row, &placement);
  monster->SetEnityPosition(placeOf(placement.X, placement.Y));
  monster->skills().startCooling();
  return monster;
}

bool CBaseFightScene::checkArrowCondition(const CQStageEntity& fighter) const {
  return Roster::isEnemyMonster(fighter) && !fighter.checkIsDied();
}

void CBaseFightScene::handleEnemyHurtEvent(CEnemy& monster) {
  if (monster.isBoss()) m_hud->showBoss(monster);
}

void CBaseFightScene::handleHeroKillValueChange(CEnemy& monster) {
  // Counted first, because the effect below is given the new m_tally.kills.
  m_tally.countKill(m_fightTime);
  if (m_isKillEffectOn) m_hud->signs().playKillEff(m_tally.kills);
  if (monster.isBoss()) m_hud->hideBoss();
}

void CBaseFightScene::dropLoot(const CEnemy& monster) {
  // A monster without a placement, or whose placement has no row, drops nothing. A floorbuffid of
  // 0 means no pickup, but the coins still come.
  const auto row = monster.getMonsterObj() ? monsterRow(*monster.getMonsterObj()) : std::nullopt;
  if (!row) return;
  if (row->floorbuffid() != 0)
    m_field->floorBuffs.addFloorBuff(row->floorbuffid(), monster.getRoleParty(),
                                     monster.position());
  m_coins->addCoinEff(monster, row->dropcoin());
}

void CBaseFightScene::handleEnemyDieCompleteEvent(CEnemy& monster) { m_roster->remove(monster); }

// --- Ending

void CBaseFightScene::handleHeroKilledEvent() { m_supplies->doHeroDieEvent(); }

void CBaseFightScene::doHeroDieFail() {
  // Tested before the flag is written: a late call must not change whether the finished fight
  // counts as given up. CFightControl reads that flag to choose between the fail panel and the
  // city.
  if (m_isFightOver) return;
  the<CFightObj>().setIsForceQuit(false);
  handleFailLogic();
}

void CBaseFightScene::handleGiveUpLogic() {
  if (m_isFightOver) return;
  the<CFightObj>().setIsForceQuit(true);
  handleFailLogic();
}

void CBaseFightScene::handleFailLogic() {
  // Tests again because a mode can call this directly, without the two methods above.
  if (!m_isFightOver) handleGameOver();
}

void CBaseFightScene::stopFight() {
  // Set first, so that whatever the calls below reach already sees a decided fight. Updates stay
  // scheduled here, unlike in handleGameOver(), and then move only the coins.
  setFightOver();
  m_rest->look();
  m_theOne->unSetMainHeroAsTheOne();
  m_control->letGo();
  m_field->clearFlight();
  m_arrivals->clear();
  m_arrows->clearAllArrows();
}

void CBaseFightScene::handleGameOver() {
  CToolUtils::setTimeScale(1);
  // This may run inside update(), through handlePassLogic(). Unscheduling stops later frames; the
  // flag set by stopFight() cuts the present one short.
  unscheduleUpdate();
  m_coins->clear();
  stopFight();
  m_hud->setAtkBtnEnable(false);
  m_roster->pauseAllMonsters();
}

void CBaseFightScene::onLeave() {
  CToolUtils::setTimeScale(1);  // a victory may still be shown in slow motion
  CBaseMapScene::onLeave();
}
