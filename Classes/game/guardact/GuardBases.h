#pragma once
// The bases at the left end of the lanes. Each appears when the server first says that it stands,
// and blows up when it has fallen.

#include <array>

#include "Classes/basic/tool/Watched.h"
#include "Classes/rules/Defence.h"
#include "engine/armature/Armature.h"

class CBaseFightScene;

class GuardBases {
public:
  static constexpr char kFigure[] = "ma00142";

  explicit GuardBases(CBaseFightScene& scene) : m_scene(scene) {}

  // Other lanes and states than the known ones change nothing.
  void setState(uint32_t lane, uint32_t state);

private:
  void addBossByIdx(uint32_t lane);
  void bossArmBoom(uint32_t lane);

  CBaseFightScene& m_scene;
  std::array<Watched<eng::Armature>, rules::kDefenceLanes> m_bases;
};
