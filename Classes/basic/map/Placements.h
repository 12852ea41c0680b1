#pragma once
// What a level map places on the ground. X counts from the map's left end, Y down from the top of
// the foreground (CBaseMapScene::placeOf turns both into a position). A TouchId other than 0 names
// the line that the hero must pass first.

#include <algorithm>
#include <limits>

#include "engine/base/Object.h"

// Where monsters come from. Each monster refers to its placement, which counts what is left.
struct CEnemyData : eng::Object {
  int X = 0;
  int Y = 0;
  int Id = 0;    // in MonsterCfg
  int Type = 0;  // how the monsters appear
  int Time = 0;  // seconds before the first one
  int Stage = 0;
  int Num = 0;    // still to come
  int Inter = 0;  // seconds between two
  int TouchId = 0;
  float LastBrushTime = 0;  // when the last one came; 0 before the first
  void cameAt(float time) { LastBrushTime = std::max(time, std::numeric_limits<float>::min()); }

  // Of the monsters that the endless mode makes up.
  int HasPackage = 0;
  int MonsterType = 0;
};

// A prop that can be shot to pieces, and what it leaves.
struct CItemObj {
  int X = 0;
  int Y = 0;
  int Id = 0;  // in SceneItemCfg
  int TouchId = 0;
  int Stage = 0;
  int DropId = 0;
  int DropType = 0;
  int DropParty = 0;
};

struct CFloorBuffObj {
  int X = 0;
  int Y = 0;
  int Id = 0;  // in FloorBuffCfg
  int TouchId = 0;
  int Party = 0;
  int Stage = 0;
};

struct CTrapObj {
  int X = 0;
  int Y = 0;
  int Id = 0;  // in TrapCfg
  int TouchId = 0;
  int Party = 0;
  int Stage = 0;
};

// The line at which a stage begins.
struct BeginData {
  int Id = 0;  // the stage
  int X = 0;
  int Condition = 0;
  int Type = 0;
  int Targetid = 0;
  int Num = 0;
  int Time = 0;
};
