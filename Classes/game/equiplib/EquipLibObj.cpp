#include "Classes/game/equiplib/EquipLibObj.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EquipRefitCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/UserObj.h"

using rules::Gear;

namespace {

constexpr int kAmuletNoun = 18;  // the other parts follow

// 0 without a row.
uint32_t partOf(uint32_t cfgID) {
  const auto* const row = the<CEquipmentCfgMaster>().GetEquipCfgByID(cfgID);
  return row ? row->part() : 0;
}

}  // namespace

std::vector<EquipLibOneInfo> EquipLibObj::getAllEquips() const {
  const UserInfo& user = the<UserObj>().info;
  std::vector<EquipLibOneInfo> all;
  for (const vmsg::CSEquipInfo& piece : user.equips)
    all.push_back({.equip = piece, .isWorn = true});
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

EquipLibOneInfo EquipLibObj::getEquipInfo(uint64_t guid) const {
  for (const EquipLibOneInfo& info : getAllEquips()) {
    if (info.equip.equipguid() == guid) return info;
  }
  return {};
}

// Those of its part that lie in the bag, the least valuable first.
std::vector<Gear> EquipLibObj::edibleFor(const Gear& eater) const {
  const uint32_t part = partOf(eater.cfgID);
  std::vector<Gear> edible;
  for (const vmsg::CSBagCellInfo& cell : the<BagControl>().getBagInfo().celllst()) {
    if (!holdsEquipment(cell)) continue;
    const Gear piece = rules::gearOf(cell.equipinfo());
    if (part != 0 && piece.guid != eater.guid && partOf(piece.cfgID) == part)
      edible.push_back(piece);
  }
  std::ranges::stable_sort(edible, {}, [](const Gear& piece) {
    return std::pair(the<CEquipmentCfgMaster>().GetEquipColor(piece.cfgID), piece.level);
  });
  return edible;
}

uint32_t EquipLibObj::getEquipMaxLvUpLv(uint32_t cfgID) const {
  return rules::levelCap({.kind = vmsg::THING_EQUIPMENT, .cfgID = cfgID});
}

bool EquipLibObj::canRefit(const Gear& piece) const {
  const auto* const refit =
      the<CEquipRefitCfgMaster>().GetCfg(partOf(piece.cfgID), piece.quality + 1);
  return refit && hasItems(refit->elmtlist()) && !the<UserObj>().checkCoin(refit->costcoin());
}

std::string EquipLibObj::getEquipPosStr(uint32_t part) {
  if (part < vmsg::EQUIP_POS_AMULET || part > vmsg::EQUIP_POS_SHOES) return "";
  return NounStr(kAmuletNoun + static_cast<int>(part) - vmsg::EQUIP_POS_AMULET);
}
