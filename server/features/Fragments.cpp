// The fragments of weapons and equipment that the player has gathered.
#include "server/Feature.h"

namespace server {
namespace {

void showFragments(const Role& role, Message& news) {
  *news.mutable_debrisrespond()->mutable_debrisbagquery_rsp() = role.fragments();
}

void queryFragments(Call& call) { showFragments(call.role(), call.reply()); }

constexpr Command kCommands[] = {{vmsg::CMD_FRAGMENT_QUERY_BAG, queryFragments}};

constexpr Push kPushes[] = {{vmsg::CMD_FRAGMENT_QUERY_BAG, showFragments}};

}  // namespace

Feature fragmentsFeature() { return {.commands = kCommands, .pushes = kPushes}; }

}  // namespace server
