#pragma once
// The pieces of equipment, one row for each star and step that a piece can reach.

#include <string>

#include "Classes/CfgDescCpp/EquipmentCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class CEquipmentCfgMaster
    : public CCfgKeyMaster<&vo::EquipmentCfgSet::equipcfg1, &vo::EquipmentCfg::equipcfgid> {
public:
  const Row* GetEquipCfgByID(uint32_t id) const { return find(id, __func__, kNoSuchEquipment); }

  // The row of a piece at another star and step.
  const Row* GetEquipCfgByStarStep(uint32_t equip, uint32_t star, uint32_t step) const;

  // Without a row: white, and empty texts.
  uint32_t GetEquipColor(uint32_t id) const;
  std::string GetEquipName(uint32_t id) const;
  std::string GetIconPath(uint32_t id) const;

  // Equipment has no holes for gems, and every job may wear it: both are 0.
  int GetHoleCnt(uint32_t id) const;
  int CheckJob(uint32_t id, uint32_t job) const;

  static uint32_t MakeKey(uint32_t equip, uint32_t star, uint32_t step) {
    return equip << 8 | star << 4 | step;
  }

private:
  static constexpr char kNoSuchEquipment[] = "%s, can not find cfgid = %u equipment";

  int SetCfg() override;
  void Clear() override;

  CfgIndex<uint32_t> m_byStarAndStep;
};
