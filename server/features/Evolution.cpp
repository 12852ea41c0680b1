// The evolution; every hero is at its beginning.
#include "server/Feature.h"

namespace server {
namespace {

void noEvolution(Call& call) {
  call.reply().mutable_playerrespond()->mutable_queryevolution_rsp()->set_evolutionid(0);
}

constexpr Command kCommands[] = {{vmsg::CMD_PLAYER_QUERY_EVOLUTION, noEvolution}};

}  // namespace

Feature evolutionFeature() { return {.commands = kCommands}; }

}  // namespace server
