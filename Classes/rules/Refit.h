#pragma once
// The refit of the hero's five parts; that of a single gear is in Growth.h. Each part has a level,
// which names the items to be mounted on it; with all of them and some coins it rises. Items drop
// in stages, or are composed of others.

#include <cstdint>
#include <functional>

#include "Classes/CfgDescCpp/DotaLvCfg.pb.h"

namespace rules {

enum RefitPart : uint32_t { PART_WEAPON, PART_AMULET, PART_ARMOUR, PART_CLOAK, PART_SHOES };
constexpr uint32_t kRefitParts = 5;

// How many of an item the player holds.
using HeldItems = std::function<uint32_t(uint32_t item)>;
using MountedItems = google::protobuf::RepeatedField<uint32_t>;

// --- Composing. An item without a recipe is never composed.

// What is held and what could be composed, also of composed materials. Each material is reckoned by
// itself, so one that several branches need counts for each of them.
uint64_t countWithComposing(uint32_t item, const HeldItems& held);
// Of the materials that are held now; and of those that could be composed first.
bool canCompose(uint32_t item, const HeldItems& held);
bool canComposeInSteps(uint32_t item, const HeldItems& held);

// --- Parts

// What it takes to leave that level; null at the top.
const com::cfg::vo::DotaLvCfg* refitStep(uint32_t part, uint32_t level);
bool isMounted(uint32_t item, const MountedItems& mounted);
bool isAllMounted(const com::cfg::vo::DotaLvCfg& step, const MountedItems& mounted);
// Whether an item that it still lacks is held, or can be composed now.
bool canMountMore(const com::cfg::vo::DotaLvCfg& step, const MountedItems& mounted,
                  const HeldItems& held);

}  // namespace rules
