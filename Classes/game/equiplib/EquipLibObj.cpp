/*
 * Answers questions about the player's equipment by reading the worn list, the spare piece and the
 * bag anew, so the results follow a server update with nothing to keep in step. Facts about a kind
 * of piece come from the table through rowOf, which never returns null.
 */
#include "Classes/game/equiplib/EquipLibObj.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"

using rules::Gear;

namespace {

constexpr int kAmuletNoun = 18;  // the other parts follow

}  // namespace

std::vector<EquipLibOneInfo> EquipLibObj::getAllEquips() const {
  const UserInfo& user = the<UserObj>().info;
  std::vector<EquipLibOneInfo> all;
  for (const vmsg::CSEquipInfo& piece : user.equips)
    all.push_back({.equip = piece, .isWorn = true});
  // A guid of 0 means that there is no spare piece. One that exists counts as not worn and has no
  // bag index.
  if (user.spareEquip.equipguid() != 0) all.push_back({.equip = user.spareEquip});
  for (const vmsg::CSBagCellInfo& cell : the<BagControl>().getBagInfo().celllst()) {
    if (holdsEquipment(cell)) all.push_back({.equip = cell.equipinfo(), .bagIdx = cell.index()});
  }
  return all;
}

std::vector<Gear> EquipLibObj::owned() const {
  std::vector<Gear> all;
  for (const EquipLibOneInfo& info : getAllEquips()) all.push_back(rules::gearOf(info.equip));
  return all;
}

// Gathers and copies the whole equipment for one search, so keep the result rather than ask again
// in a loop.
EquipLibOneInfo EquipLibObj::getEquipInfo(uint64_t guid) const {
  for (const EquipLibOneInfo& info : getAllEquips()) {
    if (info.equip.equipguid() == guid) return info;
  }
  return {};
}

// Those of its part that lie in the bag, the least valuable first.
std::vector<Gear> EquipLibObj::edibleFor(const Gear& eater) const {
  const uint32_t part = rowOf(eater.cfgID).part();
  std::vector<Gear> edible;
  for (const vmsg::CSBagCellInfo& cell : the<BagControl>().getBagInfo().celllst()) {
    if (!holdsEquipment(cell)) continue;
    const Gear piece = rules::gearOf(cell.equipinfo());
    // An eater unknown to the table has part 0 and may eat nothing; without that test it would
    // match other unknown pieces. The guid keeps it from eating itself.
    if (part != 0 && piece.guid != eater.guid && rowOf(piece.cfgID).part() == part)
      edible.push_back(piece);
  }
  // Colour weighs more than level: colour 2 at level 9 comes before colour 3 at level 1.
  std::ranges::stable_sort(edible, {}, [](const Gear& piece) {
    return std::pair(the<CEquipmentCfgMaster>().GetEquipColor(piece.cfgID), piece.level);
  });
  return edible;
}

uint32_t EquipLibObj::getEquipMaxLvUpLv(uint32_t cfgID) const {
  if (!rowOf(cfgID).has_equipcfgid())
    eng::log("[warn]EquipLibObj::getEquipMaxLvUpLv,fail to get equip cfg,cfgid=%u", cfgID);
  // Just the kind and the ID are set, so the cap is that of the table's piece and not of one the
  // player has raised.
  return rules::levelCap({.kind = vmsg::THING_EQUIPMENT, .cfgID = cfgID});
}

const vo::EquipmentCfg& EquipLibObj::rowOf(uint32_t cfgID) {
  const vo::EquipmentCfg* const row = the<CEquipmentCfgMaster>().GetEquipCfgByID(cfgID);
  // The default instance outlives the call, so a reference to it can be returned.
  return row ? *row : vo::EquipmentCfg::default_instance();
}

std::string EquipLibObj::attributeOf(uint32_t cfgID) {
  return AttrTypeStr(static_cast<int>(rowOf(cfgID).attr().attrid()));
}

std::string EquipLibObj::getEquipPosStr(uint32_t part) {
  if (part < vmsg::EQUIP_POS_AMULET || part > vmsg::EQUIP_POS_SHOES) return "";
  // The amulet gives 18 and the next part 19, so these nouns must stand in the order of the part
  // numbers.
  return NounStr(kAmuletNoun + static_cast<int>(part) - vmsg::EQUIP_POS_AMULET);
}
