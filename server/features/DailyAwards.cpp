// What the month card and the VIP level bring once a day.
#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

// Pays two awards that can each be claimed once a day: gold for a running month card, and sweep
// cards by VIP level. The month card remembers the time of its last award, while the VIP award is
// a flag in the role's daily record.
void claimMonthCard(Call& call) {
  vmsg::CSMonthCardInfo& card = *call.role().mutable_player()->mutable_monthcardinfo();
  require(now() < card.endtime(), Reason::NOT_OPEN);
  // Compares days and not hours, so a claim late on one day does not delay that of the next.
  require(dayOf(card.lastawardtime()) != today(), Reason::TOMORROW);
  give(call.role(), gold(card.gold()));
  // Stamped before the card is copied into the answer, which therefore shows the award as taken.
  card.set_lastawardtime(static_cast<int32_t>(now()));
  *call.reply().mutable_playerrespond()->mutable_getmonthcardaward_rsp() = card;
  call.carries(vmsg::CMD_PLAYER_MONTH_CARD_NOTIFY);
}

void claimVipAward(Call& call) {
  Role& role = call.role();
  const Thing cards = item(vmsg::ITEM_ID_SWEEP_CARD, privilege(role, vmsg::VIP_DAILY_AWARD));
  // A VIP level whose privilege is zero has no award, and is refused before the day's flag is
  // looked at.
  require(cards.count > 0);
  require(!role.daily().vip_award_claimed(), Reason::TOMORROW);
  give(role, cards);
  role.mutable_daily()->set_vip_award_claimed(true);

  auto& answer = *call.reply().mutable_dailygiftrespond()->mutable_claimvipdailyaward_rsp();
  call.carryBag(*answer.mutable_baginfo());
  addAwards(*answer.mutable_awardlst(), {cards});
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_GET_MONTH_CARD_AWARD, claimMonthCard},
    {vmsg::CMD_PLAYER_GET_VIP_DAILY_AWARD, claimVipAward},
};

}  // namespace

Feature dailyAwardsFeature() { return {.commands = kCommands}; }

}  // namespace server
