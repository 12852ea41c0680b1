/*
 * Multiplies an attack by separate factors for armour, kind of attack, element and level.
 * damageRulesFor reads the tables first, and damageOf then works on values alone, so a missing row
 * has to be dealt with between the two. GetBasicDamage and CalBulletDamage join both steps, the
 * one turning a missing row into 0, the other passing it on as nothing. Hit chance, attack per
 * bullet, penetration and beam slices are worked out apart from this, for the caller to combine.
 */
#include "Classes/game/fight/rules/Damage.h"

#include <algorithm>
#include <utility>

#include "Classes/CfgMaster/BattleDefRatioCfgMaster.h"
#include "Classes/CfgMaster/BattleSysCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/rules/Shooting.h"
#include "engine/app/Random.h"
#include "engine/base/Log.h"

namespace {

constexpr uint32_t kBattleRow = 1;
constexpr double kLevelsThatDouble = 20;
constexpr double kMostLevelsBehind = 18;
constexpr float kShortestBeamSlice = 0.1f;
// Far above any health, and safely within the whole numbers.
constexpr double kMostDamage = 1e15;

// With a halving defence of 100, a defence of 100 leaves 0.5 and one of 300 leaves 100 / 400 =
// 0.25. Returning early for no defence also avoids 0 / 0 when the table's figure is 0.
double armorFactor(uint64_t defence, uint32_t halvingDefence) {
  if (defence == 0) return 1;
  return halvingDefence / (static_cast<double>(defence) + halvingDefence);
}

// Becoming a double before the subtraction lets a weaker attack give a negative lead instead of
// wrapping round. A weight of 0 switches elements off and would otherwise be a division by zero.
float elementFactor(uint32_t attack, uint32_t defence, uint32_t weight) {
  if (weight == 0) return 1;
  const double lead = static_cast<double>(attack) - defence;
  return std::clamp(
      static_cast<float>(1 + lead / (static_cast<double>(weight) * double{SYSTEM_RATIO_BASE})),
      0.5f, 2.0f);
}

double levelsAhead(int32_t atkLevel, int32_t defLevel) {
  return static_cast<double>(atkLevel) - defLevel;
}

// Five levels ahead give 1.25, without an upper limit. Behind, the gap stops counting at 18
// levels, which leaves 0.1, so the factor never reaches 0 or turns negative.
float levelFactor(int32_t atkLevel, int32_t defLevel) {
  const double ahead = std::max(levelsAhead(atkLevel, defLevel), -kMostLevelsBehind);
  return static_cast<float>(1 + ahead / kLevelsThatDouble);
}

}  // namespace

std::optional<DamageRules> damageRulesFor(const CEntityFightInfoBrief& attack,
                                          const Defence& defence) {
  const auto* battle = the<CBattleSysCfgMaster>().GetBattleCfgByID(kBattleRow);
  const auto* armor = the<CBattleDefRatioCfgMaster>().GetBattleDefRatioCfgByID(
      battleDefRatioKey(attack.atkType, defence.armorType));
  if (!battle || !armor) return std::nullopt;
  return DamageRules{battle->targetdefadjust(), battle->damageadjustratio(), armor->damageratio()};
}

int64_t damageOf(const CEntityFightInfoBrief& attack, const Defence& defence,
                 const DamageRules& rules) {
  const double damage =
      static_cast<double>(attack.effAtk) * armorFactor(defence.effDef, rules.halvingDefence) *
      rules.armorRatio *
      elementFactor(attack.magicAtkRatio, defence.magicDefRatio, rules.elementWeight) /
      float{SYSTEM_RATIO_BASE} * levelFactor(attack.level, defence.level);
  // Converting a double that does not fit into the integer is undefined, hence the cap before the
  // cast. Fractions are dropped, so a very weak hit can come to 0.
  return static_cast<int64_t>(std::min(damage, kMostDamage));
}

// No defence and an equal level make those two factors 1. The magic defence is 0 too, so the
// attack's element counts in full, and the table row of ARMOR_TYPE_1 still has its say.
Defence propDefenceAgainst(const CEntityFightInfoBrief& attack) {
  return {.armorType = ARMOR_TYPE_1, .level = attack.level};
}

// The rating is first forced into 9000 to 9500, then scaled by level, then limited again. A rating
// of 9000 two levels behind gives 9000 * 0.9 = 8100; five levels behind it gives 6750, which is
// raised to 7000.
int hitChance(uint32_t hit, int32_t atkLevel, int32_t defLevel) {
  if (hit == 0) return SYSTEM_RATIO_BASE;
  const double chance =
      std::clamp(hit, 9000u, 9500u) * (1 + levelsAhead(atkLevel, defLevel) / kLevelsThatDouble);
  return static_cast<int>(std::clamp(chance, 7000.0, 9500.0));
}

uint64_t attackPerBullet(uint64_t effAtk, uint32_t attackSpeed) {
  if (attackSpeed == 0) {
    eng::logOnce("[ERROR]::the bullet's owner atk speed is below zero");
    return effAtk;
  }
  const float attack =
      static_cast<float>(effAtk) * rules::kOneShotASecond / static_cast<float>(attackSpeed);
  return static_cast<uint64_t>(std::min<double>(attack, kMostDamage));
}

// After 1 of 4 targets with an attenuation of 8000, 3 * 8000 / (4 * 10000) = 0.6 is left. The
// early return also covers a limit of 0, and keeps the unsigned subtraction from wrapping.
float penetrationFactor(uint32_t pierced, uint32_t mostPierced, uint32_t attenuation) {
  if (pierced >= mostPierced) return 0;
  return static_cast<float>(static_cast<double>(mostPierced - pierced) * attenuation /
                            (static_cast<double>(mostPierced) * double{SYSTEM_RATIO_BASE}));
}

// Time gathers only through calls, and the touch after the threshold is reached pays for all of
// it. After the first payment, touches of 0.06 seconds gather 0.12 in two calls, and the third
// returns 0.18.
std::optional<float> BeamSlices::touch(float seconds) {
  if (m_undealtTime >= kShortestBeamSlice) return seconds + std::exchange(m_undealtTime, 0.0f);
  m_undealtTime += seconds;
  return std::nullopt;
}

namespace CInstanceUtils {

bool IsCanHit(uint32_t hit, int32_t atkLevel, int32_t defLevel) {
  return hit == 0 || hitChance(hit, atkLevel, defLevel) >= eng::random().oneTo(SYSTEM_RATIO_BASE);
}

int64_t GetBasicDamage(const CEntityFightInfoBrief& attack, const Defence& defence) {
  if (attack.atkMagicType > MAGIC_THUNDER) return 0;
  const auto rules = damageRulesFor(attack, defence);
  return rules ? damageOf(attack, defence, *rules) : 0;
}

std::optional<int64_t> CalBulletDamage(const CEntityFightInfoBrief& attack, const Defence& defence,
                                       uint32_t events) {
  const auto rules = damageRulesFor(attack, defence);
  if (!rules) return std::nullopt;
  // The division drops the remainder: 100 over 3 events is 33 for each. An event count of 0 is
  // taken as 1.
  return damageOf(attack, defence, *rules) / std::max(events, 1u);
}

}  // namespace CInstanceUtils
