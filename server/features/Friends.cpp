// The friends; nobody has any yet.
#include "server/Feature.h"

namespace server {
namespace {

void noFriends(Call& call) {
  call.reply().mutable_friendrespond()->mutable_friendqueryrsp()->set_recvmanualcnt(0);
}

constexpr Command kCommands[] = {{vmsg::CMD_FRIEND_QUERY, noFriends}};

}  // namespace

Feature friendsFeature() { return {.commands = kCommands}; }

}  // namespace server
