#pragma once
// One area of the city, a row of OSDCfg: where the player lands after the login and after every
// fight. The hero walks by pad or tap among the people and the other players, steps on the portal
// to the war map, and leaves at either end for the neighbouring area. The rest of the game reaches
// it through CityControl.

#include "Classes/basic/map/BaseOSDScene.h"
#include "Classes/basic/map/HudLayer.h"
#include "Classes/game/city/WalkNews.h"
#include "Classes/game/city/scene/SkyShow.h"
#include "Classes/game/city/scene/Townsfolk.h"

class BattlePortal;
class GameLayer;

class CityScene : public BaseOSDScene, public HudLayerDelegate {
public:
  ~CityScene() override;
  bool init() override;

  // --- The hero walks by himself. Nothing happens for what this area does not have.
  void moveToNPC(uint32_t npcID);
  void moveToBattlePortal();
  // Toward the end behind which that area lies.
  void moveToScene(uint32_t sceneID);

  // Tells the server that the hero is here, and asks anew who else is.
  void joinOthers();
  Townsfolk& getTownsfolk() { return m_townsfolk; }

  void addRoleQueue(const vmsg::CSPlayerPosInScene& player) override;
  void didChangeDirectionTo(HudLayer& pad, eng::Point direction) override;
  void isHoldingDirection(HudLayer& pad, eng::Point direction) override;
  void simpleDPadTouchEnded(HudLayer& pad) override;

  void onEntered() override;
  void update(float seconds) override;
  void onLeave() override;

private:
  void setMapRes() override;
  void loadItemRes() override;
  float shownHeight() const override { return 700; }
  void buildMap() override;

  void addOwnHero();
  void gameLayerHitEventHandler(GameLayer& layer, eng::Point point);
  void onHeroArrived();
  void walkTo(eng::Point place);
  void resumeWalk(const CMainHero& hero);
  void checkArrivedEdge(const CMainHero& hero);
  void enterArea(uint32_t sceneID);

  Townsfolk m_townsfolk;
  SkyShow m_skyShow{*this};
  BattlePortal* m_portal = nullptr;  // a child of the foreground
  WalkNews m_walkNews;
  std::optional<eng::Point> m_goal;  // of his walk, until he is there
};
