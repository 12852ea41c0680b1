// What the player carries: things, fragments and parts.
#include "server/features/Features.h"

namespace server {
namespace {

constexpr int kRefitParts = 5;  // of the hero

void queryBag(Call& call) {
  *call.reply().mutable_bagrespond()->mutable_querybaginfo_rsp()->mutable_baginfo() =
      call.role().bag();
}

void queryFragments(Call& call) {
  *call.reply().mutable_debrisrespond()->mutable_debrisbagquery_rsp() = call.role().fragments();
}

void queryParts(Call& call) {
  auto& answer = *call.reply().mutable_dotaitemrespond()->mutable_dotaitembagquery_rsp();
  *answer.mutable_baginfo() = call.role().parts();
  for (int i = 0; i < kRefitParts; ++i) {
    vmsg::CSDotaPart& part = *answer.mutable_partinfo()->add_parts();
    part.set_atk(0);
    part.set_def(0);
    part.set_hp(0);
    part.set_hit(0);
    part.set_lv(1);
  }
}

constexpr Command kCommands[] = {
    {vmsg::CMD_BAG_QUERY, queryBag},
    {vmsg::CMD_FRAGMENT_QUERY_BAG, queryFragments},
    {vmsg::CMD_PART_QUERY_BAG, queryParts},
};

}  // namespace

Feature bagCommands() { return kCommands; }

}  // namespace server
