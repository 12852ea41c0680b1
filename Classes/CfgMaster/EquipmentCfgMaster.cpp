/*
 * Keeps a second index beside the one by id, from piece, star and step packed into one number, so
 * that a piece's row at another star is found directly. SetCfg builds it once the base has the
 * rows.
 */
#include "Classes/CfgMaster/EquipmentCfgMaster.h"

int CEquipmentCfgMaster::SetCfg() {
  CCfgKeyMaster::SetCfg();
  const auto repeated = m_byStarAndStep.build(rows().size(), [this](int i) {
    // Piece 5 at star 2 and step 3 gives 5 * 256 + 2 * 16 + 3 = 1315. Star and step must stay
    // below 16, or they run into the bits of the next field.
    return MakeKey(rows()[i].equipid(), rows()[i].initstar(), rows()[i].initstep());
  });
  if (!repeated) return 0;
  cfgError(kRepeatedKey, "SetCfg", rows()[*repeated].equipcfgid());
  return -1;
}

void CEquipmentCfgMaster::Clear() {
  CCfgKeyMaster::Clear();
  m_byStarAndStep.clear();
}

const vo::EquipmentCfg* CEquipmentCfgMaster::GetEquipCfgByStarStep(uint32_t equip, uint32_t star,
                                                                   uint32_t step) const {
  if (const auto position = m_byStarAndStep.find(MakeKey(equip, star, step))) {
    return &rows()[*position];
  }
  cfgError("%s, can not find equipid %u star %u step %u item", __func__, equip, star, step);
  return nullptr;
}

uint32_t CEquipmentCfgMaster::GetEquipColor(uint32_t id) const {
  const Row* const row = find(id, __func__, kNoSuchEquipment);
  return row ? row->color() : 1;
}

std::string CEquipmentCfgMaster::GetEquipName(uint32_t id) const {
  const Row* const row = find(id, __func__, kNoSuchEquipment);
  return row ? row->equipname() : std::string();
}

std::string CEquipmentCfgMaster::GetIconPath(uint32_t id) const {
  const Row* const row = find(id, __func__, kNoSuchEquipment);
  return row ? "item/" + row->icon() + ".png" : std::string();
}

int CEquipmentCfgMaster::GetHoleCnt(uint32_t id) const {
  // The lookup only serves to log an unknown id; the result is 0 either way.
  find(id, __func__, kNoSuchEquipment);
  return 0;
}

int CEquipmentCfgMaster::CheckJob(uint32_t id, uint32_t) const {
  if (!GetEquipCfgByID(id)) cfgWarning("%s, get equipment cfg %u fail", __func__, id);
  return 0;
}
