/*
 * Keeps a fighter's skills in numbered places and tracks which place is being cast. Each cell
 * holds its own copy of the table row and the time of its last cast, where 0 stands for never.
 * GetAReadySkill() picks a place, beginCast() checks the cool-down and marks the place, and
 * endCast() clears the mark.
 */
#include "Classes/game/role/parts/FighterSkills.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "engine/base/Log.h"

namespace {

constexpr uint32_t kWidestAttackRange = 2000;
constexpr uint32_t kWidestDamageRange = 1000;
// Not 0, because beginCast() takes 0 as never cast and would skip the cool-down.
constexpr double kJustAfterTheStart = 0.1;

CQSkillCell cellOf(uint32_t skillID) {
  CQSkillCell cell;
  if (skillID == 0) return cell;
  const vo::SkillCfg* const row = the<CSkillCfgMaster>().GetSkillCfgByID(skillID);
  if (!row) {
    eng::log("unknown skill id %u", skillID);
    return cell;
  }
  cell.SkillID = skillID;
  cell.Cfg = *row;
  return cell;
}

// Smallest value of one column over the filled places, so that every skill reaches. Distances of
// 300 and 150 give 150. The limit caps the result and is returned when no place is filled.
float least(std::span<const CQSkillCell> cells, uint32_t (vo::SkillCfg::*column)() const,
            uint32_t limit) {
  for (const CQSkillCell& cell : cells) {
    if (cell.SkillID != 0) limit = std::min(limit, (cell.Cfg.*column)());
  }
  return static_cast<float>(limit);
}

}  // namespace

void FighterSkills::InitSkills(std::span<const uint32_t> skillIDs) {
  // The index would otherwise point into the old list.
  m_casting.reset();
  m_cells.clear();
  for (const uint32_t id : skillIDs) m_cells.push_back(cellOf(id));
}

void FighterSkills::replace(size_t index, uint32_t skillID) {
  if (index < m_cells.size()) m_cells[index] = cellOf(skillID);
}

void FighterSkills::startCooling() {
  for (CQSkillCell& cell : m_cells) cell.LastCastTime = kJustAfterTheStart;
}

CQSkillCell* FighterSkills::GetSkillByIdx(size_t index) {
  return index < m_cells.size() && m_cells[index].SkillID != 0 ? &m_cells[index] : nullptr;
}

std::optional<size_t> FighterSkills::indexOf(uint32_t skillID) const {
  const auto cell = std::ranges::find(m_cells, skillID, &CQSkillCell::SkillID);
  if (cell == m_cells.end()) return std::nullopt;
  return cell - m_cells.begin();
}

// The order of the places is the priority: the lowest ready index wins.
std::optional<size_t> FighterSkills::GetAReadySkill(double now) const {
  const auto cell =
      std::ranges::find_if(m_cells, [now](const CQSkillCell& each) { return each.isReady(now); });
  if (cell == m_cells.end()) return std::nullopt;
  return cell - m_cells.begin();
}

float FighterSkills::getAttakRange() const {
  return least(m_cells, &vo::SkillCfg::castdist, kWidestAttackRange);
}

float FighterSkills::getDamageRange() const {
  return least(m_cells, &vo::SkillCfg::damagezone, kWidestDamageRange);
}

// The index is not checked and must be within the list. A refusal leaves a running cast as it was.
// The cool-down counts from the start of the cast, and the hits of the previous cast are dropped.
bool FighterSkills::beginCast(size_t index, double now) {
  CQSkillCell& cell = m_cells[index];
  if (cell.LastCastTime != 0 && cell.readyTime() > now) return false;
  cell.hits.clear();
  cell.LastCastTime = now;
  m_casting = index;
  return true;
}

bool FighterSkills::endCast() { return std::exchange(m_casting, std::nullopt).has_value(); }
