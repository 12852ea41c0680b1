// The fragments that the player has gathered, and the weapons and equipment that they become.
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

constexpr uint32_t kBuiltNotice = 6;

void showFragments(const Role& role, Message& news) {
  *news.mutable_debrisrespond()->mutable_debrisbagquery_rsp() = role.fragments();
}

void queryFragments(Call& call) { showFragments(call.role(), call.reply()); }

// The push is sent as well: it follows the coins, which the panel holds against the price.
void compose(Call& call) {
  const uint32_t id = call.request.debrisrequest().debriscompose_rqst().debriscfgid();
  const auto& row = known(the<CDebrisCfgMaster>().GetDebrisCfgByID(id));
  Role& role = call.role();
  take(role, {{vmsg::THING_FRAGMENT, id, row.composeneedcnt()}, coins(row.costcoin())});
  give(role, Thing{row.composetype(), row.composecfgid(), 1});
  *call.reply().mutable_debrisrespond()->mutable_debriscompose_rsp()->mutable_debrisbaginfo() =
      role.fragments();
  call.tell(kBuiltNotice, {row.composetype() == vmsg::THING_WEAPON ? "armoury" : "bag"});
}

constexpr Command kCommands[] = {
    {vmsg::CMD_FRAGMENT_QUERY_BAG, queryFragments},
    {vmsg::CMD_FRAGMENT_COMPOSE, compose},
};

constexpr Push kPushes[] = {{vmsg::CMD_FRAGMENT_QUERY_BAG, showFragments}};

}  // namespace

Feature fragmentsFeature() { return {.commands = kCommands, .pushes = kPushes}; }

}  // namespace server
