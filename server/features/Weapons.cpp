// The weapons, and the one in the player's hand.
#include "server/Feature.h"

namespace server {
namespace {

void showWeapons(const Role& role, Message& news) {
  *news.mutable_weaponrespond()->mutable_weaponquerybag_rsp() = role.weapons();
}

void queryWeapons(Call& call) { showWeapons(call.role(), call.reply()); }

constexpr Command kCommands[] = {{vmsg::CMD_WEAPON_QUERY_BAG, queryWeapons}};

constexpr Push kPushes[] = {{vmsg::CMD_WEAPON_QUERY_BAG, showWeapons}};

}  // namespace

Feature weaponsFeature() { return {.commands = kCommands, .pushes = kPushes}; }

}  // namespace server
