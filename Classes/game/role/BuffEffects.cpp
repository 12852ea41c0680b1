/*
 * Works out what a buff's effect does to a fighter's numbers. AddEffect changes the stats in
 * place, by a share or by setting a value. The other two change no stats: they return an amount of
 * health for the caller to apply, and 0 for a type that they don't handle. Shares are in parts of
 * SYSTEM_RATIO_BASE and go through partOf, which rounds and limits them.
 */
#include "Classes/game/role/BuffEffects.h"

#include <algorithm>
#include <limits>

#include "Classes/CfgDescCpp/BuffCfg.pb.h"
#include "engine/base/Log.h"

using com::cfg::vo::BuffEffect;

namespace {

constexpr uint32_t kHighestElementValue = 2'000'000;

// The pointer to member picks the attack or defence values and element the place in them, so one
// loop in AddEffect serves all these types.
struct ElementEffect {
  uint32_t type;
  ElementValues FighterStats::*values;
  MAGIC_TYPE element;
};
constexpr ElementEffect kElementEffects[] = {
    {BUFF_ICE_ATK_RATIO, &FighterStats::magicAtk, MAGIC_ICE},
    {BUFF_ICE_DEF_RATIO, &FighterStats::magicDef, MAGIC_ICE},
    {BUFF_FIRE_ATK_RATIO, &FighterStats::magicAtk, MAGIC_FIRE},
    {BUFF_FIRE_DEF_RATIO, &FighterStats::magicDef, MAGIC_FIRE},
    {BUFF_POISON_ATK_RATIO, &FighterStats::magicAtk, MAGIC_POISON},
    {BUFF_POISON_DEF_RATIO, &FighterStats::magicDef, MAGIC_POISON},
    {BUFF_BIOTIC_ATK_RATIO, &FighterStats::magicAtk, MAGIC_BIOTIC},
    {BUFF_BIOTIC_DEF_RATIO, &FighterStats::magicDef, MAGIC_BIOTIC},
};

// So many parts of 10000, rounded down, and never more than the type holds.
template <class Number>
Number partOf(Number value, uint64_t parts) {
  // The product of two 64-bit numbers may not fit in 64 bits, hence the wider type. 333 at 15000
  // parts is 499.5 and gives 499; a result too large for the stat stops at its maximum instead of
  // wrapping.
  const unsigned __int128 exact = static_cast<unsigned __int128>(value) * parts / SYSTEM_RATIO_BASE;
  return static_cast<Number>(
      std::min<unsigned __int128>(exact, std::numeric_limits<Number>::max()));
}

}  // namespace

FighterStats::FighterStats(const CQStageEntityObj& record)
    : maxHP(record.HP),
      effAtk(record.AtkVal),
      effDef(record.DefVal),
      walkSpeed(record.WalkSpeed),
      backSpeed(record.BackSpeed),
      dashSpeed(record.DashSpeed),
      magicAtk(record.MagicAtkRatio),
      magicDef(record.MagicDefRatio) {}

void CInstanceUtils::AddEffect(FighterStats& stats, const BuffEffect& effect, bool increase) {
  const uint64_t value = effect.value();
  // A value of 2500 gives 12500 parts as an increase and 7500 as a decrease. The decrease is held
  // to the whole base, as the unsigned subtraction would otherwise wrap to a huge ratio.
  const uint64_t parts = increase
                             ? SYSTEM_RATIO_BASE + value
                             : SYSTEM_RATIO_BASE - std::min<uint64_t>(value, SYSTEM_RATIO_BASE);
  // Works on the stat as it is now, so effects compound and a decrease doesn't undo an equal
  // increase: 1000 raised by 1000 parts is 1100, and lowered by 1000 parts that is 990.
  const auto scale = [parts](auto&... stat) { ((stat = partOf(stat, parts)), ...); };

  switch (effect.effecttype()) {
    case BUFF_DEF_RATIO:
      return scale(stats.effDef);
    case BUFF_ATK_RATIO:
      return scale(stats.effAtk);
    case BUFF_WALK_SPEED_RATIO:
      return scale(stats.walkSpeed, stats.backSpeed);
    case BUFF_DASH_SPEED_RATIO:
      return scale(stats.dashSpeed);
    case BUFF_BULLET_DEPTH_RATIO:
      return scale(stats.bulletDepth);
    case BUFF_BULLET_LIGHT_ATK_RATIO:
      return scale(stats.bulletLight);
    case BUFF_MAX_HP_RATIO:
      // A full decrease would give 0, so the maximum is kept at 1 or more.
      stats.maxHP = std::max<uint64_t>(partOf(stats.maxHP, parts), 1);
      return;
    case BUFF_INVINCIBLE:
      stats.isInvincible = true;
      return;
    case BUFF_BULLET_DAMAGE:
      // Replaces the value rather than scaling it, whatever increase says, so the last such effect
      // counts.
      stats.bulletDamageAdj = effect.value();
      return;
  }
  // Reached by types that the switch doesn't handle. One that isn't in the table either changes
  // nothing.
  for (const ElementEffect& row : kElementEffects) {
    if (row.type != effect.effecttype()) continue;
    uint32_t& stat = (stats.*row.values)[row.element];
    stat = std::min(partOf(stat, parts), kHighestElementValue);
  }
}

uint64_t CInstanceUtils::AddContHP(const BuffEffect& effect, uint64_t hp, uint64_t maxHP) {
  switch (effect.effecttype()) {
    case BUFF_HP_BY_CURRENT_RATIO:
      // A value of 500 takes 5 percent: 400 of 8000.
      return partOf(hp, effect.value());
    case BUFF_HP_BY_MAX_RATIO:
      return partOf(maxHP, effect.value());
    case BUFF_HP_FIXED:
      return effect.value();
    default:
      return 0;
  }
}

uint64_t CInstanceUtils::AddMaxHpByFormula(const BuffEffect& effect, const FighterStats& stats,
                                           int fighterLevel, int stageID) {
  if (effect.effecttype() != BUFF_MAX_HP_FORMULA) return 0;
  const uint32_t element = effect.magictype();
  // An element outside the table counts as a resistance of 1.
  const double resistance = element < stats.magicDef.size() ? stats.magicDef[element] : 1;
  // Lies between 1.5 and 2 and falls as resistance grows. Stage 100 against a resistance of 40
  // gives 360 / 603, about 0.6, so the factor is about 1.6.
  const double byElement = 1 + std::clamp((stageID * 4.0 - resistance) / 603, 0.5, 1.0);
  // Stays 1 until the fighter's level passes the stage's number. Ten levels above gives 0.5, and
  // from 18 above it remains at 0.1.
  const double byLevel = 1 + std::clamp(stageID - fighterLevel, -18, 0) / 20.0;
  // Without defence the factor is 1, at 1006 it is a half and at 3018 a quarter, so it nears 0 but
  // doesn't reach it.
  const double byArmour = 1006 / (static_cast<double>(stats.effDef) + 1006);
  const double amount = effect.value() * byArmour * byElement * byLevel;
  eng::log("the base damge is %f", amount);
  // The cast drops the fraction, so an amount below 1 becomes 0.
  return static_cast<uint64_t>(amount);
}
