// The refit of the hero's parts: composing its items, mounting them, and raising the parts. That of
// a single gear is in gear/Growing.cpp.
#include "server/roles/Refit.h"

#include <algorithm>

#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/rules/Refit.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"

namespace server {
namespace {

const vmsg::CSDotaItemRequest& asked(Call& call) { return call.request.dotaitemrequest(); }

// Each reply holds all that its request changes.
vmsg::CSDotaItemRespond& answer(Call& call) {
  call.carries(vmsg::CMD_PART_QUERY_BAG);
  return *call.reply().mutable_dotaitemrespond();
}

Thing refitItem(uint32_t id, uint32_t count) { return {vmsg::THING_PART, id, count}; }

Refit& refitOf(Role& role, uint32_t part) {
  // Checked before the list grows, or a large number from the request would fill the role with
  // empty entries. The list is indexed by part and grows only when a part is first used.
  require(part < rules::kRefitParts);
  while (role.refits_size() <= static_cast<int>(part)) role.add_refits();
  return *role.mutable_refits(static_cast<int>(part));
}

vmsg::CSDotaInfo infoOf(const Role& role) {
  vmsg::CSDotaInfo info;
  *info.mutable_baginfo() = role.parts();
  *info.mutable_partinfo() = refitParts(role);
  return info;
}

// Serves as the push and as the answer to a query, with the items in the bag and the state of the
// parts together.
void showRefit(const Role& role, Message& news) {
  *news.mutable_dotaitemrespond()->mutable_dotaitembagquery_rsp() = infoOf(role);
}

void queryRefit(Call& call) { showRefit(call.role(), call.reply()); }

void compose(Call& call) {
  const uint32_t id = asked(call).dotaitemcompose_rqst().dotaitemid();
  const auto& recipe = known(the<DotaItemCfgMaster>().getDotaItemCfg(id)).dotaitemneeds();
  // Items without a recipe cannot be composed; without this check they would be given for nothing.
  require(!recipe.empty());
  for (const auto& need : recipe)
    take(call.role(), refitItem(need.dotaitemid(), need.dotaitemcnt()));
  give(call.role(), refitItem(id, 1));
  *answer(call).mutable_dotaitemcompose_rsp() = call.role().parts();
}

void mount(Call& call) {
  const uint32_t part = asked(call).dotaitemmosaic_rqst().part();
  const uint32_t id = asked(call).dotaitemmosaic_rqst().dotaitemid();
  Refit& refit = refitOf(call.role(), part);
  // Only the step at the part's current level counts, so an item needed at a later level is
  // refused for now.
  const auto& needs = known(rules::refitStep(part, refit.level())).dotalvupneeds();
  const auto need = std::ranges::find(needs, id, &vo::DotaLvUpNeed::dotaitemid);
  require(need != needs.end());
  // Each item is mounted once per level, with its whole count at once: if the step needs three,
  // all three are taken here. The check stands before take(), so that nothing is paid for a second
  // mounting.
  require(!rules::isMounted(id, refit.mounted()), Reason::HAVE_ALREADY);
  take(call.role(), refitItem(id, need->dotaitemcnt()));
  refit.add_mounted(id);
  *answer(call).mutable_dotaitemmosaic_rsp() = infoOf(call.role());
}

void raisePart(Call& call) {
  const uint32_t part = asked(call).dotaitemlvup_rqst().part();
  Refit& refit = refitOf(call.role(), part);
  // The step belongs to the level before the raise, and its items and its coins are both due. The
  // mounted items were taken by mount(), so only coins are taken here.
  const auto& step = known(rules::refitStep(part, refit.level()));
  require(rules::isAllMounted(step, refit.mounted()), Reason::MISSING);
  take(call.role(), coins(step.costcoin()));
  refit.set_level(refit.level() + 1);
  // The mounted items belonged to the old step. Left in the list, they would count for the next
  // step wherever it needs the same ids.
  refit.clear_mounted();
  *answer(call).mutable_dotaitemlvup_rsp() = refitParts(call.role());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PART_QUERY_BAG, queryRefit},
    {vmsg::CMD_PART_COMPOSE, compose},
    {vmsg::CMD_PART_INLAY, mount},
    {vmsg::CMD_PART_LEVEL_UP, raisePart},
};

constexpr Push kPushes[] = {{vmsg::CMD_PART_QUERY_BAG, showRefit}};

}  // namespace

Feature refitFeature() { return {.commands = kCommands, .pushes = kPushes}; }

}  // namespace server
