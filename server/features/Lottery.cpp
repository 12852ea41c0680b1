// The lottery. Its three pots, for coins, for gold and for VIPs, are rows of WeaponLotteryCfg with
// equal chances. A single draw from the first two is free from time to time; in the last two a
// weapon is certain after so many draws without one.
#include "Classes/rules/Lottery.h"

#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponLotteryCfgMaster.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Profile.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

// The draw that would be the tenth without a weapon picks among weapons alone, so at most nine
// misses in a row are ever stored.
constexpr uint32_t kGoldDrawsToWeapon = 10;
constexpr uint32_t kVipDrawsToWeapon = 5;
constexpr uint32_t kWeaponFoundNotice = 1;

// The used draws are counted in the daily part of the role, which draw() raises by one for each
// VIP draw.
uint32_t vipDrawsLeft(const Role& role) {
  return privilegeLeft(role, vmsg::VIP_LOTTERY, role.daily().vip_draws());
}

// Fills both the answer to a query and the push, so the two cannot differ.
void showLottery(const Role& role, Message& news) {
  const LotteryLuck& luck = role.lottery();
  auto& state = *news.mutable_playerrespond()->mutable_queryweaponlot_rsp();
  state.set_normallotremaintime(secondsUntil(luck.free_coin_draw()));
  state.set_advancelotremaintime(secondsUntil(luck.free_gold_draw()));
  // drawPrize() keeps the misses between 0 and 9, so this gives 10 down to 1 and the unsigned
  // subtraction does not wrap. The VIP count below works likewise, from 5 down to 1.
  state.set_remaingoldcardcnt(kGoldDrawsToWeapon - luck.gold_misses());
  state.set_remainvipawardcnttoday(vipDrawsLeft(role));
  state.set_remainvipawardcnttotal(kVipDrawsToWeapon - luck.vip_misses());
}

void queryLottery(Call& call) { showLottery(call.role(), call.reply()); }

// Whether the draw is free; the wait for the next such one then begins.
bool useFreeDraw(LotteryLuck& luck, uint32_t type) {
  // Only the two single draws can be free; batches and VIP draws fall through to false. The new
  // wait runs from now and not from the time that was due, so free draws do not pile up while the
  // player is away.
  const auto& row = the<CGlobalCfg>().row();
  if (type == vmsg::LOTTERY_COIN_SINGLE && luck.free_coin_draw() <= now()) {
    luck.set_free_coin_draw(now() + row.weaponlotnormaltime());
    return true;
  }
  if (type == vmsg::LOTTERY_GOLD_SINGLE && luck.free_gold_draw() <= now()) {
    luck.set_free_gold_draw(now() + row.weaponlotadvancetime());
    return true;
  }
  return false;
}

// The limit for each time is the same full wait that useFreeDraw() sets, read from the table as it
// is now.
void shortenWaits(Role& role) {
  const auto& row = the<CGlobalCfg>().row();
  LotteryLuck& luck = *role.mutable_lottery();
  luck.set_free_coin_draw(atMostAhead(luck.free_coin_draw(), row.weaponlotnormaltime()));
  luck.set_free_gold_draw(atMostAhead(luck.free_gold_draw(), row.weaponlotadvancetime()));
}

// Each matching row goes in once, so a prize that stands in two rows of the pot has twice the
// chance. With onlyWeapons the other rows are left out before the draw, and the weapons keep equal
// chances among themselves.
Thing drawFrom(uint32_t pot, bool onlyWeapons) {
  Things prizes;
  for (const vo::WeaponLotteryCfg& row : the<CWeaponLotteryCfgMaster>().rows()) {
    const auto& prize = row.fixedelmt();
    if (row.type() == pot && (!onlyWeapons || prize.type() == vmsg::THING_WEAPON))
      prizes.push_back({prize.type(), prize.cfgid(), prize.cnt()});
  }
  // A pot without a fitting row is refused here, so drawOne() gets at least one prize.
  require(!prizes.empty(), Reason::SOLD_OUT);
  return drawOne(prizes);
}

// Single and batch draws share a pot, whose rows stand under the type of the single draw. Coin
// draws return early and touch no counter of misses.
Thing drawPrize(LotteryLuck& luck, uint32_t type) {
  if (type == vmsg::LOTTERY_COIN_SINGLE || type == vmsg::LOTTERY_COIN_BATCH)
    return drawFrom(vmsg::LOTTERY_COIN_SINGLE, false);

  const bool isVip = type == vmsg::LOTTERY_VIP;
  // Counts this draw too. With four VIP misses stored, tries is 5, only weapons are in the pot,
  // and the misses go back to 0. With three stored, tries is 4, and a prize other than a weapon
  // leaves 4. A weapon by plain luck resets the count as well.
  const uint32_t tries = (isVip ? luck.vip_misses() : luck.gold_misses()) + 1;
  const Thing prize = isVip ? drawFrom(vmsg::LOTTERY_VIP, tries >= kVipDrawsToWeapon)
                            : drawFrom(vmsg::LOTTERY_GOLD_SINGLE, tries >= kGoldDrawsToWeapon);
  const uint32_t misses = prize.kind == vmsg::THING_WEAPON ? 0 : tries;
  if (isVip)
    luck.set_vip_misses(misses);
  else
    luck.set_gold_misses(misses);
  return prize;
}

void announceWeapon(Call& call, uint32_t weapon) {
  const auto& row = known(the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon));
  call.announce(kWeaponFoundNotice, {call.role().player().nick(), row.weaponname()});
}

void draw(Call& call) {
  const uint32_t type = call.request.playerrequest().weaponlot_rqst().type();
  const std::optional<rules::LotteryOffer> offer = rules::lotteryOffer(type);
  require(offer.has_value());
  Role& role = call.role();
  // Asked before the draw: else a full bag would turn down all prizes but the wanted ones.
  require(freeCells(role) >= static_cast<int>(offer->draws), Reason::BAG_FULL);
  // Any draw may bring a weapon or something for the bag, so both need room for all the draws,
  // whatever comes out.
  require(freeWeaponPlaces(role) >= static_cast<int>(offer->draws), Reason::ARMOURY_FULL);
  if (type == vmsg::LOTTERY_VIP) {
    require(vipDrawsLeft(role) > 0, Reason::TOMORROW);
    role.mutable_daily()->set_vip_draws(role.daily().vip_draws() + 1);
  }
  LotteryLuck& luck = *role.mutable_lottery();
  // useFreeDraw() starts the next wait when it returns true, so it must be called just once for a
  // draw.
  if (!useFreeDraw(luck, type)) take(role, Thing{offer->currency, 0, offer->price});

  Things prizes;
  while (prizes.size() < offer->draws) prizes.push_back(drawPrize(luck, type));
  give(role, prizes);
  count(role, vmsg::DAILY_TARGET_LOTTERY, offer->draws);
  // Weapons from the other two pots are not announced.
  if (type == vmsg::LOTTERY_VIP && prizes.front().kind == vmsg::THING_WEAPON)
    announceWeapon(call, prizes.front().id);

  // The first prize is sent twice: alone in fixedelmt, and again at the head of the full list.
  auto& reply = *call.reply().mutable_playerrespond()->mutable_weaponlot_rsp();
  reply.set_type(type);
  *reply.mutable_fixedelmt() = awardOf(prizes.front());
  addAwards(*reply.mutable_elmtlst(), prizes);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY_LOTTERY, queryLottery},
    {vmsg::CMD_PLAYER_LOTTERY_DRAW, draw},
};

constexpr Push kPushes[] = {{vmsg::CMD_PLAYER_QUERY_LOTTERY, showLottery}};

}  // namespace

Feature lotteryFeature() {
  return {.commands = kCommands, .pushes = kPushes, .catchUp = shortenWaits};
}

}  // namespace server
