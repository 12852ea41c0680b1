// Reads the text of a level map into the message that the client loads.
//
// A map is a legend and one drawing for each stage, bottom row nearest to the player. A sign stands
// for one cell of the path-finding grid, 40 x 40; docs/content.md lists the words.
//
//     name = Dusty Road
//     g = monster 101 times 2 every 3
//     c = prop 1 drops-buff 1
//
//     |        >                                       |
//     |                     g           c              |
#pragma once

#include <functional>
#include <stdexcept>
#include <string_view>

#include "Classes/ProtoDescCpp/MapBin.pb.h"

// What is wrong and where; lines and columns count from 1.
class MapError : public std::runtime_error {
public:
  MapError(int atLine, int atColumn, const std::string& what)
      : std::runtime_error(what), line(atLine), column(atColumn) {}

  int line;
  int column;
};

// Whether the table of this kind ("monster", "prop", "buff", "trap" or "npc") has the id.
using KnownId = std::function<bool(std::string_view kind, uint32_t id)>;

// Throws MapError.
CMapBin readMap(std::string_view text, const KnownId& known);
