/*
 * Builds weapons and pieces of equipment from their ids and keeps the cells of the bag. A new
 * thing begins as the all-zero record and then gets a GUID, its id, level 1 and the white quality.
 * The GUID comes from a counter in the role, so making a thing changes the role even before the
 * thing is put anywhere. A cell's index is a field of the cell and not its position in the list,
 * so access goes through a search.
 */
#include "server/roles/Belongings.h"

#include <algorithm>

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "server/Refusal.h"

namespace server {
namespace {

// Counts up before it reads, so 0 is left to mean that there is no thing.
uint64_t newGuid(Role& role) {
  role.set_last_thing(role.last_thing() + 1);
  return role.last_thing();
}

// The iterator points into the role's own list: use it before cells are added or erased.
auto findCell(Role& role, int index) {
  auto& cells = *role.mutable_bag()->mutable_celllst();
  const auto cell = std::ranges::find(cells, index, &vmsg::CSBagCellInfo::index);
  require(cell != cells.end());
  return cell;
}

}  // namespace

vmsg::CSWeapon newWeapon(Role& role, uint32_t id) {
  known(the<CWeaponCfgMaster>().GetWeaponCfgByID(id));
  vmsg::CSWeapon weapon = noWeapon();
  weapon.set_weaponguid(newGuid(role));
  weapon.set_cfgid(id);
  weapon.set_level(1);
  weapon.set_quality(vmsg::WEAPON_COLOR_WHITE);
  return weapon;
}

vmsg::CSEquipInfo newEquipment(Role& role, uint32_t id) {
  known(the<CEquipmentCfgMaster>().GetEquipCfgByID(id));
  vmsg::CSEquipInfo piece = noEquipment();
  piece.set_equipguid(newGuid(role));
  piece.set_equipid(id);
  piece.set_level(1);
  piece.set_quality(vmsg::EQUIP_GRADE_WHITE);
  return piece;
}

vmsg::CSWeapon noWeapon() {
  vmsg::CSWeapon none;
  none.set_weaponguid(0);
  none.set_cfgid(0);
  none.set_level(0);
  none.set_exp(0);
  none.set_totalexp(0);
  none.set_quality(0);
  none.set_state(vmsg::WEAPON_STATE_IDLE);
  return none;
}

vmsg::CSEquipInfo noEquipment() {
  vmsg::CSEquipInfo none;
  none.set_equipid(0);
  none.set_equipguid(0);
  none.set_level(0);
  none.set_quality(0);
  none.set_exp(0);
  none.set_totalexp(0);
  return none;
}

// A bag that holds more than its capacity has 0 free cells, not a negative number.
int freeCells(const Role& role) {
  return std::max(static_cast<int>(role.bag().capacity()) - role.bag().celllst_size(), 0);
}

int freeWeaponPlaces(const Role& role) {
  return std::max(static_cast<int>(role.weapons().capacity()) - role.weapons().weapons_size(), 0);
}

vmsg::CSBagCellInfo& addCell(Role& role, vmsg::THING_TYPE kind) {
  require(freeCells(role) > 0, Reason::BAG_FULL);
  // With 0, 1 and 3 in use, the new cell gets 2.
  int index = 0;
  while (std::ranges::count(role.bag().celllst(), index, &vmsg::CSBagCellInfo::index)) ++index;
  vmsg::CSBagCellInfo& cell = *role.mutable_bag()->add_celllst();
  cell.set_index(index);
  cell.set_type(kind);
  return cell;
}

void putInBag(Role& role, const vmsg::CSEquipInfo& piece) {
  *addCell(role, vmsg::THING_EQUIPMENT).mutable_equipinfo() = piece;
}

vmsg::CSBagCellInfo& bagCell(Role& role, int index) { return *findCell(role, index); }

vmsg::CSBagCellInfo takeCell(Role& role, int index) {
  const auto cell = findCell(role, index);
  // Copied first, since erase destroys the cell. The others keep their indices.
  vmsg::CSBagCellInfo taken = *cell;
  role.mutable_bag()->mutable_celllst()->erase(cell);
  return taken;
}

}  // namespace server
