#include "server/roles/Rivals.h"

#include <algorithm>

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/rules/Gear.h"
#include "Classes/rules/Growth.h"
#include "server/Feature.h"
#include "server/roles/Belongings.h"
#include "server/roles/NewRole.h"

namespace server {
namespace {

// With a blank, which no player's name has.
constexpr const char* kNames[kRivals] = {
    "Tiny Tim",   "Green Ivy",  "Slow Moe",   "Lucky Lou", "Rusty Rex",  "Wild Wren",
    "Dusty Dan",  "Quick Kit",  "Big Bruno",  "Red Rosa",  "Sly Sam",    "Neon Nell",
    "Grim Gus",   "Jolly Jo",   "Doc Otto",   "Ace Ada",   "Mad Milo",   "Cool Cleo",
    "Iron Ike",   "Swift Sue",  "Old Oskar",  "Bold Bea",  "Hawk Hugo",  "Storm Tess",
    "Major Finn", "Viper Vera", "Steel Stan", "Lady Lynx", "Baron Bolt", "Queen Zara",
};

constexpr uint32_t kGoldForALevel = 25;
constexpr uint32_t kRunScoreForALevel = 200;
// From here on their equipment has come as far as their weapon, which they feed first.
constexpr uint32_t kWellFedLevel = 50;
// That a piece of equipment gains with each star.
constexpr uint32_t kLevelsOfAStar = 10;

// What rivals carry from a level on.
struct Gear {
  uint32_t level;
  uint32_t weapon;  // a WeaponID
  uint32_t star;
  uint32_t make;  // of their equipment: the last digit of its EquipID, behind that of the part
};

constexpr Gear kGear[] = {
    {1, 1, 1, 1},  {11, 2, 1, 1},  {14, 5, 2, 2},  {18, 3, 2, 2},  {24, 8, 3, 2},
    {32, 9, 3, 2}, {40, 10, 3, 3}, {46, 10, 4, 2}, {52, 10, 4, 3}, {56, 7, 5, 3},
};

const Gear& gearAt(uint32_t level) {
  return *(std::ranges::upper_bound(kGear, level, {}, &Gear::level) - 1);
}

void arm(Role& role) {
  const uint32_t level = role.player().level();
  const Gear& gear = gearAt(level);
  vo::WeaponCfg row;
  require(the<CWeaponCfgMaster>().GetWeaponCfgByStarAndStep(gear.weapon, gear.star, 0, row) == 0);
  vmsg::CSWeapon& weapon = *role.mutable_weapons()->mutable_playerweapon();
  weapon = newWeapon(role, row.cfgid());
  weapon.set_level(std::min(level, rules::levelCap(rules::gearOf(weapon))));
  role.mutable_player()->set_weaponcfgid(row.cfgid());

  // One more piece with every fourth level.
  role.clear_worn();
  const uint32_t pieces = std::min<uint32_t>(level / 4, vmsg::EQUIP_POS_MAX);
  const uint32_t fed = std::clamp(weapon.level() * level / kWellFedLevel, 1u, weapon.level());
  const uint32_t star = std::min(gear.star, 1 + fed / kLevelsOfAStar);
  for (uint32_t part = 1; part <= pieces; ++part) {
    const auto& kind =
        known(the<CEquipmentCfgMaster>().GetEquipCfgByStarStep(10 * part + gear.make, star, 0));
    vmsg::CSEquipInfo& piece = *role.add_worn() = newEquipment(role, kind.equipcfgid());
    piece.set_level(fed);
  }
}

Role newRival(uint32_t number) {
  const auto& heroes = the<CPlayerInitCfgMaster>().rows();
  require(!heroes.empty());
  Role role = newRole(heroes[static_cast<int>(number) % heroes.size()].playerid(), kNames[number]);
  const uint32_t level = 2 * (number + 1);
  role.mutable_player()->set_uin(rivalUin(number));
  role.mutable_player()->set_level(level);
  role.mutable_gold()->set_gold(kGoldForALevel * level);
  role.set_best_endless_score(kRunScoreForALevel * level);
  arm(role);
  tellFeatures(&Feature::newRival, role);
  return role;
}

}  // namespace

void addRivals(Store& store) {
  for (Role& role : store.all()) {
    if (!isRival(role.player().uin())) continue;
    arm(role);
    store.save(role.player().uin(), role);
  }
  for (uint32_t number = 0; number < kRivals; ++number) {
    if (!store.has(rivalUin(number))) store.addRival(newRival(number));
  }
}

}  // namespace server
