// The weapon souls; every player is on the first layer.
#include "server/Feature.h"

namespace server {
namespace {

void noWeaponSouls(Call& call) {
  auto& answer = *call.reply().mutable_qianghunrespond()->mutable_queryqianghun_rsp();
  answer.set_layer(1);
  answer.set_maxlayer(1);
  answer.set_nextcost(0);
}

constexpr Command kCommands[] = {{vmsg::CMD_WEAPON_SOUL_QUERY, noWeaponSouls}};

}  // namespace

Feature weaponSoulsFeature() { return {.commands = kCommands}; }

}  // namespace server
