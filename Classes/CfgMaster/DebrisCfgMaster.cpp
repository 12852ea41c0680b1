/*
 * Groups fragment ids by the type of thing they compose and ranks each group by the stars of that
 * thing. The stars come from the weapon and equipment tables, so those must be filled before
 * SetCfg sorts here.
 */
#include "Classes/CfgMaster/DebrisCfgMaster.h"

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

namespace {

// Any other type, or a thing without a row, counts as 0 stars and so sorts behind those with
// stars.
uint32_t starOf(const vo::DebrisCfg& row) {
  if (row.composetype() == vmsg::THING_WEAPON) {
    const auto* const weapon = the<CWeaponCfgMaster>().GetWeaponCfgByID(row.composecfgid());
    return weapon ? weapon->initstar() : 0;
  }
  if (row.composetype() == vmsg::THING_EQUIPMENT) {
    const auto* const equipment = the<CEquipmentCfgMaster>().GetEquipCfgByID(row.composecfgid());
    return equipment ? equipment->initstar() : 0;
  }
  return 0;
}

}  // namespace

int CDebrisCfgMaster::SetCfg() {
  // The base takes the rows first, because the loop reads them and the sort looks the ids up
  // again.
  CCfgKeyMaster::SetCfg();
  for (const Row& row : rows()) {
    m_byType[static_cast<int>(row.composetype())].push_back(static_cast<int>(row.debrisid()));
  }
  // Equal stars keep the order of the table: ids 7, 8, 9 with 2, 4, 2 stars become 8, 7, 9.
  for (auto& [type, ids] : m_byType) std::stable_sort(ids.begin(), ids.end(), compareDebris);
  return 0;
}

void CDebrisCfgMaster::Clear() {
  CCfgKeyMaster::Clear();
  m_byType.clear();
}

const std::vector<int>* CDebrisCfgMaster::getCfgIDListByType(int composeType) const {
  const auto found = m_byType.find(composeType);
  return found == m_byType.end() ? nullptr : &found->second;
}

uint32_t CDebrisCfgMaster::getComposeThingStar(uint32_t id) const {
  const Row* const row = GetDebrisCfgByID(id);
  return row ? starOf(*row) : 0;
}

bool CDebrisCfgMaster::compareDebris(int a, int b) {
  const auto& fragments = the<CDebrisCfgMaster>();
  return fragments.getComposeThingStar(static_cast<uint32_t>(a)) >
         fragments.getComposeThingStar(static_cast<uint32_t>(b));
}

std::string CDebrisCfgMaster::getIconPath(uint32_t id) const {
  const Row* const row = GetDebrisCfgByID(id);
  if (!row) return {};
  if (row->composetype() == vmsg::THING_WEAPON) return "weaponicon/" + row->debrisicon() + ".png";
  if (row->composetype() == vmsg::THING_EQUIPMENT) return "item/" + row->debrisicon() + ".png";
  return {};
}
