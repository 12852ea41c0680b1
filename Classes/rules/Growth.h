#pragma once
// How weapons and equipment grow. Fed with items and with others of their kind they gain levels, up
// to the cap of their star and step; there they advance into the row of the next one. A refit
// brings the next colour, in which they are stronger; the hero's parts have another one, in
// Refit.h. The screens' previews and the server's answers both come from here. What the tables lack
// counts as 0.

#include <optional>
#include <vector>

#include "Classes/rules/Gear.h"

namespace rules {

// --- Levels

uint32_t levelCap(const Gear& gear);
inline bool isAtCap(const Gear& gear) { return gear.level >= levelCap(gear); }
// What is still missing to the next level, and to the cap. Both are 0 at the cap.
uint64_t expToNextLevel(const Gear& gear);
uint64_t expToCap(const Gear& gear);
// How full its level would be with so much more. A weapon at its cap is full.
int expPercent(const Gear& gear, uint64_t more = 0);
// What it becomes by that experience. What goes beyond the cap is lost.
Gear fed(Gear gear, uint64_t exp);

// --- Materials

constexpr int kMaterialSlots = 6;
// A weapon takes two of them, everything else one.
constexpr int slotsOf(uint32_t thingType) { return thingType == vmsg::THING_WEAPON ? 2 : 1; }

// The items that a kind of gear eats, in the order of their table.
struct ExpItem {
  uint32_t cfgID;
  uint32_t exp;
};
std::vector<ExpItem> expItems(uint32_t kind);
std::optional<uint32_t> expOfItem(uint32_t kind, uint32_t item);
// What it gives when it is fed to another.
uint64_t expOfGear(const Gear& gear);
uint64_t feedingCoins(uint32_t kind, uint64_t units);

struct Need {
  uint32_t thingType;
  uint32_t cfgID;
  uint32_t count;
};

// Of an advance or a refit.
struct Price {
  std::vector<Need> items;
  uint32_t coins;
};

// --- Advancing

uint32_t starsOf(const Gear& gear);

struct StarStep {
  uint32_t levelCap;
  bool isLast;
  uint32_t nextCfgID;  // 0 when there is no such row
  uint32_t copies;     // others of the same row that the advance uses up
  Price price;
};
std::optional<StarStep> starStepOf(const Gear& gear);

// --- Refitting

bool isInBestColor(const Gear& gear);
// Of the next colour. Nothing when there is none, or no way to it.
std::optional<Price> refitPrice(const Gear& gear);

}  // namespace rules
