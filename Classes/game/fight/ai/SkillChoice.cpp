/*
 * Picks the skill that a fighter casts at a target a given gap away, or nothing. Great skills come
 * first and are judged by their reach; then the cells are tried in order, judged by their cast
 * condition. Readiness is taken from the fighter's own clock and the price from its EP. Nothing is
 * cast or paid here, so asking again changes nothing.
 */
#include "Classes/game/fight/ai/SkillChoice.h"

#include <cmath>

#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/game/role/CQStageEntity.h"

using namespace eng;
using com::cfg::vo::SkillCfg;

namespace {

bool isLevelWith(const SkillCfg& skill, Point gap) {
  return static_cast<float>(skill.damagezone()) >= gap.y;
}

bool reaches(const SkillCfg& skill, Point gap) {
  return static_cast<float>(skill.castdist()) >= gap.x && isLevelWith(skill, gap);
}

// An aura needs no condition and no target near. A condition type that is not listed keeps the
// skill from being cast.
bool meetsCondition(const CQStageEntity& fighter, const SkillCfg& skill, Point gap) {
  if (skill.triggertype() == SKILL_TRIGGER_AURA) return true;
  const double value = skill.castcondvalue();
  switch (skill.castcondtype()) {
    case SKILL_CAST_HP_BELOW:
      // The value is a share of the full HP in units of SYSTEM_RATIO_BASE; exactly at the limit is
      // not yet below it.
      return static_cast<double>(fighter.getHP()) <
             static_cast<double>(fighter.getMaxHP()) * value / double{SYSTEM_RATIO_BASE};
    case SKILL_CAST_TARGET_NEAR:
      return gap.x <= value && isLevelWith(skill, gap);
    case SKILL_CAST_TARGET_FAR:
      return gap.x >= value && isLevelWith(skill, gap);
    case SKILL_CAST_ALWAYS:
      return true;
    default:
      return false;
  }
}

}  // namespace

Point gapBetween(const CQStageEntity& a, const CQStageEntity& b) {
  const Point apart = a.GetFootPos() - b.GetFootPos();
  return {std::abs(apart.x), std::abs(apart.y)};
}

std::optional<uint32_t> CInstanceUtils::FindAtkSkill(const CQStageEntity& fighter, Point gap) {
  if (!fighter.IsAttackable() || !fighter.skills().GetAReadySkill(fighter.clock()))
    return std::nullopt;
  const std::span<const CQSkillCell> cells = fighter.skills().cells();
  const auto isReady = [&](const CQSkillCell& cell) { return cell.isReady(fighter.clock()); };
  const auto canPay = [&](const CQSkillCell& cell) { return fighter.getEP() >= cell.Cfg.epcost(); };

  // The other skills of these are cast on the server's word.
  if (fighter.mind.AIType == AI_MARCH_ON_BASE) {
    // Only the last cell counts for this type, so the order of the cells matters.
    const CQSkillCell& last = cells.back();
    if (isReady(last) && canPay(last) && reaches(last.Cfg, gap)) return last.SkillID;
    return std::nullopt;
  }
  for (const CQSkillCell& cell : cells) {
    if (!isGreatSkill(cell.SkillID) || !isReady(cell)) continue;
    // Gives up cheaper skills too, even if the target is beyond this one's reach: spending EP on
    // them would put the great skill off.
    if (!canPay(cell)) return std::nullopt;  // it saves up for this one
    if (reaches(cell.Cfg, gap)) return cell.SkillID;
  }
  // Great skills get a second chance here, by condition instead of reach: one with
  // SKILL_CAST_ALWAYS goes off at any distance.
  for (const CQSkillCell& cell : cells) {
    if (isReady(cell) && canPay(cell) && meetsCondition(fighter, cell.Cfg, gap))
      return cell.SkillID;
  }
  return std::nullopt;
}
