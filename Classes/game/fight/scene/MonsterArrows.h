#pragma once
// The arrows at the screen's edges, one for each enemy beyond them, at its height.

#include <vector>

#include "engine/ui/Controls.h"

class CBaseFightScene;

class MonsterArrows {
public:
  explicit MonsterArrows(CBaseFightScene& scene) : m_scene(scene) {}

  void updateMonsterArrow();
  void clearAllArrows() { keepOnly(0); }

private:
  // The side is -1 for the left edge, 1 for the right one.
  void point(size_t index, float side, float y);
  void keepOnly(size_t count);

  CBaseFightScene& m_scene;
  std::vector<eng::Ref<eng::ui::Image>> m_arrows;
};
