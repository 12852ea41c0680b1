// The weapons, and the one in the player's hand.
#include "server/features/Features.h"

namespace server {
namespace {

void queryWeapons(Call& call) {
  *call.reply().mutable_weaponrespond()->mutable_weaponquerybag_rsp() = call.role().weapons();
}

constexpr Command kCommands[] = {{vmsg::CMD_WEAPON_QUERY_BAG, queryWeapons}};

}  // namespace

Feature weaponCommands() { return kCommands; }

}  // namespace server
