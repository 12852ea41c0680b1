// The player taps again and again while the answer to what he pays for is late, or the link is
// down. He pays what one tap costs, gets what one tap brings, and sees it.
#include <gmock/gmock.h>

#include <sstream>

#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/basic/net/Backlog.h"
#include "Classes/basic/net/QNetMgr.h"
#include "Classes/basic/panel/CLoadingLayer.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityScene.h"
#include "Classes/game/city/EntryControl.h"
#include "engine/app/Clock.h"
#include "engine/app/Random.h"
#include "engine/app/View.h"
#include "server/Clock.h"
#include "server/roles/Awards.h"
#include "server/roles/Rivals.h"
#include "tests/shake/Places.h"
#include "tests/shake/Shaking.h"

namespace {

using namespace vmsg;
using server::Role;

// An empty Trouble{} has a lag of 0 and no flag set. buy() and serve() take that for a purchase
// that nothing disturbs. Its name is null then, so only the entries of kTroubles can be printed.
struct Trouble {
  const char* name;
  double lag;  // seconds until each deed is answered
  bool isLinkLost = false;
  bool isMixed = false;     // with the answers to what the screens have asked before
  bool isOnHisWay = false;  // to the neighbouring area, when he opens the screen
  friend void PrintTo(const Trouble& trouble, std::ostream* out) { *out << trouble.name; }
};

constexpr Trouble kTroubles[] = {{.name = "ShortLag", .lag = 0.3},
                                 {.name = "OtherAnswers", .lag = 2, .isMixed = true},
                                 {.name = "LongerThanPatience", .lag = 12, .isOnHisWay = true},
                                 {.name = "LinkLost", .lag = 0.3, .isLinkLost = true}};

// The way is gone before any trouble begins. The taps of pay are made under it, and their places
// are tapped again while the answer is owed.
struct Purchase {
  const char* name;
  unsigned entry;                // of the city; 0 for none
  std::vector<const char*> way;  // from there to the price
  std::vector<const char*> pay;  // the last of these taps pays
  // Never null, as buy() looks at its first character; empty means that no screen is checked for.
  const char* outcome = "";      // what shows it, where that is a screen of its own
  double pause = 0;              // seconds until the game is ready for it
  server::Change need = {};      // what makes the player want it
};

void coolDown(Role& role) { role.set_arena_cool_down_end(server::now() + 600); }

// Where one was sold, the other lies then.
void haveTwoToSell(Role& role) {
  // Emptied first, so that bag_cell_0 can only be one of these two. If a repeated tap sold the
  // other as well, belongingsOf() would count fewer items.
  role.mutable_bag()->clear_celllst();
  give(role, {server::item(101, 3), server::item(201, 3)});
}

// Deeds done on the way count as well, but alike in both runs of buyEach(). So TenMoreDraws has
// its first draw behind it when the trouble starts, and only again_btn meets it.
const std::vector<Purchase> kPurchases = {
    {"Sale", ENTRY_ROLE, {}, {"bag_cell_0", "ItemInfoPanel/use_btn"}, "", 0, haveTwoToSell},
    {"Coins", ENTRY_BUY_COINS, {}, {"BuyCoinPanel/buy_btn", "CommonDialog/yes_btn"}},
    {"Stamina", 0, {}, {"manual_add_btn", "CommonDialog/yes_btn"}},
    {"MarketGood", ENTRY_BLACK_MARKET, {}, {"item_0", "buy_btn", "CommonDialog/yes_btn"}},
    {"NewMarket", ENTRY_BLACK_MARKET, {}, {"refresh_btn", "CommonDialog/yes_btn"}},
    {"LimitedGood", ENTRY_LIMITED_STORE, {}, {"item_1", "buy_btn", "CommonDialog/yes_btn"}},
    {"Money", ENTRY_GOLD_STORE, {}, {"item_0"}},
    {"FreeDraw", ENTRY_LOTTERY, {}, {"gold_lottery_layout"}},
    {"TenMoreDraws",
     ENTRY_LOTTERY,
     {"LotteryPanel/coin_lottery_layout", "coin_batch_lottery_img"},
     {"again_btn"},
     "again_btn"},
    {"SoulCard", ENTRY_SOUL_CARDS, {}, {"card_0"}, "", 8},
    {"Fragments", ENTRY_FRAGMENTS, {"cell_0"}, {"do_btn"}},
    {"Evolution", ENTRY_EVOLUTION, {}, {"evolution_btn"}},
    {"Element",
     ENTRY_ELEMENTS,
     {},
     {"AttrStrengthenInfoPanel/strengthen_btn", "AttrStrengthenPanel/strengthen_btn"}},
    {"Genes", ENTRY_GENES, {}, {"gen_btn"}, "CGenStrengthenEffectPanel/offer_layout"},
    {"Refit", ENTRY_REFIT, {}, {"refit_btn"}},
    {"Mount", ENTRY_REFIT, {"tab_shoes_btn", "tab_armor_btn"}, {"cell_0", "compose_or_mosaic_btn"}},
    {"Sweep", ENTRY_WAR_MAP, {}, {"war_map_cell_0", "sweep_btn"}, "CSweepInfoPanel/exp_txt"},
    {"Supplies", ENTRY_WAR_MAP, {"medicine_supply_btn"}, {"CBuyItemPanel/buy_one_btn"}},
    {"ArenaFight", ENTRY_ARENA, {}, {"buy_btn", "CommonDialog/yes_btn"}},
    {"ArenaWait", ENTRY_ARENA, {}, {"clean_btn", "CommonDialog/yes_btn"}, "", 0, coolDown},
    {"ArenaGoods", ENTRY_ARENA, {"exchange_btn"}, {"refresh_btn", "CommonDialog/yes_btn"}},
    {"Opponent", ENTRY_ARENA, {}, {"match_btn"}, "hand_challenge_btn"},
    {"EliteReset", ENTRY_ELITE_STAGES, {}, {"refresh_btn", "CommonDialog/yes_btn"}},
    {"Gen", ENTRY_OUTSKIRTS, {"infinit_entry_btn", "enter_btn"}, {"gen_1/cost_btn"}},
};

// Most of these end in another scene, from which leave() has to bring him back to the city before
// the next one.
const std::vector<Purchase> kStarts = {
    {"Stage", ENTRY_WAR_MAP, {"war_map_cell_0"}, {"CLevelEnterPanel/enter_btn"}},
    {"Companion",
     ENTRY_WAR_MAP,
     {"war_map_cell_0", "fight_together_btn", "FriendHelpPanel/table"},
     {"do_auto_add_btn"}},
    {"EliteStage", ENTRY_ELITE_STAGES, {"elite_war_cell_1"}, {"EliteWarEntryPanel/enter_btn"}},
    {"Endless", ENTRY_OUTSKIRTS, {"infinit_entry_btn", "enter_btn"}, {"enter_btn"}},
    {"Tower", ENTRY_TOWER, {"normal_btn"}, {"enter_btn"}},
    {"Arena", ENTRY_ARENA, {"match_btn"}, {"hand_challenge_btn"}},
};

// What a second payment would change. A point of stamina may come by itself meanwhile.
std::string belongingsOf(const Role& role) {
  // Made as text, so that a failed comparison shows at once what differs. Stamina is divided as a
  // whole number: 80 to 84 all read as 16, which hides a point gained by waiting. The day's record
  // enters by its serialized size, so that an entry added twice to one of its lists shows.
  uint32_t items = 0;
  for (const CSBagCellInfo& cell : role.bag().celllst()) items += cell.iteminfo().itemcnt();
  std::ostringstream text;
  text << role.gold().gold() << " gold, " << role.player().coin() << " coins, "
       << role.player().remainmanual() / 5 << " times 5 stamina, " << role.arena_coins()
       << " medals, " << items << " items, " << role.weapons().weapons_size() << " weapons, "
       << role.daily().ByteSizeLong() << " bytes of the day";
  return text.str();
}

void beRich(Role& role) { give(role, {server::gold(500), server::coins(5000)}); }

// Puts serve() between game and server, to hold back answers or cut the link as m_trouble demands.
// buy() sets the trouble just before the paying taps and clears it once no deed is owed.
class PayingTest : public PlacesTest {
protected:
  PayingTest() {
    game.keepInStep([this] { serve(); });
  }

  // Buys everything twice from the same role: first undisturbed, to learn what one purchase
  // changes and which deeds it takes, then under the trouble, which must come to the same. The
  // role is put back after each run, so that no purchase depends on the one before.
  void buyEach(const std::vector<Purchase>& purchases, const Trouble& trouble) {
    enterOpenCity([](Role& role) {
      makeVeteran(role);
      role.mutable_player()->set_viplv(9);
      role.mutable_player()->set_remainmanual(80);
      role.mutable_daily()->add_elite_stages_won(6);
      for (const uint32_t rival : {0, 1, 2, 3, 4}) role.add_friends(server::rivalUin(rival));
      role.mutable_lottery()->set_free_coin_draw(server::now() + server::kSecondsOfDay);
    });
    for (const Purchase& purchase : purchases) {
      SCOPED_TRACE(purchase.name);
      // A copy, which stays as it is while the stored role changes.
      const Role before = storedRole();
      game.forget();
      buy(purchase);
      const auto answers = answeredDeeds();
      const std::string once = belongingsOf(storedRole());
      // Two runs in which nothing was bought would also be equal.
      EXPECT_THAT(answers, testing::Not(testing::IsEmpty()));
      leave();

      restore(before);
      game.forget();
      buy(purchase, trouble);
      EXPECT_EQ(belongingsOf(storedRole()), once);
      EXPECT_EQ(answeredDeeds(), answers);
      EXPECT_THAT(game.log(), testing::Not(testing::Contains(testing::StartsWith("-->Cmd="))))
          << "he has paid, and hears of a refusal";
      leave();
      restore(before);
    }
  }

  // The command of the oldest deed that is not answered; 0 for none.
  static uint32_t owedDeed() {
    // Only the first deed met is kept, as 0 stands for none found yet.
    uint32_t command = 0;
    the<Backlog>().forEachOwed([&](const VCli2LogicSvrMsg& request) {
      if (command == 0 && Backlog::isDeed(request)) command = request.msg_head().msgid();
    });
    return command;
  }

  // Since game.forget().
  std::vector<uint32_t> answeredDeeds() const {
    std::vector<uint32_t> commands;
    // Reads the commands out of the game's log: from "[trace]recv cmd 1234" it takes 1234, as
    // stoul stops at the first character that is no digit. isDeed() wants a request, so one is
    // made with nothing but this number in its head.
    constexpr std::string_view kAnswer = "[trace]recv cmd ";
    for (const std::string& line : game.log()) {
      if (!line.starts_with(kAnswer)) continue;
      VCli2LogicSvrMsg request;
      request.mutable_msg_head()->set_msgid(
          static_cast<uint32_t>(std::stoul(line.substr(kAnswer.size()))));
      if (Backlog::isDeed(request)) commands.push_back(request.msg_head().msgid());
    }
    return commands;
  }

  void serve() {
    // The exchange remembers the present deed and compares it with the last one, so the wait
    // starts anew whenever another command becomes the oldest owed.
    if (const uint32_t owed = owedDeed(); owed != std::exchange(m_owed, owed)) {
      m_owedSince = eng::clock().milliseconds();
      // Taking the flag away as it is read cuts the link just once, right after the deed was sent;
      // the reconnect that follows is left alone.
      if (owed != 0 && std::exchange(m_trouble.isLinkLost, false)) cutLink();
    }
    const double waited = static_cast<double>(eng::clock().milliseconds() - m_owedSince) / 1000;
    // The server does not step at all meanwhile, so other answers are late too. With no deed owed
    // it steps without delay.
    if (m_owed != 0 && waited < m_trouble.lag) return;
    // Without it the two runs of buyEach() could draw different things, and their belongings would
    // differ with no second payment.
    eng::random().seed(1);  // the same luck each time
    stepServer();
  }

  void restore(const Role& before) {
    changeRole([&](Role& role) {
      // The digest goes with the login now in force, not with what he owns, so it is kept when the
      // older role comes back.
      const std::string key = role.quick_login_digest();
      role = before;
      role.set_quick_login_digest(key);
    });
  }

  void buy(const Purchase& purchase, const Trouble& trouble = {}) {
    if (purchase.need) changeRole(purchase.need);
    if (trouble.isOnHisWay) leaveArea();
    if (purchase.entry != 0) the<EntryControl>().enter(purchase.entry);
    for (const char* const widget : purchase.way) tapWhenInReach(widget);
    game.run(purchase.pause);
    settle();
    // Set only after the way has settled, so that getting there is not slowed.
    m_trouble = trouble;
    std::vector<eng::Point> places;
    for (const char* const widget : purchase.pay) {
      // The place is kept rather than the widget, which may be gone or covered after the tap.
      places.push_back(placeOf(widget));
      game.tap(places.back());
    }
    // He taps while the link is down, and once more after it is back, when the deed may still be
    // owed.
    if (trouble.isLinkLost) {
      tapTenTimes(places);
      reconnect();
    }
    if (trouble.lag > 0) tapTenTimes(places);
    // More than twice the longest lag, which is 12 seconds.
    game.waitFor([] { return owedDeed() == 0; }, 30);
    // Cleared before settling, so that whatever is still asked gets its answer at once.
    m_trouble = {};
    settle();
    EXPECT_TRUE(*purchase.outcome == 0 || game.has(purchase.outcome));
  }

  // For the next one, or from the last one for that before.
  static void leaveArea() {
    CityScene* const city = the<CityControl>().getCityScene();
    // In a fight there is no city to walk through.
    if (!city) return;
    const OSDCfgMaster& areas = the<OSDCfgMaster>();
    city->moveToScene(areas.getPrevOSDCfg(city->getSceneID())->sceneid());
    city->moveToScene(areas.getNextOSDCfg(city->getSceneID())->sceneid());
  }

  // When a finger can reach it.
  eng::Point placeOf(const char* widget) {
    waitForReach(widget);
    // Taps count from the corner of the visible part: with the origin at (20, 0), a middle of
    // (500, 300) is tapped at (480, 300).
    return game.find(widget)->worldRect().middle() - eng::view().visibleOrigin();
  }

  // In the places where he has paid, and beside whatever lies there now.
  void tapTenTimes(const std::vector<eng::Point>& places) {
    // Ten pauses fill the lag: 1.2 seconds each for a lag of 12.
    const double pause = m_trouble.lag / 10;
    for (int taps = 0; taps < 10 && owedDeed() != 0; ++taps) {
      game.run(pause);
      if (m_trouble.isMixed) BasePanel::closeLoading();  // as each of them does
      // Only with a link up is the cover demanded.
      if (owedDeed() != 0 && the<QNetMgr>().IsConnect()) {
        EXPECT_TRUE(CLoadingLayer::ofPanels().get().onStage()) << "nothing covers the button";
      }
      for (const eng::Point place : places) {
        // Asked again before each tap: once the answer is there, a tap would be a new purchase and
        // rightly cost something.
        if (owedDeed() != 0) game.tap(place);
      }
      if (owedDeed() != 0) game.tap(eng::Point{5, 5});
    }
  }

  void leave() {
    const auto isThere = [] { return !SceneManager::sharedSceneManager().isLoading(); };
    game.waitFor(isThere, 20);
    // A purchase may have led into a fight, which must be left before the city's panels can be
    // cleared.
    if (!BaseScene::running()->isCity()) {
      the<CityControl>().returnToCity();
      game.waitFor([&] { return BaseScene::running()->isCity() && isThere(); }, 20);
    }
    BaseScene::running()->cleanUI();
    settle();
    game.waitFor(isThere, 20);  // he may have been on his way
  }

private:
  Trouble m_trouble{};
  uint32_t m_owed = 0;
  int64_t m_owedSince = 0;
};

// Nobody has closed the link, but nothing comes any more. The player does not wait for ever, also
// when it happens again while he is still being told that the link is back.
TEST_F(PayingTest, ASilentServerIsALostLink) {
  enterOpenCity(beRich);
  const uint32_t gold = storedRole().gold().gold();
  the<EntryControl>().enter(ENTRY_BUY_COINS);
  settle();
  game.tap(placeOf("BuyCoinPanel/buy_btn"));
  const eng::Point yes = placeOf("CommonDialog/yes_btn");
  const auto isTold = [] { return the<CommonDialog>().isOpen(); };
  // From here on requests get no answer, though the link stays up.
  game.keepInStep([] {});
  game.tap(yes);
  ASSERT_TRUE(game.waitFor(isTold, 40));

  // The server answers until the game reports the link, then falls silent again while that message
  // is open.
  game.keepInStep([&] {
    if (!isTold()) stepServer();
  });
  game.tap("CommonDialog/yes_btn");
  ASSERT_TRUE(game.waitFor(isTold, 10));
  EXPECT_NE(owedDeed(), 0u);
  game.run(40);

  game.keepInStep([this] { stepServer(); });
  game.tap("CommonDialog/yes_btn");
  reconnect();
  settle();
  EXPECT_FALSE(BasePanel::getIsInLoading());
  // The price of one purchase, though the deed went through two losses.
  EXPECT_EQ(gold - storedRole().gold().gold(), 10u);
}

class PaidOnceTest : public PayingTest, public testing::WithParamInterface<Trouble> {};

// --- In a fight

const Purchase kRevival = {"Revival", 0, {}, {"revive_btn", "CommonDialog/yes_btn"}};
const Purchase kRefill = {"Refill", 0, {}, {"fill_btn", "CommonDialog/yes_btn"}};
const Purchase kMedicine = {"Medicine", 0, {"medical_btn"}, {"buy_one_btn"}};

TEST_P(PaidOnceTest, Rescues) {
  goTo(placeCalled("Stage"), beRich);
  const auto expectPrice = [this](const Purchase& purchase) {
    SCOPED_TRACE(purchase.name);
    // Drops the deeds of the purchase before, so that exactly one answer is left to count.
    game.forget();
    buy(purchase, GetParam());
    EXPECT_EQ(answeredDeeds().size(), 1u);
  };
  kill(hero());
  expectPrice(kRevival);
  EXPECT_FALSE(hero().checkIsDied());
  expectPrice(kMedicine);
  holdFire();
  // Lets the gun run empty within the second that follows, as the refill needs.
  hero().gun().setBulletTime(0.1f);
  game.run(1);
  holdFire(false);
  expectPrice(kRefill);
  EXPECT_FALSE(hero().gun().isEmpty());
}

// The war ends for whoever loses the link: then he pays nothing.
TEST_P(PaidOnceTest, ARevivalInTheWar) {
  goTo(placeCalled("WorldBoss"), beRich);
  const uint32_t gold = storedRole().gold().gold();
  kill(hero());
  buy(kRevival, GetParam());
  // One revival costs 20 here.
  EXPECT_EQ(gold - storedRole().gold().gold(), GetParam().isLinkLost ? 0u : 20u);
  EXPECT_EQ(hero().checkIsDied(), GetParam().isLinkLost);
}

class RevivalTest : public PayingTest {
protected:
  void beRevived() {
    // Asked again and again by waitFor(), so each step tries to kill him until the prompt appears.
    const auto falls = [this] {
      kill(hero());  // once the last revival no longer protects him
      return game.has("revive_btn");
    };
    ASSERT_TRUE(game.waitFor(falls, 20));
    const std::string price = game.textOf("gold_icon/num_txt");
    const uint32_t before = storedRole().gold().gold();
    buy(kRevival);
    // The label has the form "x20", so the gold that is gone is brought into it too.
    EXPECT_EQ("x" + std::to_string(before - storedRole().gold().gold()), price);
    m_prices.push_back(price);
  }

  std::vector<std::string> m_prices;
};

TEST_F(RevivalTest, CostsWhatItsPromptSaysAlsoAfterALostLinkAndInTheNextFight) {
  goTo(placeCalled("Stage"), beRich);
  beRevived();
  cutLink();
  reconnect();
  beRevived();
  leave();
  // goTo() would enter the game afresh; these two steps go on from the city that leave() reached.
  setOutFor(placeCalled("Arena"));
  arriveAt(placeCalled("Arena"));
  beRevived();
  // A new fight starts at the first price again, while the second revival of one fight, even
  // across a lost link, has another.
  EXPECT_EQ(m_prices[2], m_prices[0]);
  EXPECT_NE(m_prices[1], m_prices[0]);
}

TEST_P(PaidOnceTest, Purchases) { buyEach(kPurchases, GetParam()); }
TEST_P(PaidOnceTest, Starts) { buyEach(kStarts, GetParam()); }

INSTANTIATE_TEST_SUITE_P(, PaidOnceTest, testing::ValuesIn(kTroubles),
                         testing::PrintToStringParamName());

}  // namespace
