// The weapons, and the one in the player's hand.
#include <algorithm>

#include "server/features/Features.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

void queryWeapons(Call& call) {
  *call.reply().mutable_weaponrespond()->mutable_weaponquerybag_rsp() = call.role().weapons();
}

void changeWeapon(Call& call) {
  const uint64_t wanted = call.request.weaponrequest().weaponchange_rqst().weaponguid();
  vmsg::CSWeaponBag& rack = *call.role().mutable_weapons();
  const auto found =
      std::ranges::find(*rack.mutable_weapons(), wanted, &vmsg::CSWeapon::weaponguid);
  if (found == rack.mutable_weapons()->end()) throw Refusal{Reason::MISSING};

  found->Swap(rack.mutable_playerweapon());
  call.role().mutable_player()->set_weaponcfgid(rack.playerweapon().cfgid());
  *call.reply().mutable_weaponrespond()->mutable_weaponchange_rsp() = rack;
  tellFightValues(call);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_WEAPON_QUERY_BAG, queryWeapons},
    {vmsg::CMD_WEAPON_CHANGE, changeWeapon},
};

}  // namespace

Feature weaponCommands() { return kCommands; }

}  // namespace server
