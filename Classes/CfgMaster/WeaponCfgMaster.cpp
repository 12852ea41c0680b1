/*
 * Answers questions about weapons from their rows and works out their attack figures. SetCfg adds
 * a second index, from weapon, star and step to a row's position, to what the base class sets up,
 * and Clear empties both. Most getters start from GetWeaponCfgByID and fall back to 0 or an empty
 * string. The attack figures combine a row's base value and growth per level with the colour's
 * factor from CWeaponRefitAdditionCfgMaster; the full attack also takes in shooting speed and the
 * array's bonus.
 */
#include "Classes/CfgMaster/WeaponCfgMaster.h"

#include <algorithm>
#include <limits>

#include "Classes/CfgMaster/WeaponArrayBonus.h"
#include "Classes/CfgMaster/WeaponRefitAdditionCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/rules/Shooting.h"
#include "engine/base/Log.h"

namespace {

uint32_t starAndStepKey(const vo::WeaponCfg& row) {
  return CWeaponCfgMaster::MakeKey(row.weaponid(), row.initstar(), row.initstep());
}

// Figures from tables may lie far outside of what an int holds.
int truncated(double value) {
  using Limits = std::numeric_limits<int>;
  // The clamp comes first because converting a double that an int can't hold is undefined. The
  // cast then drops the fraction: 12.9 gives 12.
  return static_cast<int>(std::clamp<double>(value, Limits::min(), Limits::max()));
}

int scaled(uint32_t value, uint32_t factor) {
  // The product is made in double, as it may not fit 32 bits: 500000 with a factor of 12000 is
  // 6000000000 before the division and 600000 after it.
  return truncated(static_cast<double>(value) * factor / double{SYSTEM_RATIO_BASE});
}

// The factor of a colour in ten-thousandths; nothing, after a line, when the row or the colour is
// missing.
std::optional<uint32_t> factorOf(const vo::WeaponCfg* row, uint32_t id, uint32_t level,
                                 uint32_t quality) {
  const auto* const addition = the<CWeaponRefitAdditionCfgMaster>().GetCfg(quality);
  if (row && addition) return addition->multi();
  eng::log("[warn]CWeaponCfgMaster::GetWeaponAtkAttrAdd,fail to get %s, cfg id %u,lv %u, color %u",
           row ? "WeaponRefitAdditionCfg" : "cfg", id, level, quality);
  return {};
}

}  // namespace

int CWeaponCfgMaster::SetCfg() {
  // The base class goes first, since the index below is built from rows().
  CCfgKeyMaster::SetCfg();
  const auto repeated =
      m_byStarAndStep.build(rows().size(), [this](int i) { return starAndStepKey(rows()[i]); });
  if (!repeated) return 0;
  const Row& row = rows()[*repeated];
  cfgError("%s, uKey = %u is dup cfg id ! idx %u, %u, %u", "SetCfg", starAndStepKey(row),
           row.weaponid(), row.initstar(), row.initstep());
  return -1;
}

void CWeaponCfgMaster::Clear() {
  CCfgKeyMaster::Clear();
  // The index holds positions in rows(), so it must not outlive them.
  m_byStarAndStep.clear();
}

uint32_t CWeaponCfgMaster::getWeaponLv(uint32_t id) const {
  const Row* const row = GetWeaponCfgByID(id);
  return row ? row->weaponlv() : 0;
}

std::string CWeaponCfgMaster::getName(uint32_t id) const {
  const Row* const row = GetWeaponCfgByID(id);
  return row ? row->weaponname() : std::string();
}

std::string CWeaponCfgMaster::getIcon(uint32_t id) const {
  const Row* const row = GetWeaponCfgByID(id);
  return row ? row->weaponicon() : std::string();
}

std::string CWeaponCfgMaster::getWeaponDesc(uint32_t id) const {
  const Row* const row = GetWeaponCfgByID(id);
  return row ? row->weapondesc() : std::string();
}

int CWeaponCfgMaster::GetWeaponCfgByStarAndStep(uint32_t weapon, uint32_t star, uint32_t step,
                                                Row& found) const {
  // The key has to be packed just as in starAndStepKey, or nothing is found.
  const auto position = m_byStarAndStep.find(MakeKey(weapon, star, step));
  if (!position) {
    cfgWarning("%s, cant find weapon cfg,weaponID %d,star %d, step %d", __func__, weapon, star,
               step);
    return -1;
  }
  // The caller gets a copy of the row. On failure found stays as it was.
  found = rows()[*position];
  return 0;
}

std::vector<uint32_t> CWeaponCfgMaster::getWeaponsByType(uint32_t type) const {
  const std::vector<uint32_t> ids = idsWhere(&Row::weapontype, type, &Row::cfgid);
  if (ids.empty()) cfgError("%s, can not find type = %u weapon", __func__, type);
  return ids;
}

uint32_t CWeaponCfgMaster::getWeaponRandByStarAndStep(uint32_t star, uint32_t step,
                                                      uint32_t lowestWeapon) const {
  const Row* const row = anyRow([&](const Row& weapon) {
    return weapon.initstar() == star && weapon.initstep() == step &&
           weapon.weaponid() >= lowestWeapon;
  });
  // This is the cfgid of the row, not the weaponid that lowestWeapon is compared with; 0 means
  // that no weapon fits.
  return row ? row->cfgid() : 0;
}

std::string CWeaponCfgMaster::getAtkAttrTypeDesc(uint32_t type) const {
  constexpr int kFirstText = 208;
  // Types 0 to 5 have the texts 208 to 213 in that order, so type 3 reads text 211.
  return type <= 5 ? TextStr(kFirstText + static_cast<int>(type)) : "";
}

std::string CWeaponCfgMaster::getWeaponColorDesc(uint32_t quality) const {
  constexpr int kWeaponNoun = 2025;
  const bool hasColor = quality >= 1 && quality <= 5;
  // Qualities 1 to 5 have the nouns 2026 to 2030, right after the word that follows the colour.
  // Any other quality leaves that word alone.
  const std::string color = hasColor ? NounStr(kWeaponNoun + static_cast<int>(quality)) : "";
  return color + NounStr(kWeaponNoun);
}

int CWeaponCfgMaster::GetWeaponAtkAttrAdd(uint32_t id, uint32_t level, uint32_t quality) const {
  const Row* const row = GetWeaponCfgByID(id);
  const auto factor = factorOf(row, id, level, quality);
  // A factor exists only when the row does, so the row needs no check of its own below.
  if (!factor) return 0;
  // Levels count from 1, where only the base value applies. Base 50 with 5 a level makes 60 at
  // level 3, and a factor of 12000 turns that into 72.
  const uint32_t value = (level - 1) * row->atkattrvaladd() + row->atkattrval();
  return scaled(value, *factor);
}

int CWeaponCfgMaster::GetWeaponAtkAdd(uint32_t id, uint32_t quality, uint32_t level) const {
  return GetWeaponAtkAdd(id, quality, level, the<WeaponArrayBonus>().attack);
}

int CWeaponCfgMaster::GetWeaponAtkAdd(uint32_t id, uint32_t quality, uint32_t level,
                                      uint32_t arrayBonus) const {
  const Row* const row = GetWeaponCfgByID(id);
  const auto factor = factorOf(row, id, level, quality);
  if (!factor) return 0;
  const uint32_t perLevel = (level - 1) * row->atkadd() + row->atk();
  // The fraction is dropped here, again after the division by kOneShotASecond and once more at the
  // end, so merging the steps would change the result.
  const int perShot = scaled(perLevel, *factor);
  const uint32_t shots = static_cast<uint32_t>(perShot) * row->shotspeed();
  const int attack = static_cast<int>(static_cast<float>(shots) / rules::kOneShotASecond);
  // The bonus comes on top of the whole: an attack of 200 with a bonus of 2500 becomes 250.
  return truncated(attack * (arrayBonus / double{SYSTEM_RATIO_BASE} + 1.0));
}
