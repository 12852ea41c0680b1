// The weapons: the one in the player's hand, those in the array, and how they grow. They are found
// by their GUIDs; the places in the bag that requests name beside them are not read.
#include <algorithm>

#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/rules/Limits.h"
#include "server/Feature.h"
#include "server/features/gear/Growing.h"
#include "server/roles/Progress.h"
#include "server/roles/WeaponArray.h"

namespace server {
namespace {

using vmsg::CSWeapon;

// A GUID that no weapon in the rack has fails the require. The answer is an iterator, not a
// reference, because freeWeaponsOf needs one to erase by.
auto inRack(Role& role, uint64_t guid) {
  auto& rack = *role.mutable_weapons()->mutable_weapons();
  const auto weapon = std::ranges::find(rack, guid, &CSWeapon::weaponguid);
  require(weapon != rack.end());
  return weapon;
}

// Idle ones only: a weapon that stands in the array is refused here, so it can be neither taken in
// hand nor used up while a cell still names it.
auto freeWeapon(Role& role, uint64_t guid) {
  const auto weapon = inRack(role, guid);
  require(weapon->state() == vmsg::WEAPON_STATE_IDLE);
  return weapon;
}

CSWeapon& inHand(Role& role) { return *role.mutable_weapons()->mutable_playerweapon(); }

// The hand is asked first, and the rack only when the GUID is not there. So growing and refitting
// work on either, whatever the weapon's state.
CSWeapon& ownWeapon(Role& role, uint64_t guid) {
  return inHand(role).weaponguid() == guid ? inHand(role) : *inRack(role, guid);
}

uint32_t typeOf(const CSWeapon& weapon) {
  return known(the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon.cfgid())).weapontype();
}

// The weapon in hand does not count here; changeArray compares with it separately. The state is
// tested first, so only weapons in the array have their row looked up.
bool isTypeInArray(const Role& role, uint32_t type) {
  return std::ranges::any_of(role.weapons().weapons(), [type](const CSWeapon& weapon) {
    return weapon.state() == vmsg::WEAPON_STATE_IN_ARRAY && typeOf(weapon) == type;
  });
}

// The answer keeps a reference to the role, so it may be called only while that role lives.
UseUp freeWeaponsOf(Role& role) {
  return [&role](uint64_t guid) {
    const auto weapon = freeWeapon(role, guid);
    // Taken before the erase, which destroys the weapon it is read from.
    const rules::Gear gear = rules::gearOf(*weapon);
    role.mutable_weapons()->mutable_weapons()->erase(weapon);
    return gear;
  };
}

// Others see the hero with this row's weapon.
void showInHand(Role& role) { role.mutable_player()->set_weaponcfgid(inHand(role).cfgid()); }

void showWeapons(const Role& role, Message& news) {
  *news.mutable_weaponrespond()->mutable_weaponquerybag_rsp() = role.weapons();
}

void queryWeapons(Call& call) { showWeapons(call.role(), call.reply()); }

void changeWeapon(Call& call) {
  Role& role = call.role();
  CSWeapon& chosen =
      *freeWeapon(role, call.request.weaponrequest().weaponchange_rqst().weaponguid());
  // The array may not hold the type that is in hand. changeArray sees to that when a cell changes,
  // this line when the hand does.
  require(!isTypeInArray(role, typeOf(chosen)));
  // This exchanges the contents: the weapon held until now takes the chosen one's place in the
  // rack, and from here on chosen refers to that one.
  chosen.Swap(&inHand(role));
  showInHand(role);
  *call.reply().mutable_weaponrespond()->mutable_weaponchange_rsp() = role.weapons();
  call.carries(vmsg::CMD_WEAPON_QUERY_BAG);
}

void levelUp(Call& call) {
  Role& role = call.role();
  const auto& request = call.request.weaponrequest().weaponlvup_rqst();
  const rules::Gear grown = feed(role, rules::gearOf(ownWeapon(role, request.weaponguid())),
                                 portionsOf(request.consumes()), freeWeaponsOf(role));
  // Looked up anew, since feed is given the means to erase weapons from the rack. A rack weapon
  // that was used up for its own growth would not be found, and the require in inRack would fail.
  CSWeapon& weapon = ownWeapon(role, grown.guid);
  rules::store(grown, weapon);
  count(role, vmsg::DAILY_TARGET_FEED_WEAPON);

  auto& answer = *call.reply().mutable_weaponrespond()->mutable_weaponlvup_rsp();
  *answer.mutable_weapon() = weapon;
  call.carryBag(*answer.mutable_bag());
}

void starStep(Call& call) {
  Role& role = call.role();
  const auto& request = call.request.weaponrequest().weaponstarstep_rqst();
  const rules::Gear grown = advance(role, rules::gearOf(ownWeapon(role, request.weaponguid())),
                                    request.needweaponguids(), freeWeaponsOf(role));
  rules::store(grown, ownWeapon(role, grown.guid));
  // Done whichever weapon has grown: if it is the one in hand and has another cfgid now, the
  // player must show that.
  showInHand(role);
  *call.reply().mutable_weaponrespond()->mutable_weaponstarstep_rsp() = role.weapons();
  call.carries(vmsg::CMD_WEAPON_QUERY_BAG);
}

void refitWeapon(Call& call) {
  Role& role = call.role();
  CSWeapon& weapon = ownWeapon(role, call.request.weaponrequest().weaponrefit_rqst().weaponguid());
  // Nothing is used up from the rack here, as refit gets no freeWeaponsOf, so the weapon is not
  // looked up a second time.
  rules::store(refit(role, rules::gearOf(weapon)), weapon);
  *call.reply().mutable_weaponrespond()->mutable_weaponrefit_rsp() = role.weapons();
  call.carries(vmsg::CMD_WEAPON_QUERY_BAG);
}

void queryArray(Call& call) {
  *call.reply().mutable_weaponrespond()->mutable_queryweaponinbattle_rsp() =
      weaponArray(call.role());
}

void changeArray(Call& call) {
  Role& role = call.role();
  const auto& request = call.request.weaponrequest().changeweaponinbattle_rqst();
  const int cell = request.oldweapon().arrayidx();
  // An absent oldweapon reads as index 0, which would pass for the first cell, so its presence is
  // required as well.
  require(request.has_oldweapon() && cell >= 0 && cell < rules::kWeaponArrayPlaces);
  require(isArrayCellOpen(role, cell), Reason::NOT_OPEN);

  // Gives every cell an entry, 0 for an empty one, so that the index below is in range even if the
  // role's list was shorter.
  role.mutable_weapon_array()->Resize(rules::kWeaponArrayPlaces, 0);
  // Set idle before the new weapon is checked, so that one of the same type, or the same weapon
  // again, can take the cell. With type 3 in cell 1, another of type 3 may replace it there, but
  // may not go into cell 2.
  if (const uint64_t old = role.weapon_array(cell))
    inRack(role, old)->set_state(vmsg::WEAPON_STATE_IDLE);
  // Without a new weapon its GUID reads as 0, which leaves the cell empty.
  role.set_weapon_array(cell, request.newweapon().weaponguid());
  if (request.has_newweapon()) {
    CSWeapon& chosen = *freeWeapon(role, request.newweapon().weaponguid());
    require(typeOf(chosen) != typeOf(inHand(role)) && !isTypeInArray(role, typeOf(chosen)));
    chosen.set_state(vmsg::WEAPON_STATE_IN_ARRAY);
  }
  *call.reply().mutable_weaponrespond()->mutable_changeweaponinbattle_rsp() = weaponArray(role);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_WEAPON_QUERY_BAG, queryWeapons},   {vmsg::CMD_WEAPON_CHANGE, changeWeapon},
    {vmsg::CMD_WEAPON_LEVEL_UP, levelUp},         {vmsg::CMD_WEAPON_STAR_STEP, starStep},
    {vmsg::CMD_WEAPON_REFIT, refitWeapon},        {vmsg::CMD_WEAPON_QUERY_ARRAY, queryArray},
    {vmsg::CMD_WEAPON_CHANGE_ARRAY, changeArray},
};
// The push is filled by the same showWeapons as the answer to the query, so both have one form.
constexpr Push kPushes[] = {{vmsg::CMD_WEAPON_QUERY_BAG, showWeapons}};

}  // namespace

Feature weaponsFeature() { return {.commands = kCommands, .pushes = kPushes}; }

}  // namespace server
