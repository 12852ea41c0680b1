// The strengthening of the hero's elemental attacks and defences. A try may fail, and is paid for
// all the same; the client tells the two apart by whether a level has changed.
#include "Classes/rules/Elements.h"

#include "Classes/CVLib/CVRandom.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

// With a level for each element, behind the unused position 0.
vmsg::CSAttrStrengthenInfo levelsOf(const Role& role) {
  vmsg::CSAttrStrengthenInfo levels = role.elements();
  levels.mutable_atkmagics()->Resize(rules::kElements + 1, 0);
  levels.mutable_defmagics()->Resize(rules::kElements + 1, 0);
  return levels;
}

void queryElements(Call& call) {
  *call.reply().mutable_playerrespond()->mutable_queryattrstengthen_rsp() = levelsOf(call.role());
}

void strengthen(Call& call) {
  const auto& asked = call.request.playerrequest().attrstrengthen_rqst();
  const rules::ElementAttr attr{asked.type(), asked.magictype()};
  require(attr.element >= 1 && attr.element <= rules::kElements);
  Role& role = call.role();
  vmsg::CSAttrStrengthenInfo levels = levelsOf(role);
  const auto& next = known(rules::nextElementLevel(attr.side, rules::elementLevel(levels, attr)));
  require(role.player().level() >= next.needlv(), Reason::LEVEL);
  take(role, {coins(next.costcoin()), item(next.itemid(), next.itemcnt())});

  if (CVLib::CRandom::GetRandHaveMax(SYSTEM_RATIO_BASE) <= next.prob()) {
    auto& side = attr.side == vmsg::ELEMENT_ATTACK ? *levels.mutable_atkmagics()
                                                   : *levels.mutable_defmagics();
    side.Set(static_cast<int>(attr.element), next.level());
    *role.mutable_elements() = levels;
  }
  count(role, vmsg::DAILY_TARGET_ATTR_STRENGTHEN);
  *call.reply().mutable_playerrespond()->mutable_attrstengthen_rsp() = levels;
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY_ATTR_STRENGTHEN, queryElements},
    {vmsg::CMD_PLAYER_ATTR_STRENGTHEN, strengthen},
};

}  // namespace

Feature elementsFeature() { return {.commands = kCommands}; }

}  // namespace server
