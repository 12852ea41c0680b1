// compile_map TABLES MAP.txt MAP.bin: writes a level map from its text. TABLES is the folder of the
// encoded tables, which tell whether the things on the map exist.
#include <fstream>
#include <iostream>
#include <map>
#include <set>
#include <sstream>

#include "Classes/CfgDescCpp/FloorBuffCfg.pb.h"
#include "Classes/CfgDescCpp/MonsterCfg.pb.h"
#include "Classes/CfgDescCpp/NPCCfg.pb.h"
#include "Classes/CfgDescCpp/NihilityMonsterShowCfg.pb.h"
#include "Classes/CfgDescCpp/SceneItemCfg.pb.h"
#include "Classes/CfgDescCpp/TrapCfg.pb.h"
#include "content/maps/compiler/MapText.h"
#include "content/tool/WholeFile.h"

namespace {

using namespace com::cfg::vo;

std::string readFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw std::runtime_error(path + ": cannot be read");
  return (std::ostringstream() << file.rdbuf()).str();
}

using Ids = std::set<uint32_t>;

template <class Set, class Row>
Ids readIds(const std::string& path,
            const google::protobuf::RepeatedPtrField<Row>& (Set::*rows)() const,
            uint32_t (Row::*key)() const) {
  Set set;
  if (!set.ParseFromString(readFile(path))) throw std::runtime_error(path + ": is damaged");
  Ids ids;
  for (const Row& row : (set.*rows)()) ids.insert((row.*key)());
  return ids;
}

std::map<std::string, Ids, std::less<>> readKnownIds(const std::string& tables) {
  std::map<std::string, Ids, std::less<>> known = {
      {"monster", readIds(tables + "/MonsterCfg.cfg", &MonsterCfgSet::monstercfg, &MonsterCfg::id)},
      {"prop", readIds(tables + "/SceneItemCfg.cfg", &SceneItemCfgSet::sceneitemcfg,
                       &SceneItemCfg::itemid)},
      {"buff",
       readIds(tables + "/FloorBuffCfg.cfg", &FloorBuffCfgSet::floorbuffcfg, &FloorBuffCfg::id)},
      {"trap", readIds(tables + "/TrapCfg.cfg", &TrapCfgSet::trapcfg, &TrapCfg::id)},
      {"npc", readIds(tables + "/NPCCfg.cfg", &NPCCfgSet::npccfg, &NPCCfg::npcid)},
  };
  // The tower, the arena and the world boss take their monsters from a table of their own; the
  // numbers of the two do not overlap.
  known["monster"].merge(readIds(tables + "/NihilityMonsterShowCfg.cfg",
                                 &NihilityMonsterShowCfgSet::nihilitymonstershowcfg,
                                 &NihilityMonsterShowCfg::cfgid));
  known["npc"].insert(0);  // the battle portal of a city
  return known;
}

void compile(const std::string& tables, const std::string& map, const std::string& out) {
  const auto known = readKnownIds(tables);
  const auto isKnown = [&](std::string_view kind, uint32_t id) {
    return known.find(kind)->second.contains(id);
  };
  writeWhole(out, readMap(readFile(map), isKnown).SerializeAsString());
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "usage: compile_map TABLES MAP.txt MAP.bin\n";
    return 2;
  }
  try {
    compile(arguments[1], arguments[2], arguments[3]);
  } catch (const MapError& error) {
    std::cerr << arguments[2] << ":" << error.line << ":" << error.column << ": " << error.what()
              << "\n";
    return 1;
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
