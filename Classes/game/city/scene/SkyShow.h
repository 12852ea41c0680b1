#pragma once
// What passes over an area now and then, far behind the houses: row 1 of SceneEffCfg. It may shake
// the ground, make a noise and let something fall beside the hero.

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Object.h"

class BaseOSDScene;

class SkyShow : public eng::Object {
public:
  explicit SkyShow(BaseOSDScene& scene) : m_scene(scene) {}

  // Takes the area's effect, 0 for none. Loads its sounds and answers the figures that it needs.
  std::vector<std::string> loadEffRes(uint32_t effectID);
  // The area is entered: the first one comes a while later.
  void start();
  // Every frame.
  void updateSceneEff();

private:
  void play();
  void dropBesideHero(uint32_t effectID) const;

  BaseOSDScene& m_scene;
  bool m_isOn = false;
  int64_t m_lastRoll = 0;
};
