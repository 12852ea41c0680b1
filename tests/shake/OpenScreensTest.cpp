// A screen that was open while the day changed, or while the player bought a VIP level, shows what
// it shows to somebody who has just logged in.
#include <regex>

#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/login/UserObj.h"
#include "engine/ui/Controls.h"
#include "server/Clock.h"
#include "server/roles/Profile.h"
#include "server/roles/Rivals.h"
#include "tests/player/Belongings.h"
#include "tests/player/PanelEntries.h"
#include "tests/shake/Places.h"
#include "tests/shake/Shaking.h"

namespace {

using server::Role;

// The test parameter of OpenScreen, and a way in for the other tests. open() goes to the entry and
// makes the taps in order; the purchase is left to seen(), which taps it on the screen that
// already stands open.
struct Screen {
  unsigned entry;  // 0 for the city itself
  std::vector<const char*> taps = {};
  const char* purchase = nullptr;  // asks first, and tells then what the day allows

  // PrintToStringParamName makes a test's name of this, in which only letters, digits and
  // underscores may stand: "CArenaPanel/buy_btn" becomes "CArenaPanel_buy_btn". Names may not
  // repeat, so two screens of one entry must differ in their taps or purchase.
  friend void PrintTo(const Screen& screen, std::ostream* out) {
    *out << "Entry" << screen.entry;
    std::vector<std::string> all(screen.taps.begin(), screen.taps.end());
    if (screen.purchase) all.emplace_back(screen.purchase);
    for (std::string& tap : all) {
      std::ranges::replace(tap, '/', '_');
      *out << '_' << tap;
    }
  }
};

std::vector<Screen> screens() {
  std::vector<Screen> all = {
      {ENTRY_WAR_MAP, {"war_map_cell_0"}},
      {ENTRY_WAR_MAP, {"war_map_cell_1", "fight_together_btn"}},
      {ENTRY_ELITE_STAGES, {"elite_war_cell_0"}},
      {ENTRY_ELITE_STAGES, {}, "refresh_btn"},
      {ENTRY_ARENA, {}, "CArenaPanel/buy_btn"},
      {ENTRY_ARENA, {"exchange_btn"}, "refresh_btn"},
      {ENTRY_LOTTERY, {"vip_lottery_layout"}},
      {ENTRY_BLACK_MARKET, {"item_0"}},
      {ENTRY_BLACK_MARKET, {}, "refresh_btn"},
      {0, {}, "manual_add_btn"},
  };
  for (const unsigned entry : panelEntries({ENTRY_DAILY_AWARD})) {
    if (entry != ENTRY_FIRST_CHARGE) all.push_back({entry});  // an offer, see below
  }
  return all;
}

// He has done today whatever a day allows at his VIP level. One more would allow more.
void spendDay(Role& role) {
  makeVeteran(role);
  // Set before allowed is first asked, as each call looks the limit up in the role as it then is.
  role.mutable_player()->set_viplv(1);
  role.mutable_gold()->set_totalgoldbymoney(100);
  for (int i = 0; i < role.stages_size(); ++i)
    role.mutable_stages(i)->set_fightcnt(i % 2 ? 99 : 0);  // every second one can be entered
  const auto allowed = [&](vmsg::VIP_MODULE_ID module) { return server::privilege(role, module); };
  role.mutable_dungeon_wins()->Resize(9, allowed(vmsg::VIP_DAILY_INSTANCE));
  role.set_dungeon_day(server::today());

  constexpr uint32_t kMany = 9;
  server::Daily& day = *role.mutable_daily();
  day.set_day(server::today());
  // Resize gives its value only to elements that it adds, so counts left in place would keep their
  // old numbers.
  day.mutable_counts()->Clear();
  // One more than the highest type, so that this type too is a valid index.
  day.mutable_counts()->Resize(vmsg::DAILY_TARGET_TYPE_MAX + 1, kMany);
  day.set_vip_draws(allowed(vmsg::VIP_LOTTERY));
  day.set_market_resets(allowed(vmsg::VIP_BLACK_MARKET));
  day.set_coin_purchases(allowed(vmsg::VIP_BUY_COIN));
  day.set_elite_resets(allowed(vmsg::VIP_RESET_ELITE));
  day.set_arena_searches(kMany);
  day.set_arena_fights(kMany);
  day.set_arena_fights_bought(kMany);
  day.set_arena_refreshes(allowed(vmsg::VIP_ARENA_STORE));
  day.set_arena_award_claimed(true);
  day.set_signed_in(true);
  day.set_stamina_gift_taken(true);
  day.set_vip_award_claimed(true);
  day.set_boss_beaten(true);
  day.set_lift_taken(true);
  role.add_friends(server::rivalUin(0));
  day.add_companions(server::rivalUin(0));
  for (uint32_t slot = 0; slot < kMany; ++slot) day.add_store_slots_bought(slot);
  for (uint32_t stage = 1; stage <= 3; ++stage) day.add_elite_stages_won(stage);
  for (uint32_t layer = 1; layer <= 2; ++layer) day.add_soul_layers();
}

class ScreensTest : public PlacesTest {
protected:
  void open(const Screen& screen) {
    if (screen.entry == ENTRY_WAR_MAP)
      the<EntryControl>().enter(ENTRY_WAR_MAP);  // as the portal does
    else if (screen.entry != 0)
      openEntry(screen.entry);
    // A widget may belong to a panel that only the tap before brings up, so each is waited for.
    for (const char* const widget : screen.taps) tapWhenInReach(widget);
    rest();
  }

  void closeAll() {
    // One Escape may close just the topmost panel, hence the loop. After nine of them a panel that
    // is still open counts as a dead end, which ends the test instead of hanging it.
    for (int taps = 0; UIBoxLayer::isAnyPanelOpen(); ++taps) {
      if (taps == 9) throw std::runtime_error("no way out");
      game.hit("Escape");
      rest();
    }
  }

  // An answer may lead to another question.
  void rest() {
    for (int i = 0; i < 3; ++i) {
      settle();
      game.run(1);
    }
  }
};

// --- Held open

using Lines = std::vector<std::string>;

// Clocks go on meanwhile.
std::string describe(const eng::Node& node) {
  // Turns "12:05:09" and "3 d left" into "(clock)", but leaves a plain "15" alone, so that prices
  // and counts are still compared.
  static const std::regex kClock("[0-9]+((:[0-9]+)+| d left)");
  if (const auto* const button = dynamic_cast<const eng::ui::Button*>(&node))
    return button->name() + " " + button->title() + (button->isTouchEnabled() ? "" : " (off)");
  if (const auto* const label = dynamic_cast<const eng::ui::Label*>(&node))
    return label->name() + " " + std::regex_replace(label->text(), kClock, "(clock)");
  if (const auto* const image = dynamic_cast<const eng::ui::Image*>(&node))
    return image->name() + " " + image->pictureName();
  return "";
}

// A node that is hidden or disabled takes everything below it out of the picture. Nodes of other
// types than describe() knows add an empty line, so even their number is compared.
void look(const eng::Node& node, Lines& lines) {
  const auto* const widget = dynamic_cast<const eng::ui::Widget*>(&node);
  if (!node.isVisible() || (widget && !widget->isEnabled())) return;
  lines.push_back(describe(node));
  for (const auto& child : node.children()) look(*child, lines);
}

// What the first has and the second lacks.
Lines without(Lines lines, const Lines& others) {
  // Each line of the others strikes out one equal line at most: two equal rows against one leave
  // one over. The order of the lines plays no part.
  for (const std::string& line : others) {
    const auto same = std::ranges::find(lines, line);
    if (same != lines.end()) lines.erase(same);
  }
  return lines;
}

class OpenScreen : public ScreensTest, public testing::WithParamInterface<Screen> {
protected:
  // What the open panels say, and which of their buttons can be used.
  Lines seen() {
    Lines lines;
    look(*game.find("container_layout"), lines);
    // With a purchase, the screen is read a second time with its question open. Escape then
    // declines it, so nothing is bought and the screen stays open for the next call.
    if (!GetParam().purchase) return lines;
    game.tap(GetParam().purchase);
    rest();
    look(*game.find("container_layout"), lines);
    game.hit("Escape");
    rest();
    return lines;
  }

  // Compares in both directions, since a line may be missing as well as left over. What is held
  // must be read before closeAll(). Afterwards the screen stands open again, and the test can go
  // on to hold it over midnight.
  void expectAsWhenOpenedAnew() {
    const Lines held = seen();
    closeAll();
    comeAnew();
    open(GetParam());
    const Lines anew = seen();
    EXPECT_THAT(without(held, anew), testing::IsEmpty()) << "while it was held open";
    EXPECT_THAT(without(anew, held), testing::IsEmpty()) << "when it was opened anew";
  }

  // With nothing that the game may have kept.
  void comeAnew() {
    logOut(the<UserObj>().info.uin);
    logIn();
    // Panels that pop up by themselves after a login would otherwise be read along with the
    // screen.
    the<AutoPopControl>().clear();
    rest();
    closeAll();
  }

  // Where no way leads to the store, the channel was late with a payment.
  void buyVipLevel() {
    const uint32_t before = the<UserObj>().info.VIPLv;
    // The first button in reach leads to the shop. Without one, the level is set in the stored
    // role: 4, above the 1 from spendDay().
    if (tapAny({"gold_add_btn", "btn_charge"})) {
      rest();
      const auto& products = dynamic_cast<eng::ui::ListView&>(*game.find("RmbShopPanel/table"));
      game.tap(*products.item(1)->find("item_1"));
      rest();
      // Uncovers the screen under test again. Where the shop is itself that screen, it has to stay
      // open.
      if (GetParam().entry != ENTRY_GOLD_STORE) game.hit("Escape");
    } else {
      changeRole([](Role& role) { role.mutable_player()->set_viplv(4); });
    }
    rest();
    // Without a higher level the comparison that follows would prove nothing.
    ASSERT_GT(the<UserObj>().info.VIPLv, before);
  }
};

TEST_P(OpenScreen, FollowsTheDayAndTheVipLevel) {
  enterOpenCity(spendDay);
  open(GetParam());
  buyVipLevel();
  expectAsWhenOpenedAnew();
  const bool isOfferOfDay = GetParam().entry == ENTRY_BLACK_MARKET && !GetParam().taps.empty();
  if (isOfferOfDay) return;  // tomorrow the market sells something else
  // One second past the coming midnight: at 23:00:00 that is 3601 seconds ahead.
  advance(server::secondsUntil(server::midnightOf(server::today() + 1)) + 1);
  if (GetParam().entry == 0) {  // whoever has enough stamina is sold none
    changeRole([](Role& role) { role.mutable_player()->set_remainmanual(5); });
  }
  rest();
  expectAsWhenOpenedAnew();
}

INSTANTIATE_TEST_SUITE_P(, OpenScreen, testing::ValuesIn(screens()),
                         testing::PrintToStringParamName());

TEST_F(ScreensTest, AQuestionAboutAPriceEndsWithItsDay) {
  enterOpenCity(makeVeteran);
  const Screen kQuestions[] = {{ENTRY_BUY_COINS, {"BuyCoinPanel/buy_btn"}},
                               {ENTRY_ARENA, {"CArenaPanel/buy_btn"}},
                               {ENTRY_ARENA, {"exchange_btn", "refresh_btn"}}};
  // Each question moves the clock on by a day, so today() has to be asked anew in every round.
  for (const Screen& question : kQuestions) {
    open(question);
    EXPECT_TRUE(game.has("CommonDialog"));
    advance(server::secondsUntil(server::midnightOf(server::today() + 1)) + 1);
    rest();
    EXPECT_FALSE(game.has("CommonDialog"));
    closeAll();
  }
}

// --- What asks for money

// The way to an offer, and on from there to what is bought.
struct Offer {
  // Looked for before and after the purchase; it also names the test.
  const char* panel;
  Screen screen;
  std::vector<const char*> purchase;

  friend void PrintTo(const Offer& offer, std::ostream* out) { *out << offer.panel; }
};

const Offer kOffers[] = {
    {"CSweepCardShotPanel",
     {ENTRY_WAR_MAP, {"war_map_cell_0", "CLevelEnterPanel/sweep_btn"}},
     {"CSweepCardShotPanel/buy_btn"}},
    {"ItemLackPanel", {ENTRY_ROLE, {"weapon_cell", "auto_sel_btn"}}, {"ItemLackPanel/buy_btn"}},
    {"FirstChargePanel",
     {ENTRY_FIRST_CHARGE},
     {"FirstChargePanel/get_btn", "RmbShopPanel/item_1", "RmbShopPanel/close_btn"}},
    {"PromptPayPanel",
     {ENTRY_LOTTERY, {"vip_lottery_layout", "vip_lottery_img"}},
     {"see_privilege_btn", "VIPPanel/charge_btn", "RmbShopPanel/item_1", "RmbShopPanel/close_btn"}},
};

class OfferTest : public ScreensTest, public testing::WithParamInterface<Offer> {};

TEST_P(OfferTest, GoesWithItsPurchase) {
  enterOpenCity([](Role& role) {
    winStages(role, 3);
    role.mutable_player()->set_viplv(4);  // so that he lacks gold, not a level
    role.mutable_gold()->set_gold(0);
  });
  open(GetParam().screen);
  // Makes sure that the offer did come up; otherwise its absence at the end would pass for
  // success.
  ASSERT_TRUE(game.has(GetParam().panel));
  for (const char* const widget : GetParam().purchase) {
    tapWhenInReach(widget);
    rest();
  }
  EXPECT_FALSE(game.has(GetParam().panel));
  // Only where the screen beneath shows sweep cards: there the purchase must be visible without
  // reopening anything.
  if (game.has("sweep_card_cnt_txt")) {
    EXPECT_EQ(game.textOf("sweep_card_cnt_txt"), "x30");
  }
}

INSTANTIATE_TEST_SUITE_P(, OfferTest, testing::ValuesIn(kOffers),
                         testing::PrintToStringParamName());

}  // namespace
