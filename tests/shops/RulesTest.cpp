// The server's side of the shops, the VIP level and the gifts.
#include <set>

#include "Classes/rules/Limits.h"
#include "server/features/shops/Goods.h"
#include "server/roles/Awards.h"
#include "tests/player/Belongings.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

constexpr int64_t kHour = 60 * 60;

// This and the next four functions build the body for one command each. The command itself is not
// in the body, so ask or refusal must be called with the matching one.
Request marketSlot(uint32_t slot) {
  Request request;
  request.mutable_playerrequest()->set_buyblackmarketrqst(slot);
  return request;
}

Request storeSlot(uint32_t slot) {
  Request request;
  request.mutable_panicbuyingrequst()->mutable_buying_request()->set_idx(slot);
  return request;
}

Request festivalDay(uint32_t day) {
  Request request;
  request.mutable_couponrequest()->mutable_claimspringpkgrqst()->set_day(day);
  return request;
}

Request code(const std::string& word) {
  Request request;
  request.mutable_couponrequest()->mutable_claimrequest()->set_couponid(word);
  return request;
}

// The product travels as JSON inside a string field, with its number in quotes: order(5) gives
// {"productId":"5"}.
Request order(int product) {
  Request request;
  request.mutable_goldrequest()->mutable_buyrmbstorerqst()->set_str(
      R"({"productId":")" + std::to_string(product) + "\"}");
  return request;
}

// Returns a copy, so what a test has seen stays as it was while the server's goods change.
vmsg::CSBlackMarketInfo marketOf(Player& player) {
  return player.ask(vmsg::CMD_PLAYER_QUERY_BLACK_MARKET).playerrespond().queryblackmarket_rsp();
}

vmsg::CSPanicBuyingStoreQueryRsp storeOf(Player& player) {
  return player.ask(vmsg::CMD_STORE_QUERY_LIMITED).panicbuyingrespond().status_query_response();
}

class ShopRules : public WorldTest {};

TEST_F(ShopRules, EveryGoodCanBePaidAndGiven) {
  // A copy of the role, so paying and receiving add up here without touching the player on the
  // server.
  Role role = join("Max", makeRich).role();
  for (const Good& good : allGoods()) {
    // Every good is paid for and given in turn from the same purse; the rich role must be able to
    // afford them all. No value means that nothing was refused.
    EXPECT_EQ(refusalOf([&] {
                take(role, good.price);
                give(role, good.thing);
              }),
              std::nullopt)
        << good.thing.id;
  }
}

TEST_F(ShopRules, TheMarketSellsWhatWasSeenOnceAndRenewsAfterSixHours) {
  Player& max = join("Max", makeRich);
  // Nothing has been shown to this player yet, so there is nothing to buy.
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_BUY_BLACK_MARKET, marketSlot(0)), Reason::FAILED);
  const vmsg::CSBlackMarketInfo seen = marketOf(max);
  // The set drops repeated goods, so a size of 8 means that no two slots offer the same thing.
  std::set<std::pair<uint32_t, uint32_t>> different;
  for (const auto& good : seen.products())
    different.emplace(good.producttype(), good.productcfgid());
  EXPECT_EQ(different.size(), 8u);

  advance(6 * kHour - 1);
  EXPECT_EQ(marketOf(max).remaintime(), 1u);
  // The six hours are over by now, but the player has not looked again. He still gets the good he
  // saw in slot 3 at its price: only a query renews the market, a purchase does not.
  advance(kHour);
  const vmsg::CSBlackProductInfo& good = seen.products(3);
  const uint64_t money = held(max.role(), good.currtype());
  const auto bought = max.ask(vmsg::CMD_PLAYER_BUY_BLACK_MARKET, marketSlot(3));
  EXPECT_EQ(bought.playerrespond().buyblackmarket_rsp().products(3).productcfgid(),
            good.productcfgid());
  EXPECT_EQ(held(max.role(), good.currtype()), money - good.currcnt());
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_BUY_BLACK_MARKET, marketSlot(3)), Reason::HAVE_ALREADY);
  // The slots run from 0 to 7, so 8 is the first one outside.
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_BUY_BLACK_MARKET, marketSlot(8)), Reason::FAILED);

  // This query finds the time run out: it brings new goods, a full six hours and no mark on slot
  // 3.
  const vmsg::CSBlackMarketInfo fresh = marketOf(max);
  EXPECT_EQ(fresh.remaintime(), 6 * kHour);
  EXPECT_FALSE(fresh.products(3).hasbought());
}

TEST_F(ShopRules, TheLimitedStoresStockIsSharedAndYesterdaysOfferIsGone) {
  Player& max = join("Max", makeRich);
  const auto seen = storeOf(max);
  EXPECT_EQ(seen.nextrefreshtime(), midnightOf(today() + 1));
  EXPECT_EQ(max.refusal(vmsg::CMD_STORE_BUY_LIMITED, storeSlot(7)), Reason::SOLD_OUT);

  // Begins with what is already sold at the start and ends at the stock of 5. Each round needs a
  // new player, because nobody may buy the same offer twice.
  for (uint32_t sold = seen.items(0).totalboughtcnt(); sold < 5; ++sold) {
    Player& other = join("Buyer" + std::to_string(sold), makeRich);
    EXPECT_EQ(storeOf(other).items(0).totalboughtcnt(), sold);
    other.ask(vmsg::CMD_STORE_BUY_LIMITED, storeSlot(0));
    EXPECT_EQ(other.refusal(vmsg::CMD_STORE_BUY_LIMITED, storeSlot(0)), Reason::HAVE_ALREADY);
  }
  // Max has bought nothing himself, so the refusal can come only from the stock he shares with the
  // others.
  EXPECT_EQ(max.refusal(vmsg::CMD_STORE_BUY_LIMITED, storeSlot(0)), Reason::SOLD_OUT);

  advance(kSecondsOfDay);
  storeOf(join("Ann"));  // her visit puts other goods where Max saw his
  // Max still has yesterday's list in view. He is refused rather than sold something he has not
  // seen.
  EXPECT_EQ(max.refusal(vmsg::CMD_STORE_BUY_LIMITED, storeSlot(1)), Reason::SOLD_OUT);
}

TEST_F(ShopRules, ALonePlayerReachesTheTopLevelAndGetsEachGiftOnce) {
  Player& max = join("Max");
  Player& ann = join("Ann");
  max.ask(vmsg::CMD_GOLD_BUY_STORE, order(5));
  EXPECT_EQ(max.role().player().viplv(), 5u);
  // Ann did nothing herself; she hears of it because the news goes to other players too.
  EXPECT_THAT(ann.heard(), testing::Contains(vmsg::CMD_SERVER_NOTIFY));
  // One entry for each level from 0 to 10. At level 5 the awards of levels 1 to 5 are waiting,
  // while level 0 has none.
  EXPECT_THAT(max.ask(vmsg::CMD_PLAYER_QUERY_VIP).playerrespond().queryvipinfo_rsp().vipaward(),
              testing::ElementsAre(0, 1, 1, 1, 1, 1, 0, 0, 0, 0, 0));

  // With the first order this makes 27, enough for the top level.
  for (int i = 0; i < 26; ++i) max.ask(vmsg::CMD_GOLD_BUY_STORE, order(5));
  const Role role = max.role();
  EXPECT_EQ(role.player().viplv(), 10u);
  // The first order alone jumps from level 0 to 5, yet each of the ten levels must send its mail,
  // and just once.
  EXPECT_EQ(std::ranges::count_if(role.mails(),
                                  [](const Mail& mail) { return mail.title().starts_with("VIP"); }),
            10);
}

TEST_F(ShopRules, CodesAndTheFirstTopUpPayOnce) {
  Player& max = join("Max");
  // The tries build on each other and run in this order: the second is refused because the first
  // was accepted, which also shows that upper and lower case are the same. A refusal without a
  // value means that the code is accepted.
  const struct {
    const char* word;
    std::optional<Reason> refusal;
  } kTries[] = {{"welcome", {}},
                {"WELCOME", Reason::HAVE_ALREADY},
                {"Vondu", {}},
                {"", Reason::BAD_CODE},
                {"WELCOME2", Reason::BAD_CODE}};
  for (const auto& each : kTries)
    EXPECT_EQ(max.refusal(vmsg::CMD_COUPON_CLAIM, code(each.word)), each.refusal) << each.word;

  // The reward is closed until a top-up is made, then open for a single claim.
  EXPECT_EQ(max.refusal(vmsg::CMD_COUPON_CLAIM_FIRST_CHARGE), Reason::NOT_OPEN);
  max.ask(vmsg::CMD_GOLD_BUY_STORE, order(2));
  max.ask(vmsg::CMD_COUPON_CLAIM_FIRST_CHARGE);
  EXPECT_EQ(max.refusal(vmsg::CMD_COUPON_CLAIM_FIRST_CHARGE), Reason::HAVE_ALREADY);
}

TEST_F(ShopRules, StaminaThatFindsNoRoomIsStoredUpToALimit) {
  Player& max = join("Max", [](Role& role) { role.mutable_player()->set_remainmanual(96); });
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL), Reason::MISSING);
  advance(kHour);
  // The hour's stamina fills the role up from 96 first; only the 6 beyond the full mark went into
  // the store.
  EXPECT_EQ(max.ask(vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL).playerrespond().claimedmanual(), 6u);
  advance(7 * kSecondsOfDay);
  max.ask(vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL);
  // A claim may exceed the full mark. The 6 from before are kept, and a whole week adds no more
  // than the 500 that the store holds.
  EXPECT_EQ(max.role().player().remainmanual(), rules::kFullStamina + 6 + 500);
  EXPECT_EQ(max.refusal(vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL), Reason::MISSING);
}

TEST_F(ShopRules, AMonthGoesBy) {
  Player& max = join("Max", makeRich);
  max.ask(vmsg::CMD_GOLD_BUY_STORE, order(1));
  EXPECT_THAT(max.role().mails().rbegin()->body(), testing::HasSubstr("until"));
  // Asks until it is refused, and answers how often it was not.
  const auto timesAllowed = [&](uint32_t command, const Request& request = {}) {
    // The bound of 99 ends the loop if a command is never refused; the comparison with the
    // expected number then fails.
    int times = 0;
    while (times < 99 && !max.refusal(command, request)) ++times;
    return times;
  };

  std::string lastOffer;
  // The clock moves on after each round, so day 1 is the day of the purchase itself.
  for (uint32_t day = 1; day <= 32; ++day, advance(kSecondsOfDay)) {
    SCOPED_TRACE("day " + std::to_string(day));
    EXPECT_EQ(timesAllowed(vmsg::CMD_PLAYER_SIGN_IN), 1);
    // The count starts over after 25: day 25 gives 25, day 26 gives 1.
    EXPECT_EQ(max.role().player().dailyreginfo().regcnt(), (day - 1) % 25 + 1);
    // The day of purchase counts, so the card pays on days 1 to 30 and no longer on 31 and 32.
    EXPECT_EQ(timesAllowed(vmsg::CMD_PLAYER_GET_MONTH_CARD_AWARD), day <= 30 ? 1 : 0);
    // Tomorrow's gift is tried before today's, and must be refused on every day.
    EXPECT_EQ(timesAllowed(vmsg::CMD_COUPON_CLAIM_SPRING_PACKAGE, festivalDay(day + 1)), 0);
    EXPECT_EQ(timesAllowed(vmsg::CMD_COUPON_CLAIM_SPRING_PACKAGE, festivalDay(day)),
              day <= 12 ? 1 : 0);
    // Counting up to the refusal day after day shows both that the limit holds and that midnight
    // resets it.
    EXPECT_EQ(timesAllowed(vmsg::CMD_PLAYER_BUY_COIN), 5);
    EXPECT_EQ(timesAllowed(vmsg::CMD_PLAYER_RESET_BLACK_MARKET), 3);

    auto store = storeOf(max);
    // The refresh time differs every day and would make any two offers unequal; without it only
    // the goods are compared.
    store.set_nextrefreshtime(0);
    // exchange stores today's offer and hands back yesterday's, so each day is compared with the
    // one before.
    EXPECT_NE(std::exchange(lastOffer, store.SerializeAsString()), store.SerializeAsString());
    EXPECT_EQ(timesAllowed(vmsg::CMD_STORE_BUY_LIMITED, storeSlot(0)), 1);
  }
  // Gift 0 belongs to no particular day: it can still be claimed after all the others have ended,
  // but only once.
  EXPECT_EQ(timesAllowed(vmsg::CMD_COUPON_CLAIM_SPRING_PACKAGE, festivalDay(0)), 1);
}

}  // namespace
}  // namespace server
