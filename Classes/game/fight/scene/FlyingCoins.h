#pragma once
// The coins that jump out of a fallen monster and fly to the hero's portrait. They are only for the
// eye: what a fight pays is counted elsewhere.

#include <cstdint>
#include <deque>
#include <string>
#include <vector>

#include "engine/armature/Armature.h"

class CBaseFightScene;

class FlyingCoins {
public:
  explicit FlyingCoins(CBaseFightScene& scene) : m_scene(scene) {}

  // One coin, a few or a heap, by their number.
  void addCoinEff(const eng::Node& source, uint32_t count);
  void updateCoinPos(float seconds);
  // Those that are still on their way when nothing moves any more.
  void clear();

private:
  struct Coin {
    eng::Point onMap;  // where it jumps out
    std::string size;  // the ending of its movements' names
    eng::Ref<eng::Armature> figure = nullptr;
  };

  void release();
  // False when it has arrived.
  bool move(const Coin& coin, float seconds);

  CBaseFightScene& m_scene;
  std::deque<Coin> m_pending;
  std::vector<Coin> m_flying;
  float m_sinceRelease = 0;
};
