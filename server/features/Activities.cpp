// The activities; none take place yet.
#include "server/Feature.h"

namespace server {
namespace {

void noActivities(Call& call) { call.reply().mutable_actrespond()->mutable_actqueryrsp(); }

constexpr Command kCommands[] = {{vmsg::CMD_ACTIVITY_QUERY, noActivities}};

}  // namespace

Feature activitiesFeature() { return {.commands = kCommands}; }

}  // namespace server
