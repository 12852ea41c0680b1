#pragma once
// What a stage's row asks of the player, whichever table it stands in, and what his fight earns.

#include <cstdint>
#include <optional>
#include <vector>

#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/scene/FightTally.h"

struct StageRules {
  // Nothing when the table of that kind of fight has no such row.
  static std::optional<StageRules> of(FightType type, uint32_t stageID);

  bool isTimeUp(float fightTime) const { return static_cast<uint32_t>(fightTime) > timeLimit; }
  // Of a win: from 1 to 3, by the whole seconds that its result shows.
  uint32_t starsFor(float fightTime) const;

  uint32_t stageCount = 0;
  uint32_t bossID = 0;
  uint32_t timeLimit = 0;  // seconds
  uint32_t winType = 0;    // WAR_WIN_TYPE
  uint32_t winValue = 0;
  // Slower than the first is one star, slower than the second two.
  std::vector<uint32_t> starTimes;
};

// How the hero came out of a stage.
struct StageOutcome {
  double hpLeft;  // from 0 to 1
  float fightTime;
  FightTally tally;
};

// For a WAR_HIDE_AWARD_TYPE and its value.
bool IsAchieveHideAward(uint32_t type, uint32_t value, const StageOutcome& outcome);
