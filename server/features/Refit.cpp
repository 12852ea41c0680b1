// The refit: the items that the player has for it; no part of the hero is refitted yet.
#include "server/Feature.h"

namespace server {
namespace {

constexpr int kRefitParts = 5;  // of the hero

void showRefit(const Role& role, Message& news) {
  auto& refit = *news.mutable_dotaitemrespond()->mutable_dotaitembagquery_rsp();
  *refit.mutable_baginfo() = role.parts();
  for (int i = 0; i < kRefitParts; ++i) {
    vmsg::CSDotaPart& part = *refit.mutable_partinfo()->add_parts();
    part.set_atk(0);
    part.set_def(0);
    part.set_hp(0);
    part.set_hit(0);
    part.set_lv(0);
  }
}

void queryRefit(Call& call) { showRefit(call.role(), call.reply()); }

constexpr Command kCommands[] = {{vmsg::CMD_PART_QUERY_BAG, queryRefit}};

constexpr Push kPushes[] = {{vmsg::CMD_PART_QUERY_BAG, showRefit}};

}  // namespace

Feature refitFeature() { return {.commands = kCommands, .pushes = kPushes}; }

}  // namespace server
