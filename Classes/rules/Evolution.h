#pragma once
// The hero's evolution: one step after the other, each for a level, coins and power stones. The
// last step of each page brings a skill, which then grows by being used.

#include <cstdint>

#include "Classes/CfgDescCpp/EvolutionSkillCfg.pb.h"

namespace rules {

constexpr uint32_t kStepsOfPage = 16;

constexpr bool isSkillStep(uint32_t step) { return step % kStepsOfPage == 0; }

// Steps count from 1; null before the first and behind the last. A row holds the totals so far.
const com::cfg::vo::EvolutionSkillCfg* evolutionStep(uint32_t step);

// The item that each step costs.
uint32_t powerStone();

bool isReadyFor(const com::cfg::vo::EvolutionSkillCfg& step, uint32_t level, uint64_t coins,
                uint64_t stones);

// The row of SkillCfg that an evolution skill is at a level; 0 for a level that it doesn't have.
uint32_t evolvedSkill(uint32_t startSkill, uint32_t level);

// The experience that fills a level of any evolution skill; 0 where the table has none.
uint32_t evolutionSkillExp(uint32_t level);

}  // namespace rules
