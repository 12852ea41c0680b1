/*
 * Puts the weapon array together from the guids that the role keeps for its cells. weaponArray
 * builds each cell with cellOf, finds its bonus by the weapon's table row, and sums the bonuses in
 * the reply.
 */
#include "server/roles/WeaponArray.h"

#include <algorithm>

#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/WeaponArrayEffCfgMaster.h"
#include "Classes/CfgMaster/WeaponArrayOpenCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/rules/Limits.h"
#include "server/roles/Belongings.h"

namespace server {
namespace {

vmsg::CSInbattleWeaponElmt cellOf(const Role& role, int index) {
  const uint64_t guid = elementOr(role.weapon_array(), index);
  const auto& rack = role.weapons().weapons();
  // The role keeps only guids, so a cell whose weapon is no longer in the rack turns out empty by
  // itself.
  const auto weapon = std::ranges::find(rack, guid, &vmsg::CSWeapon::weaponguid);
  const bool isFilled = weapon != rack.end();

  vmsg::CSInbattleWeaponElmt cell;
  *cell.mutable_weapon() = isFilled ? *weapon : noWeapon();
  // 0 is also the place of the rack's first weapon, so whether a cell is filled shows in its
  // weapon, not here.
  cell.set_bagidx(isFilled ? static_cast<int>(weapon - rack.begin()) : 0);
  cell.set_arrayidx(index);
  cell.set_state(isArrayCellOpen(role, index) ? vmsg::WEAPON_ARRAY_CELL_OPEN
                                              : vmsg::WEAPON_ARRAY_CELL_LOCKED);
  return cell;
}

// Null for no weapon.
const vo::WeaponArrayEffCfg* bonusOf(const vmsg::CSWeapon& weapon) {
  const auto* const row = the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon.cfgid());
  if (!row) return nullptr;
  for (const auto& bonus : the<CWeaponArrayEffCfgMaster>().rows()) {
    // The star and step a weapon starts with decide; its level and quality play no part.
    if (bonus.weaponstar() == row->initstar() && bonus.weaponstep() == row->initstep()) {
      return &bonus;
    }
  }
  return nullptr;
}

}  // namespace

bool isArrayCellOpen(const Role& role, int cell) {
  if (cell < 0 || cell >= rules::kWeaponArrayPlaces) return false;
  // The table's ids count from 1, the cells from 0.
  const auto* const row = the<CWeaponArrayOpenCfgMaster>().GetWeaponArrayOpenCfgByID(cell + 1);
  if (!row) return false;
  // Either level is enough: with 30 and VIP 3 in the row, a hero of level 10 with VIP 3 has the
  // cell. A viplvl of 0 means no way by VIP; without that check everybody would pass.
  return role.player().level() >= row->herolvl() ||
         (row->viplvl() > 0 && role.player().viplv() >= row->viplvl());
}

vmsg::CSWeaponInBattleRsp weaponArray(const Role& role) {
  vmsg::CSWeaponInBattleRsp array;
  *array.mutable_equippedweapon() = role.weapons().playerweapon();
  array.set_hpaddeff(0);
  array.set_atkaddeff(0);
  array.set_defaddeff(0);
  for (int index = 0; index < rules::kWeaponArrayPlaces; ++index) {
    const auto& cell = *array.add_inbattleweapons() = cellOf(role, index);
    const auto* const bonus = bonusOf(cell.weapon());
    if (!bonus) continue;
    // Bonuses add up and do not multiply: cells with 300 and 200 give 500.
    array.set_hpaddeff(array.hpaddeff() + bonus->hpadd());
    array.set_atkaddeff(array.atkaddeff() + bonus->atkadd());
    array.set_defaddeff(array.defaddeff() + bonus->defadd());
  }
  return array;
}

}  // namespace server
