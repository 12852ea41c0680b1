// The store for real money. No channel reports payments to this server: an order counts as paid,
// unless it comes from an account that cannot pay.

#include <algorithm>
#include <charconv>
#include <ctime>
#include <limits>

#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/rules/Limits.h"
#include "engine/app/Clock.h"
#include "engine/files/Json.h"
#include "server/Feature.h"
#include "server/Lists.h"
#include "server/roles/Awards.h"
#include "server/roles/Mails.h"

namespace server {
namespace {

enum Notice : uint32_t { NOTICE_VIP = 4, NOTICE_DELIVERED = 5 };

enum Tab : uint32_t { TAB_GOLD = 1, TAB_ITEMS = 2 };

// Screens ask for some products by their ids: the month card is 1, and 9 to 11 are offered to those
// who lack them.
struct Product {
  // Sent to the client as a number and also, as text, for the channel's product id. An order names
  // its product by that text, which productIn() turns back into this number.
  uint32_t id;
  uint32_t price;
  uint32_t kind;
  uint32_t thing;
  uint32_t count;
  uint32_t extra;       // on top, from the second purchase on
  uint32_t firstExtra;  // on top, the first time
  Tab tab;
};

// Found by id and not by position, so gaps in the ids do no harm. Product 3 brings 300 + 300 = 600
// gold the first time and 300 + 30 = 330 each time after. deliver() reads the two extras for gold
// alone.
constexpr Product kProducts[] = {
    {rules::kMonthCardProduct, 30, vmsg::THING_MANUAL, 0, 1, 0, 0, TAB_GOLD},
    {2, 6, vmsg::THING_GOLD, 0, 60, 0, 60, TAB_GOLD},
    {3, 30, vmsg::THING_GOLD, 0, 300, 30, 300, TAB_GOLD},
    {4, 98, vmsg::THING_GOLD, 0, 980, 120, 980, TAB_GOLD},
    {5, 328, vmsg::THING_GOLD, 0, 3280, 500, 3280, TAB_GOLD},
    {9, 6, vmsg::THING_ITEM, 203, 5, 0, 0, TAB_ITEMS},
    {10, 6, vmsg::THING_ITEM, 213, 5, 0, 0, TAB_ITEMS},
    {rules::kSweepCardProduct, 6, vmsg::THING_ITEM, vmsg::ITEM_ID_SWEEP_CARD, 30, 0, 0, TAB_ITEMS},
};

// An id that is not in the table ends the request here, so callers always get a real product.
const Product& productOf(uint32_t id) {
  const auto* const found = std::ranges::find(kProducts, id, &Product::id);
  require(found != std::end(kProducts));
  return *found;
}

// Items have their icons in the item table. Gold packs are numbered from the month card's id,
// which is 1: product 2 shows gold_pack_1 and product 5 shows gold_pack_4.
std::string iconOf(const Product& product) {
  if (product.kind == vmsg::THING_ITEM) return the<CItemCfgMaster>().GetItemIcon(product.thing);
  return product.id == rules::kMonthCardProduct
             ? "ib10001"
             : "gold_pack_" + std::to_string(product.id - rules::kMonthCardProduct);
}

vmsg::CSRMBStoreProductInfo infoOf(const Product& product) {
  vmsg::CSRMBStoreProductInfo info;
  info.set_channelproductid(std::to_string(product.id));
  info.set_id(product.id);
  info.set_elmttype(product.kind);
  info.set_elmtcfgid(product.thing);
  info.set_elmtcnt(product.count);
  info.set_extracnt(product.extra);
  info.set_firstextracnt(product.firstExtra);
  info.set_price(product.price);
  info.set_icon(iconOf(product));
  info.set_extraitemtype(0);
  info.set_extraitemid(0);
  info.set_extraitemcnt(0);
  info.set_tabid(product.tab);
  return info;
}

// The bought ids go along with the products, since each product carries both its extras and only
// these ids tell which one applies.
void queryStore(Call& call) {
  auto& answer = *call.reply().mutable_goldrespond()->mutable_queryrmbstorersp();
  for (const Product& product : kProducts) *answer.add_products() = infoOf(product);
  *answer.mutable_boughtids() = call.role().bought_products();
}

void queryProduct(Call& call) {
  const uint32_t id = call.request.goldrequest().querysingleitemrqst().productid();
  *call.reply().mutable_goldrespond()->mutable_querysingleitemrsp()->mutable_productinfo() =
      infoOf(productOf(id));
}

const Product& productIn(const rapidjson::Document& order) {
  const std::string text = eng::json::text(order, "productId");
  // from_chars() leaves the 0 in place when the text does not start with a digit or the number is
  // too large. No product has that id, so productOf() then refuses the order.
  uint32_t id = 0;
  std::from_chars(text.data(), text.data() + text.size(), id);
  return productOf(id);
}

// The order brings the channel's payment token. An account that cannot pay has an empty one.
bool isPaid(const rapidjson::Document& order) {
  return !eng::json::text(order, "token", "none").empty();
}

// As in "9 March 2027".
std::string dateOf(int64_t time) {
  const std::tm day = eng::Clock::calendar(time);
  char monthAndYear[32];
  // The day is put in front by hand, because %d would write 09 for the ninth. strftime() returns
  // the length without the closing null, just what the string needs.
  const size_t length = std::strftime(monthAndYear, sizeof monthAndYear, " %B %Y", &day);
  return std::to_string(day.tm_mday) + std::string(monthAndYear, length);
}

// A card that still runs is prolonged from its end, and one that has run out starts from now. With
// three days left, a new card therefore ends three days later than it would for someone without
// one.
void giveMonthCard(Role& role) {
  vmsg::CSMonthCardInfo& card = *role.mutable_player()->mutable_monthcardinfo();
  const int64_t end =
      std::max<int64_t>(card.endtime(), now()) + rules::kMonthCardDays * kSecondsOfDay;
  // The end is stored in 32 bits. It is worked out in 64 and checked before the card is changed,
  // so the cast below loses nothing.
  require(end <= std::numeric_limits<int32_t>::max(), Reason::HAVE_ALREADY);
  card.set_endtime(static_cast<int32_t>(end));
  // Adds up the days of all cards ever bought, also those that have run out.
  card.set_totaldays(card.totaldays() + rules::kMonthCardDays);
  sendMail(role, "Your month card",
           "Thank you! It brings you gold each day you play until " + dateOf(end) +
               ".\n\nAnother card adds " + std::to_string(rules::kMonthCardDays) +
               " days to that.");
}

// Gold that was paid for counts towards the VIP level.
void giveBoughtGold(Role& role, uint32_t count) {
  // The count includes the extra gold: the first purchase of product 2 adds 120 here, not 60. The
  // sum is taken in 64 bits, so that it cannot wrap before the check against the limit.
  const uint64_t bought = uint64_t{role.gold().totalgoldbymoney()} + count;
  require(bought <= std::numeric_limits<int32_t>::max(), Reason::HAVE_ALREADY);
  role.mutable_gold()->set_totalgoldbymoney(static_cast<uint32_t>(bought));
  give(role, gold(count));

  vmsg::CSPlayerInfo& player = *role.mutable_player();
  // Every row is looked at and the highest level reached wins, so the rows may stand in any order.
  // A level that the player already has is never lowered.
  for (const auto& row : the<VIPLvCfgMaster>().rows()) {
    if (row.needgold() <= bought) player.set_viplv(std::max(player.viplv(), row.viplv()));
  }
}

// No screen claims a level's gift: it comes by mail, as an item that the bag opens.
void honourVipLevel(Call& call) {
  // vip_gifts_mailed is the highest level whose gift has been sent. One purchase may pass several
  // levels: from 1 to 4, the gifts of 2, 3 and 4 go out in a mail each, but only level 4 is
  // announced.
  Role& role = call.role();
  const uint32_t level = role.player().viplv();
  if (level <= role.vip_gifts_mailed()) return;
  for (const auto& row : the<VIPLvCfgMaster>().rows()) {
    if (row.viplv() <= role.vip_gifts_mailed() || row.viplv() > level) continue;
    std::string text = "Thank you! Here is the gift of your new level. Open it in your bag.";
    if (row.viplv() == 1 && !role.first_charge_claimed())
      text += "\n\nYour first top-up has earned you another one: claim it under Activities.";
    sendMail(role, "VIP " + std::to_string(row.viplv()), text, {item(row.packageid())});
  }
  // Set after the loop, which compares each row with the old value; set earlier, it would make the
  // loop skip every gift.
  role.set_vip_gifts_mailed(level);
  call.announce(NOTICE_VIP, {role.player().nick(), std::to_string(level)});
}

void queryVip(Call& call) {
  auto& answer = *call.reply().mutable_playerrespond()->mutable_queryvipinfo_rsp();
  answer.add_vipaward(0);  // level 0 has no gift
  // A gift counts as received once it has been mailed, whether or not the mail was opened.
  for (const auto& row : the<VIPLvCfgMaster>().rows())
    answer.add_vipaward(row.viplv() <= call.role().vip_gifts_mailed());
}

void showVip(const Role& role, Message& news) {
  news.mutable_playerrespond()->mutable_vip_notify()->set_viplv(role.player().viplv());
}

void showMonthCard(const Role& role, Message& news) {
  *news.mutable_playerrespond()->mutable_pushmonthcard_notify() = role.player().monthcardinfo();
}

void deliver(Call& call, const Product& product) {
  call.tell(NOTICE_DELIVERED);
  auto& bought = *call.role().mutable_bought_products();
  // Must be asked before the id is added, or no purchase would ever be the first. Each id is
  // stored once, however often the product is bought.
  const bool isFirst = !has(bought, product.id);
  if (isFirst) bought.Add(product.id);

  if (product.id == rules::kMonthCardProduct) {
    giveMonthCard(call.role());
  } else if (product.kind == vmsg::THING_GOLD) {
    // Gold has to come first: it raises the VIP level that honourVipLevel() then compares with the
    // gifts already mailed.
    giveBoughtGold(call.role(), product.count + (isFirst ? product.firstExtra : product.extra));
    honourVipLevel(call);
  } else {
    give(call.role(), Thing{product.kind, product.thing, product.count});
  }
}

void buy(Call& call) {
  const rapidjson::Document order =
      eng::json::parse(call.request.goldrequest().buyrmbstorerqst().str());
  // An unknown product is refused before anything is delivered or answered.
  const Product& product = productIn(order);
  if (isPaid(order)) deliver(call, product);

  const std::string orderID = std::to_string(call.session.uin) + "-" + std::to_string(now());
  call.reply().mutable_goldrespond()->mutable_buyrmbstorersp()->set_str(
      R"({"orderId":")" + orderID + R"(","payInfo":"local"})");
}

constexpr Command kCommands[] = {
    {vmsg::CMD_GOLD_QUERY_STORE, queryStore},
    {vmsg::CMD_GOLD_QUERY_STORE_ITEM, queryProduct},
    {vmsg::CMD_GOLD_BUY_STORE, buy},
    {vmsg::CMD_PLAYER_QUERY_VIP, queryVip},
};

constexpr Push kPushes[] = {
    {vmsg::CMD_PLAYER_VIP_NOTIFY, showVip},
    {vmsg::CMD_PLAYER_MONTH_CARD_NOTIFY, showMonthCard},
};

}  // namespace

Feature payStoreFeature() { return {.commands = kCommands, .pushes = kPushes}; }

}  // namespace server
