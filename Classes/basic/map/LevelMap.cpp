/*
 * Turns a parsed map message into a LevelMap. read() fetches the message from a file, and of()
 * checks the sizes, copies them and then fills in placements and marks. The sizes have to come
 * first, because the stage of a placement is worked out from ScreenW.
 */
#include "Classes/basic/map/LevelMap.h"

#include <algorithm>

#include "Classes/ProtoDescCpp/MapBin.pb.h"
#include "Classes/basic/map/MapBinReader.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr uint32_t kLargestNumber = 1'000'000;  // of any length, count or time

// The cap keeps later sums within an int: three times the largest ScreenW is only 3,000,000.
int number(uint32_t value) { return static_cast<int>(std::min(value, kLargestNumber)); }
// Ids are not capped, since that would make different ones equal; one beyond the range of int
// turns negative.
int id(uint32_t value) { return static_cast<int>(value); }

// A monster's stage is taken from its record, unlike that of the other placements, which follows
// from x.
Ref<CEnemyData> placementOf(const CMapMonster& monster) {
  const Ref<CEnemyData> data = make<CEnemyData>();
  data->X = number(monster.x());
  data->Y = number(monster.y());
  data->Id = id(monster.id());
  data->Type = id(monster.type());
  data->Time = number(monster.time());
  data->Stage = id(monster.stage());
  data->Num = number(monster.num());
  data->Inter = number(monster.inter());
  data->TouchId = id(monster.touchid());
  return data;
}

// What props, floor buffs and traps have in common.
template <class Placement, class Record>
Placement placementOf(const Record& record, const LevelMap& map) {
  // With ScreenW 1000 a stage is 1500 wide, so x 1499 lies in stage 1 and x 1500 in stage 2.
  return {.X = number(record.x()),
          .Y = number(record.y()),
          .Id = id(record.id()),
          .TouchId = id(record.touchid()),
          .Stage = map.stageAt(number(record.x()))};
}

void readPlacements(const CMapBin& bin, LevelMap& map) {
  for (const CMapMonster& monster : bin.monsterlist())
    map.MonsterData.push_back(placementOf(monster));
  for (const CPropItem& prop : bin.proplist()) {
    // The reference holds only until the next item is added, so the remaining fields are filled in
    // at once.
    CItemObj& item = map.ItemData.emplace_back(placementOf<CItemObj>(prop, map));
    item.DropId = id(prop.dropid());
    item.DropType = id(prop.droptype());
    item.DropParty = id(prop.dropparty());
  }
  for (const CFloorBuff& buff : bin.bufflist())
    map.FloorBuffData.emplace_back(placementOf<CFloorBuffObj>(buff, map)).Party = id(buff.party());
  for (const CTrap& trap : bin.traplist())
    map.TrapData.emplace_back(placementOf<CTrapObj>(trap, map)).Party = id(trap.party());
}

// Of repeated begin lines the first holds, of repeated touch lines and people the last.
void readMarks(const CMapBin& bin, LevelMap& map) {
  for (const CMapBegin& line : bin.beginlist()) {
    // The values go in by position and all are int, so a changed field order in BeginData would
    // mix them up without an error.
    const BeginData begin{id(line.id()),      number(line.x()),    id(line.condition()),
                          id(line.type()),    id(line.targetid()), number(line.num()),
                          number(line.time())};
    if (!map.beginLines.emplace(begin.Id, begin).second)
      log("there have stage's begin line repeated, the stage is %d", begin.Id);
  }
  for (const CMapTouch& touch : bin.touchlist()) {
    if (!map.touchPoints.insert_or_assign(id(touch.id()), number(touch.x())).second)
      log("there have id repeated, the id is %d", id(touch.id()));
  }
  for (const CMapNPC& npc : bin.npclist()) {
    const Point point{static_cast<float>(number(npc.x())), static_cast<float>(number(npc.y()))};
    if (!map.npcPoints.insert_or_assign(id(npc.id()), point).second)
      log("there have ncp id repeated, the id is %d", id(npc.id()));
  }
}

}  // namespace

std::optional<LevelMap> LevelMap::read(const std::string& name) {
  CMapBin bin;
  // The name comes without folder and ending: "stage_1_01" becomes "map/mapres/stage_1_01.bin".
  if (MapBinReader::Init(bin, ("map/mapres/" + name + ".bin").c_str()) != 0) return std::nullopt;
  return of(bin);
}

std::optional<LevelMap> LevelMap::of(const CMapBin& bin) {
  for (const uint32_t size : {bin.mapw(), bin.maph(), bin.sceenw(), bin.gridw(), bin.gridh()}) {
    // A size that is too large is refused and not capped, as the map would otherwise differ from
    // its file. A ScreenW of 0 would make stageAt() divide by zero.
    if (size == 0 || size > kLargestNumber) return std::nullopt;
  }
  LevelMap map;
  map.MapW = number(bin.mapw());
  map.MapH = number(bin.maph());
  map.ScreenW = number(bin.sceenw());
  map.GridW = number(bin.gridw());
  map.GridH = number(bin.gridh());
  readPlacements(bin, map);
  readMarks(bin, map);
  return map;
}
