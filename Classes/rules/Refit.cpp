/*
 * Answers what can be composed and mounted from the item recipes and the part levels, without
 * changing anything. The caller passes in what is held and mounted. One routine counts how often a
 * recipe can be followed; it looks either at the held materials alone or, by recursion, at those
 * composed first.
 */
#include "Classes/rules/Refit.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/DotaLvCfgMaster.h"

namespace rules {
namespace {

// Of a recipe that takes nothing.
constexpr uint64_t kCountless = std::numeric_limits<uint32_t>::max();

// How often the recipe can be followed with so many of each material.
uint64_t timesComposable(uint32_t item, const std::function<uint64_t(uint32_t)>& countOf) {
  // The scarcest material decides: with 7 and 6 held of two materials that need 2 and 3, the
  // quotients are 3 and 2, so the result is 2. A missing or empty recipe gives 0.
  const vo::DotaItemCfg* const row = the<DotaItemCfgMaster>().getDotaItemCfg(item);
  if (!row || row->dotaitemneeds().empty()) return 0;
  uint64_t times = kCountless;
  for (const vo::DotaItemComposeNeed& need : row->dotaitemneeds()) {
    if (need.dotaitemcnt() > 0)
      times = std::min(times, countOf(need.dotaitemid()) / need.dotaitemcnt());
  }
  return times;
}

// The path holds what the item is a material for: a recipe that leads back there ends at the bag.
uint64_t timesInSteps(uint32_t item, const HeldItems& held, std::vector<uint32_t> path) {
  // The path is passed by value, so each branch sees only its own ancestors. Two branches may
  // share a material, while a recipe that leads back to itself ends with 0 instead of recursing
  // forever.
  if (std::ranges::count(path, item) > 0) return 0;
  path.push_back(item);
  return timesComposable(
      item, [&](uint32_t material) { return held(material) + timesInSteps(material, held, path); });
}

}  // namespace

uint64_t countWithComposing(uint32_t item, const HeldItems& held) {
  return held(item) + timesInSteps(item, held, {});
}

bool canCompose(uint32_t item, const HeldItems& held) { return timesComposable(item, held) > 0; }

bool canComposeInSteps(uint32_t item, const HeldItems& held) {
  return countWithComposing(item, held) > held(item);
}

const vo::DotaLvCfg* refitStep(uint32_t part, uint32_t level) {
  return the<DotaLvCfgMaster>().peekLevel(level, part);
}

bool isMounted(uint32_t item, const MountedItems& mounted) {
  return std::ranges::count(mounted, item) > 0;
}

bool isAllMounted(const vo::DotaLvCfg& step, const MountedItems& mounted) {
  // A step without needs counts as fully mounted.
  return std::ranges::all_of(step.dotalvupneeds(), [&](const vo::DotaLvUpNeed& need) {
    return isMounted(need.dotaitemid(), mounted);
  });
}

bool canMountMore(const vo::DotaLvCfg& step, const MountedItems& mounted, const HeldItems& held) {
  return std::ranges::any_of(step.dotalvupneeds(), [&](const vo::DotaLvUpNeed& need) {
    const uint32_t item = need.dotaitemid();
    return !isMounted(item, mounted) &&
           (held(item) >= need.dotaitemcnt() || canCompose(item, held));
  });
}

}  // namespace rules
