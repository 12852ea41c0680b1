#pragma once
// A level map as the scenes use it: its sizes in points, and all that stands on it, in the order of
// the file. A map is fought in stages, counted from 1 at its left end.
//
//   std::optional<LevelMap> map = LevelMap::read("stage_1_01");

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Classes/basic/map/Placements.h"
#include "engine/base/Types.h"

class CMapBin;

struct LevelMap {
  // Nothing when the file is missing or broken, or when its sizes make no map.
  static std::optional<LevelMap> read(const std::string& name);
  static std::optional<LevelMap> of(const CMapBin& bin);

  // One and a half screens.
  int stageWidth() const { return ScreenW * 3 / 2; }
  int stageAt(int x) const { return static_cast<int>(x / (ScreenW * 1.5)) + 1; }

  int MapW = 0;
  int MapH = 0;
  int ScreenW = 0;
  int GridW = 0;
  int GridH = 0;

  std::vector<eng::Ref<CEnemyData>> MonsterData;
  std::vector<CItemObj> ItemData;
  std::vector<CFloorBuffObj> FloorBuffData;
  std::vector<CTrapObj> TrapData;
  std::map<int, BeginData> beginLines;  // by stage
  std::map<int, int> touchPoints;       // the x of each TouchId
  std::map<int, eng::Point> npcPoints;  // by id in NPCCfg; y counts down, as in placements
};
