/*
 * Brings the rows of three tables into one form and judges a fight by them. StageRules::of() picks
 * the table by the type of fight, and rulesOf() copies the row's values. starsFor() rates a win by
 * its time, while IsAchieveHideAward() holds one hidden award against how the hero came out.
 */
#include "Classes/game/fight/StageRules.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/FightGuideMapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/rules/Stages.h"

namespace {

using rules::kMostStars;

// Serves the normal and the elite table, whose rows have accessors of the same names. A lesson's
// row goes to the overload below.
template <class Row>
std::optional<StageRules> rulesOf(const Row* row) {
  if (!row) return std::nullopt;
  return StageRules{.stageCount = row->stagenum(),
                    .bossID = row->bossid(),
                    .timeLimit = row->limittime(),
                    .winType = row->wintype(),
                    .winValue = row->winvalue1(),
                    .starTimes = {row->starcondition().begin(), row->starcondition().end()}};
}

// A lesson has neither a time limit nor stars.
std::optional<StageRules> rulesOf(const vo::FightGuideMapCfg* row) {
  if (!row) return std::nullopt;
  // No whole number of seconds exceeds this limit, so isTimeUp() stays false; without starTimes,
  // starsFor() gives the most stars.
  return StageRules{.stageCount = row->stagenum(),
                    .bossID = row->bossid(),
                    .timeLimit = UINT32_MAX,
                    .winType = row->wintype(),
                    .winValue = row->winvalue1()};
}

}  // namespace

std::optional<StageRules> StageRules::of(FightType type, uint32_t stageID) {
  if (type == FightType::LESSON_MAP)
    return rulesOf(the<CFightGuideMapCfgMaster>().GetFightGuideMapCfgByID(stageID));
  if (type == FightType::ELITE_STAGE)
    return rulesOf(the<EliteWarMapCfgMaster>().getEliteWarMapCfg(stageID));
  return rulesOf(the<CWarMapCfgMaster>().GetWarMapCfgByID(stageID));
}

uint32_t StageRules::starsFor(float fightTime) const {
  const auto shownTime = static_cast<uint32_t>(fightTime);
  // With the times 120 and 90, 130 seconds earn 1 star, 100 earn 2 and 80 earn 3. A time of 90.9
  // counts as 90 and still earns 3.
  for (uint32_t stars = 1; stars < kMostStars && stars <= starTimes.size(); ++stars) {
    if (shownTime > starTimes[stars - 1]) return stars;
  }
  return kMostStars;
}

bool IsAchieveHideAward(uint32_t type, uint32_t value, const StageOutcome& outcome) {
  switch (type) {
    case WAR_HIDDEN_AWARD_HP_LEFT:
      // The value is a share of SYSTEM_RATIO_BASE; dividing by a double keeps the fraction.
      // Exactly that share is enough.
      return outcome.hpLeft >= value / double{SYSTEM_RATIO_BASE};
    case WAR_HIDDEN_AWARD_FAST:
      // Fractions count here: for 60, 59.9 is fast enough and 60 is not.
      return outcome.fightTime < static_cast<float>(value);
    case WAR_HIDDEN_AWARD_NO_HEALING:
      return outcome.tally.medicineUses == 0;
    case WAR_HIDDEN_AWARD_NO_REFILL:
      return outcome.tally.bulletRefills == 0;
    case WAR_HIDDEN_AWARD_NO_RELIVE:
      return outcome.tally.relives == 0;
    default:
      return false;
  }
}
