#pragma once
// The base of every fight: a map, a hero whom the player steers, and the parts that a fight is made
// of. The scene is the list of these parts and the order in which they move. A mode derives from it
// and brings the rules: who comes, what a kill is worth, when it is won or lost. It starts the
// fight with startFight() and ends it with handleGameOver(). docs/fight.md shows how.

#include <memory>
#include <optional>

#include "Classes/CfgDescCpp/MonsterCfg.pb.h"
#include "Classes/basic/map/CBaseMapScene.h"
#include "Classes/game/fight/scene/FightResources.h"
#include "Classes/game/fight/scene/FightTally.h"
#include "Classes/game/fight/scene/Loadout.h"

class Arrivals;
class Battleground;
class CEnemy;
class CMainHero;
class CQStageEntity;
class FightHud;
class FightRest;
class FlyingCoins;
class HeroControl;
class HeroWeapons;
class MonsterArrows;
class Roster;
class Supplies;
class TheOne;

class CBaseFightScene : public CBaseMapScene {
public:
  // The running scene when it is a fight; else null.
  static CBaseFightScene* running();

  CBaseFightScene();
  ~CBaseFightScene() override;
  bool init() override;

  // --- The parts. The HUD is there from initMapUI() on, the hero from initMainHero().
  CMainHero& getMainHero() const;
  Roster& roster() const { return *m_roster; }
  Arrivals& arrivals() const { return *m_arrivals; }
  Battleground& field() const { return *m_field; }
  HeroControl& control() const { return *m_control; }
  HeroWeapons& weapons() const { return *m_weapons; }
  Supplies& supplies() const { return *m_supplies; }
  TheOne& theOne() const { return *m_theOne; }
  FightHud& hud() const { return *m_hud; }
  FlyingCoins& coins() const { return *m_coins; }
  FightResources& loader() { return m_loader; }
  FightTally& tally() { return m_tally; }
  // A run keeps it for all of its scenes.
  virtual Loadout& loadout() { return m_loadout; }

  // --- The course of the fight
  // Seconds for which it has run.
  float fightTime() const { return m_fightTime; }
  // While something lies over it; see FightRest.
  bool isFightPaused() const;
  // Others fight in it too: then it never rests.
  virtual bool isShared() const { return false; }
  // The fight is decided: the frame's steps end, while the figures play to their end.
  void setFightOver() { m_isFightOver = true; }
  // Decided as well, and nothing more flies or arrives; the player has let go of his hero.
  void stopFight();
  bool isFightOver() const { return m_isFightOver; }
  void update(float seconds) override;

  // --- What the parts ask the mode
  // Where fighters may walk: the view bounds.
  virtual eng::Rect getStageRect() const { return getViewBounds(); }
  // What a placement brings: its row of MonsterCfg. Without a row it brings nothing.
  virtual std::optional<com::cfg::vo::MonsterCfg> monsterRow(const CEnemyData& placement) const;
  // A monster of that row, at the placement's place and not yet on the map. May be null.
  virtual eng::Ref<CEnemy> initOneMonster(CEnemyData& placement);
  // Whether an arrow points at it while it is off the screen: at every living enemy monster.
  virtual bool checkArrowCondition(const CQStageEntity& fighter) const;

  // --- What the parts tell the mode
  // Shows a boss's hit points.
  virtual void handleEnemyHurtEvent(CEnemy& monster);
  virtual void handleEnemyHarmValueEvent(CEnemy& /*monster*/, uint64_t /*damage*/) {}
  // It begins to fall: counts the kill.
  virtual void handleEnemyDieMovementEvent(CEnemy& monster) { handleHeroKillValueChange(monster); }
  // It has fallen: takes it off the map.
  virtual void handleEnemyDieCompleteEvent(CEnemy& monster);
  // Offers a revival.
  virtual void handleHeroKilledEvent();
  // The player has declined a revival or a refill: the fight is lost.
  virtual void doHeroDieFail();
  // Opens the pause panel, from which the player may give up.
  virtual void handlePauseClick();
  // A coin has reached the hero's portrait.
  virtual void handleCoinEndEvent() {}

  // Before the scene is built, files are only listed for its loading screen.
  void addResToList(const std::string& armatureFile) override;
  void onLeave() override;

protected:
  // --- Loading: the hero with all his weapons, and all that the map places
  void loadHeroRes() override;
  void loadMonsterRes() override;
  void loadItemRes() override;
  void loadFloorBuffRes() override;
  void loadTrapRes() override;

  // --- Building, in this order
  // A mode that hears or changes what the player does makes a control of its own.
  virtual eng::Ref<HeroControl> makeControl();
  void buildMap() override;
  // In initMap(): the fight keeps to so many points of the ground, from its left end.
  void playOnFirst(int width);
  virtual void initMapUI();
  // False when he cannot be made: then the fight is not entered.
  virtual bool initMainHero();
  // Whoever and whatever else stands on the map from the start.
  virtual void initMonster() {}

  // --- Running
  // Nothing happens before a mode calls this. The frame's steps begin once the hero has appeared.
  void startFight();
  // The same after "3, 2, 1".
  void countDownToFight();
  virtual void startUpdate();
  virtual void brushMonsterLogic(float /*seconds*/) {}
  virtual void updateInstnaceByAI();
  // Judges, once per frame.
  virtual void handlePassLogic() {}
  // Counts a kill, praises the player, and takes a fallen boss's bar away.
  virtual void handleHeroKillValueChange(CEnemy& monster);
  // The pickup and the coins of its row.
  void dropLoot(const CEnemy& monster);

  // --- Ending
  virtual void handleGiveUpLogic();
  // Lost, unless it is decided already.
  void handleFailLogic();
  // Stops the fight for good. A mode calls this first, and then reports.
  virtual void handleGameOver();

  bool m_isKillEffectOn = true;

private:
  void handleHeroEmergeCompleteEvent();

  FightResources m_loader{*this};
  FightTally m_tally;
  Loadout m_loadout;
  std::unique_ptr<Roster> m_roster;
  std::unique_ptr<Arrivals> m_arrivals;
  std::unique_ptr<Battleground> m_field;
  eng::Ref<HeroControl> m_control;
  std::unique_ptr<HeroWeapons> m_weapons;
  std::unique_ptr<Supplies> m_supplies;
  std::unique_ptr<TheOne> m_theOne;
  std::unique_ptr<FightHud> m_hud;
  std::unique_ptr<FlyingCoins> m_coins;
  std::unique_ptr<MonsterArrows> m_arrows;

  eng::Ref<FightRest> m_rest;
  float m_fightTime = 0;
  bool m_waitsForHero = false;
  bool m_isFightOver = false;
};
