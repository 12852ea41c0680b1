#pragma once
// The player's equipment, wherever it is: worn, spare, or in the bag. It keeps none of it, but
// reads the player's data and the bag.

#include "Classes/CfgDescCpp/EquipmentCfg.pb.h"
#include "Classes/game/gear/GearStock.h"

struct EquipLibOneInfo {
  vmsg::CSEquipInfo equip;
  bool isWorn = false;
  int bagIdx = -1;
};

class EquipLibObj : public GearStock {
public:
  EquipLibObj() : GearStock(vmsg::THING_EQUIPMENT) {}

  // What is worn, the spare piece, then the bag's.
  std::vector<EquipLibOneInfo> getAllEquips() const;
  std::vector<rules::Gear> owned() const override;
  // An empty record when the player has no such piece.
  EquipLibOneInfo getEquipInfo(uint64_t guid) const;
  uint32_t getEquipMaxLvUpLv(uint32_t cfgID) const;

  // An empty row for a piece that the table does not know.
  static const com::cfg::vo::EquipmentCfg& rowOf(uint32_t cfgID);
  // "Attack", "Defence" and so on.
  static std::string attributeOf(uint32_t cfgID);
  // "Amulet", "Armour" and so on; empty for other numbers.
  static std::string getEquipPosStr(uint32_t part);

private:
  std::vector<rules::Gear> edibleFor(const rules::Gear& eater) const override;
};
