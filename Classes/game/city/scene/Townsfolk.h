#pragma once
// The people of one area of the city, by their ids in NPCCfg, and what it means to come up to one.

#include <map>
#include <optional>

#include "engine/base/Object.h"
#include "engine/base/Types.h"

namespace eng {
class Node;
}
class NPCRole;

class Townsfolk {
public:
  // A hero who is at least so near stands with somebody.
  static constexpr float kReach = 40;

  // The figure that must be loaded for that person; empty for one whom the table lacks.
  static std::string figureFile(uint32_t npcID);

  Townsfolk();
  ~Townsfolk();

  // One whom the table lacks is left out.
  void addNPC(uint32_t npcID, eng::Node& ground, eng::Point position);
  std::optional<eng::Point> positionOf(uint32_t npcID) const;
  // Who is shown at that point of the ground.
  std::optional<uint32_t> tappedAt(eng::Point point) const;
  void updateNPCTaskState();

  // The hero has stopped there. With somebody whom the main task leads to, its story is told.
  void onArrivedNPC(eng::Point hero) const;

private:
  std::map<uint32_t, eng::Ref<NPCRole>> m_people;
};
