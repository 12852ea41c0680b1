#pragma once
// How much damage a hit does. These are functions of values: they know no scene and no fighter.
//
//   if (const auto rules = damageRulesFor(attack, defence))
//     hurt(damageOf(attack, defence, *rules));

#include <cstdint>
#include <optional>

// An attacker's values at the moment of the shot or the cast: what lands later still counts with
// them, whatever has become of him.
struct CEntityFightInfoBrief {
  uint64_t effAtk = 0;
  uint32_t atkType = 0;
  uint32_t atkMagicType = 0;
  uint32_t magicAtkRatio = 0;  // in that element
  int32_t level = 0;
};

struct Defence {
  uint64_t effDef = 0;
  uint32_t armorType = 0;
  uint32_t magicDefRatio = 0;  // against the attack's element
  int32_t level = 0;
};

struct DamageRules {
  uint32_t halvingDefence = 0;  // the defence that halves the damage
  uint32_t elementWeight = 0;   // the higher it is, the less elements matter
  uint32_t armorRatio = 0;      // of 10000: this kind of attack against this kind of armour
};

// From the tables; nothing when they lack a row.
std::optional<DamageRules> damageRulesFor(const CEntityFightInfoBrief& attack,
                                          const Defence& defence);

int64_t damageOf(const CEntityFightInfoBrief& attack, const Defence& defence,
                 const DamageRules& rules);

// Props have neither armour nor a level that would count.
Defence propDefenceAgainst(const CEntityFightInfoBrief& attack);

// Of 10000. A hit rating of 0 never misses.
int hitChance(uint32_t hit, int32_t atkLevel, int32_t defLevel);

// What one bullet carries: slow weapons make up for it with heavy bullets.
uint64_t attackPerBullet(uint64_t effAtk, uint32_t attackSpeed);

// The share of its damage that a bullet has left after going through so many.
float penetrationFactor(uint32_t pierced, uint32_t mostPierced, uint32_t attenuation);

// A beam's damage is one per second, and is paid out to each target in slices.
class BeamSlices {
public:
  // The seconds to be paid for now; nothing while the next slice is still gathering.
  std::optional<float> touch(float seconds);

private:
  float m_undealtTime = 0.2f;  // so that the first touch hurts at once
};

namespace CInstanceUtils {

// Rolls the dice.
bool IsCanHit(uint32_t hit, int32_t atkLevel, int32_t defLevel);
// A skill's damage before its own ratio; 0 when the tables cannot tell.
int64_t GetBasicDamage(const CEntityFightInfoBrief& attack, const Defence& defence);
// One of the bullet's so many hit events; nothing when the tables cannot tell.
std::optional<int64_t> CalBulletDamage(const CEntityFightInfoBrief& attack, const Defence& defence,
                                       uint32_t events);

}  // namespace CInstanceUtils
