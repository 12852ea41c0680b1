#pragma once
// Rows of the tables that tests use, and ways to bring a role as far as a test needs it.

#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"

// Weapons. All heroes begin with the pistol; the good ones are found with two stars.
constexpr uint32_t kPistol = 58, kRevolver = 210, kRifle = 1, kShotgun = 510, kLaser = 710,
                   kLauncher = 910, kThunderstorm = 1220;
constexpr uint32_t kPistolThreeStars = 131, kPistolFourStars = 140, kPistolAtTheTop = 151;
// Equipment
constexpr uint32_t kCoin = 1110, kTooth = 1210, kVest = 2110, kMail = 2310;
constexpr uint32_t kCoinThreeStars = 1131, kCoinAtTheTop = 1151;
// Items. What weapons eat gives 100, 500 and 2500, and so does what equipment eats.
constexpr uint32_t kBolt = 201, kSpring = 202, kGoldenGear = 203;
constexpr uint32_t kThread = 211, kPolish = 212, kGoldenPolish = 213;
constexpr uint32_t kGreenCrystal = 312, kGreenGem = 322, kOrangeGem = 325;  // for refits
constexpr uint32_t kTrigger = 301, kBarrel = 302, kStock = 303, kScope = 304, kLeather = 331,
                   kPlate = 332, kShard = 333, kMedicine = 17001;

// Can afford whatever a feature costs.
inline void makeRich(server::Role& role) {
  server::give(role, {server::coins(1'000'000), server::gold(10'000)});
}

// The stages up to that one are won, and the tasks have opened all the others.
inline void winStages(server::Role& role, uint32_t newest) {
  role.mutable_player()->set_newestwarmapid(newest);
  role.mutable_player()->set_level(30);
  role.mutable_task()->set_taskid(the<TaskCfgMaster>().rows().rbegin()->taskid() + 1);
}

inline vmsg::CSWeapon& inHand(server::Role& role) {
  return *role.mutable_weapons()->mutable_playerweapon();
}

inline uint64_t addWeapon(server::Role& role, uint32_t id, uint32_t level = 1,
                          uint64_t totalExp = 0) {
  vmsg::CSWeapon& weapon = *role.mutable_weapons()->add_weapons() = server::newWeapon(role, id);
  weapon.set_level(level);
  weapon.set_totalexp(totalExp);
  return weapon.weaponguid();
}

inline uint64_t carry(server::Role& role, uint32_t id, uint32_t level = 1) {
  vmsg::CSEquipInfo piece = server::newEquipment(role, id);
  piece.set_level(level);
  server::putInBag(role, piece);
  return piece.equipguid();
}

inline uint64_t wear(server::Role& role, uint32_t id, uint32_t level = 1) {
  vmsg::CSEquipInfo& piece = *role.add_worn() = server::newEquipment(role, id);
  piece.set_level(level);
  return piece.equipguid();
}

// What the road brings to the first fights against others.
inline void dress(server::Role& role) {
  for (const uint32_t id : {1210, 2110, 3210}) wear(role, id, 5);
}

// Fills the bag up to so many cells, with equipment of all kinds.
inline void leaveCells(server::Role& role, int free) {
  for (uint32_t i = 0; server::freeCells(role) > free; ++i)
    carry(role, 1110 + i % 4 * 1000 + i % 3 * 100, 1 + i % 10);
}
inline void fillBag(server::Role& role) { leaveCells(role, 0); }

inline uint64_t heldItems(const server::Role& role, uint32_t item) {
  return server::held(role, vmsg::THING_ITEM, item);
}
inline void setItems(server::Role& role, uint32_t item, uint64_t count) {
  server::take(role, server::item(item, heldItems(role, item)));
  server::give(role, server::item(item, count));
}
