// What fights of every kind share: the hero's values at their start, and the revivals and refills
// that are bought in them. Each that is paid with gold makes the next one of that fight dearer.
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

uint32_t relivePrice(uint32_t paid) {
  const auto& prices = the<CGlobalCfg>().row();
  if (paid == 0) return prices.relive1stcost();
  if (paid == 1) return prices.relive2ndcost();
  return prices.relive3rdcost() + prices.relivecostdelta() * (paid - 2);
}

uint32_t refillPrice(uint32_t paid) {
  const auto& prices = the<CGlobalCfg>().row();
  return prices.bulletbasecost() + prices.bulletcostdelta() * paid;
}

void prepareFight(Call& call) {
  *call.reply().mutable_playerrespond()->mutable_querydetailinfo_rsp() = detailInfo(call.role());
  call.carries(vmsg::CMD_PLAYER_QUERY_DETAIL);
  call.role().clear_paid_rescues();
}

// The client shows its own tip for a bag that comes with the reply.
template <class Reply>
void useItem(Call& call, uint32_t id, Reply& reply) {
  take(call.role(), item(id));
  call.carryBag(*reply.mutable_baginfo());
}

void relive(Call& call) {
  PaidRescues& paid = *call.role().mutable_paid_rescues();
  auto& reply = *call.reply().mutable_warmaprespond()->mutable_relive_rsp();
  if (call.request.warmaprequest().relive_rqst().isuseitem() == 1) {
    useItem(call, vmsg::ITEM_ID_RELIVE, reply);
  } else {
    take(call.role(), gold(relivePrice(paid.revivals())));
    paid.set_revivals(paid.revivals() + 1);
  }
  reply.set_nextrelivecost(relivePrice(paid.revivals()));
}

void refill(Call& call) {
  PaidRescues& paid = *call.role().mutable_paid_rescues();
  auto& reply = *call.reply().mutable_warmaprespond()->mutable_buybullet_rsp();
  if (call.request.warmaprequest().buybullet_rqst().isuseitem() == 1) {
    useItem(call, vmsg::ITEM_ID_BULLETS, reply);
  } else {
    take(call.role(), gold(refillPrice(paid.refills())));
    paid.set_refills(paid.refills() + 1);
  }
  reply.set_nextbulletcost(refillPrice(paid.refills()));
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY_FIGHT_DETAIL, prepareFight},
    {vmsg::CMD_WAR_MAP_RELIVE, relive},
    {vmsg::CMD_WAR_MAP_BUY_BULLETS, refill},
};

}  // namespace

Feature fightingFeature() { return {.commands = kCommands}; }

}  // namespace server
