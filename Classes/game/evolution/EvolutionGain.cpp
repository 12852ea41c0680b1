/*
 * Finds what a step raises by comparing its table row with the row before.
 */
#include "Classes/game/evolution/EvolutionGain.h"

#include "Classes/rules/Evolution.h"

namespace {

using Step = com::cfg::vo::EvolutionSkillCfg;

// A step is known by the first of these that it raises.
constexpr struct {
  uint32_t (Step::*total)() const;
  int noun;
  const char* color;
} kGains[] = {
    {&Step::hp, 3025, "green"},   {&Step::mp, 3026, "blue"},       {&Step::atk, 3027, "yellow"},
    {&Step::def, 3028, "purple"}, {&Step::dodgedist, 3031, "red"},
};

}  // namespace

EvolutionGain EvolutionGain::ofStep(uint32_t step) {
  const Step* const after = rules::evolutionStep(step);
  const Step* const before = rules::evolutionStep(step - 1);
  if (!after) return {};
  for (const auto& [total, noun, color] : kGains) {
    // Rows hold running totals, so the gain is a difference: hp of 100 and then 130 gives 30.
    // Without an earlier row the whole total counts as gained.
    const uint32_t was = before ? (before->*total)() : 0;
    if ((after->*total)() > was) return {noun, color, (after->*total)() - was};
  }
  return {};
}
