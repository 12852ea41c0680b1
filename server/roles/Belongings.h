#pragma once
// The bag and the weapon rack, and the things in them that are not just counted: each weapon and
// each piece of equipment has a GUID and a level of its own. To hand things out, see Awards.h.

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "server/Role.pb.h"

namespace server {

// A new one, at level 1 and with a GUID of its own. The ids are rows of WeaponCfg and EquipmentCfg.
vmsg::CSWeapon newWeapon(Role& role, uint32_t id);
vmsg::CSEquipInfo newEquipment(Role& role, uint32_t id);

// What stands where a message needs one and there is none: all zero.
vmsg::CSWeapon noWeapon();
vmsg::CSEquipInfo noEquipment();

int freeCells(const Role& role);
int freeWeaponPlaces(const Role& role);

// They take the lowest free cell of the bag, or refuse with BAG_FULL.
vmsg::CSBagCellInfo& addCell(Role& role, vmsg::THING_TYPE kind);
void putInBag(Role& role, const vmsg::CSEquipInfo& piece);

// By the cell's own index. An empty one is FAILED.
vmsg::CSBagCellInfo& bagCell(Role& role, int index);
// Frees it, and answers what was in it.
vmsg::CSBagCellInfo takeCell(Role& role, int index);

}  // namespace server
