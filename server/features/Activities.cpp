// The activities; none take place yet.
#include "server/features/Features.h"

namespace server {
namespace {

void noActivities(Call& call) { call.reply().mutable_actrespond()->mutable_actqueryrsp(); }

constexpr Command kCommands[] = {{vmsg::CMD_ACTIVITY_QUERY, noActivities}};

}  // namespace

Feature activityCommands() { return kCommands; }

}  // namespace server
