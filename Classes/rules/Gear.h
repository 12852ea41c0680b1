#pragma once
// A weapon or a piece of equipment, in the one shape in which both grow (see Growth.h), and what
// worn equipment gives.

#include <cstdint>

#include "Classes/ProtoDescCpp/CSEquipItemMsg.pb.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

namespace rules {

struct Gear {
  uint32_t kind = vmsg::THING_WEAPON;  // or THING_EQUIPMENT
  uint64_t guid = 0;                   // 0 for one that nobody owns
  uint32_t cfgID = 0;                  // its row, which tells its star and step
  uint32_t level = 1;
  uint32_t quality = 1;
  uint64_t exp = 0;       // inside its level
  uint64_t totalExp = 0;  // all that it was ever fed
};

Gear gearOf(const vmsg::CSWeapon& weapon);
Gear gearOf(const vmsg::CSEquipInfo& piece);
// Writes back what growing changes.
void store(const Gear& gear, vmsg::CSWeapon& weapon);
void store(const Gear& gear, vmsg::CSEquipInfo& piece);

// What a piece of equipment adds to its attribute; 0 when a table lacks its row or its quality.
uint32_t equipValue(uint32_t cfgID, uint32_t level, uint32_t quality);

}  // namespace rules
