#pragma once
// The base of every scene with a map to walk on: the city and all fights. It reads the level map,
// loads what the scene needs a few files a frame, builds the scenery, plays the music and moves the
// view. Whoever walks or lies on the map is a child of getSceneForeground().
//
// A derived scene names its files in the load...Res() steps and fills the map in buildMap().

#include <set>
#include <string>
#include <vector>

#include "Classes/basic/map/BlockGrid.h"
#include "Classes/basic/map/LevelMap.h"
#include "Classes/basic/map/Scenery.h"
#include "Classes/basic/scene/BaseScene.h"

class CBaseMapScene : public BaseScene {
public:
  void loadRes() override;
  bool loadNextRes() override;
  void build() override;

  // --- The map
  LevelMap& getMap() { return m_map; }
  const LevelMap& getMap() const { return m_map; }
  BlockGrid& getGrid() { return m_grid; }
  const BlockGrid& getGrid() const { return m_grid; }
  // The ground reaches from y 0 to this.
  float getWalkHeight() const { return m_res.walkHeight; }
  // Null before the scene is built.
  CBgTextureNode* getSceneForeground() const { return m_scenery.foreground(); }
  CBgTextureNode* getSceneBackground() const { return m_scenery.background(); }
  // The position in the foreground of a placement's X and Y.
  eng::Point placeOf(float x, float y) const;

  // Hands the fighter a way around all blocks; without one it stays where it is.
  template <class Fighter>
  void moveEntity(Fighter& fighter, eng::Point target) const {
    std::vector<eng::Point> way = findWay(fighter.position(), target);
    if (!way.empty()) fighter.WalkByPath(std::move(way));
  }

  // --- The view
  // The part of the ground that is in play, all of it at first: the view stays inside.
  const eng::Rect& getViewBounds() const { return m_viewBounds; }
  void setViewBounds(const eng::Rect& bounds) { m_viewBounds = bounds; }
  // The ground that the screen shows now.
  eng::Rect getShownGround() const;
  // Brings the point as near to the screen's middle as the bounds allow.
  virtual void setViewpointCenter(eng::Point point);
  // Moves the other layers along when the foreground has come to lie at x.
  void updateBgViewCenter(float x);

protected:
  // --- Loading, in this order
  // Fills m_res, from the scene's row of MapCfg.
  virtual void setMapRes();
  // Reads the level map that m_res names, in place of the former one, with an empty grid. When
  // that fails it answers false and nothing changes.
  bool analyseMapInfo();
  // These name their files with listResource().
  virtual void loadMapBgRes();
  virtual void loadHeroRes() {}
  virtual void loadMonsterRes() {}
  virtual void loadItemRes() {}
  virtual void loadFloorBuffRes() {}
  virtual void loadTrapRes() {}

  // --- Building, once all is loaded
  // Starts the music, builds the scenery in layer 0 and sets the view bounds to the whole ground.
  virtual void initMap();
  virtual void buildMap() {}
  // How many points of the map the screen shows from bottom to top.
  virtual float shownHeight() const;

  // For a view that reaches beyond the ground that is in play.
  void centreViewWithin(const eng::Rect& bounds, eng::Point point);

  MapRes m_res;

private:
  void loadMapRes();
  void onLoaderCallback();
  void initSound() const;
  std::vector<eng::Point> findWay(eng::Point from, eng::Point to) const;

  LevelMap m_map;
  BlockGrid m_grid;
  Scenery m_scenery;
  eng::Rect m_viewBounds;
  std::set<std::string> m_pendingRes;
  size_t m_resTotal = 0;
};
