/*
 * Reckons coins, tower floors and packages from the configuration tables. The coin sum goes
 * through the shared raise and cap, so it is rounded and limited in one place.
 */
#include "Classes/rules/Runs.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/NihilityPackageCfgMaster.h"
#include "Classes/CfgMaster/NihilityScoreCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"

namespace rules {

// Limits before the cast, as a double too large for the target type has no defined conversion.
uint32_t capped(double value) { return static_cast<uint32_t>(std::min<double>(value, INT32_MAX)); }

uint32_t raised(uint64_t value, uint32_t rate) {
  constexpr double kBase = SYSTEM_RATIO_BASE;
  // For example, 1000 at a rate of 250 becomes 1025.
  return capped(static_cast<double>(value) * (kBase + rate) / kBase);
}

uint32_t coinsAtWave(uint32_t wave, uint32_t coinAdd) {
  // Waves 0 and 1 both give 0; without the maximum, wave 0 would wrap around.
  const uint64_t survived = std::max(wave, 1u) - 1;
  return raised(survived * the<CGlobalCfg>().row().wavecoin(), coinAdd);
}

uint32_t topFloor() {
  uint32_t top = 1;
  for (const auto& floor : the<CNihilityScoreCfgMaster>().rows()) top = std::max(top, floor.lev());
  return top;
}

uint32_t packagesUpTo(uint32_t floor) {
  const auto& ranges = the<CNihilityPackageCfgMaster>();
  const auto* const last = ranges.GetNihilityPackageCfgByLv(floor);
  uint32_t packages = 0;
  for (const auto& range : ranges.rows()) {
    // A floor outside all ranges gives 0.
    if (last && range.id() <= last->id()) packages += range.dropcnt();
  }
  return packages;
}

}  // namespace rules
