#pragma once
// How the rest of the game reaches the city: which modules the main task has opened, the city's
// screen and panels, and the hero who walks there.

#include <memory>
#include <vector>

#include "Classes/basic/tool/OnDemand.h"

class CityProxy;
class CityScene;
class CityScreenView;
class GetAwardPanel;
class LevelUpPanel;
class SubEntryPanel;

class CityControl {
public:
  CityControl();
  ~CityControl();

  // --- Made on the first use
  CityProxy& getProxy();
  CityScreenView& getCityScreenView();
  CityScreenView* peekCityScreenView() const;
  SubEntryPanel& getSubEntryPanel();
  LevelUpPanel& getLevelUpPanel();
  GetAwardPanel& getGetAwardPanel();

  // --- Modules open when their main task is committed
  bool isModuleOpen(unsigned moduleID) const;
  // Lets the modules of a task that was just committed show themselves; false when it has none.
  bool checkModuleOpen(unsigned taskID);
  // Those of them that are still to fly in.
  std::vector<unsigned>& getOpenModules() { return m_openModules; }
  // The entry that opens when the player is back from a lost fight.
  void setDelayedEntryID(unsigned entryID) { m_delayedEntryID = entryID; }

  // --- The player's data have changed. Nothing while there is no screen.
  void updateExp();
  void updateFightPower();
  void updateCoin();
  void updateGold();
  void updateManual();
  void updateTask();
  void updateEntry();
  // From a fight or the outskirts, into the area that the player has left.
  void returnToCity();
  // Queues what follows the last fight, and lets the pop-ups come.
  void popAfterFight();

  // --- The running city (CityControlScene.cpp). Nothing happens in other scenes.
  CityScene* getCityScene() const;
  bool isInCity() const;
  // Whether a panel, a wait, a story or a new module lies over it.
  bool isCovered() const;
  // Whether the main task has come far enough for that area.
  bool isSceneOpen(unsigned sceneID) const;
  bool isHeroMoving() const;
  void moveToBattlePortal();
  // Also into the neighbouring area, which then resumes the walk.
  void moveToNPC(unsigned npcID);
  void resumeWalkToNPC();
  // Whom the hero has last reached; 0 for nobody yet.
  unsigned getArriveNPCID() const { return m_arriveNPCID; }
  void setArriveNPCID(unsigned npcID) { m_arriveNPCID = npcID; }
  void updateNPCTaskState();
  void updateWeaponAvatar();
  void showLvUpEffect();
  void showVIPLevel();
  // After a lost link or a start that was refused: the others have seen him go, and he has heard of
  // none of them since.
  void joinOthersAgain();

private:
  std::unique_ptr<CityProxy> m_proxy;
  OnDemand<CityScreenView> m_screen;
  OnDemand<SubEntryPanel> m_subEntryPanel;
  OnDemand<LevelUpPanel> m_levelUpPanel;
  OnDemand<GetAwardPanel> m_getAwardPanel;
  std::vector<unsigned> m_openModules;
  unsigned m_delayedEntryID = 0;
  unsigned m_taskNPCID = 0;  // whom the hero seeks in the next area
  unsigned m_arriveNPCID = 0;
};
