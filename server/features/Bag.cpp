// The items and the equipment that the player carries.
#include "server/Feature.h"
#include "server/Limits.h"

namespace server {
namespace {

void queryBag(Call& call) {
  *call.reply().mutable_bagrespond()->mutable_querybaginfo_rsp()->mutable_baginfo() =
      call.role().bag();
  call.carries(vmsg::CMD_BAG_CHANGED_NOTIFY);
}

void showBag(const Role& role, Message& news) {
  *news.mutable_bagrespond()->mutable_baginfo_notify()->mutable_baginfo() = role.bag();
}

// Roles of earlier versions have a smaller one.
void widenBag(Role& role) { role.mutable_bag()->set_capacity(kBagCells); }

constexpr Command kCommands[] = {{vmsg::CMD_BAG_QUERY, queryBag}};

constexpr Push kPushes[] = {{vmsg::CMD_BAG_CHANGED_NOTIFY, showBag}};

}  // namespace

Feature bagFeature() { return {.commands = kCommands, .pushes = kPushes, .newDay = widenBag}; }

}  // namespace server
