// The game is closed when the server has just booked what the player has paid for or won. He starts
// it again and takes it up: nothing is lost, and nothing is paid twice.
#include "Classes/CfgMaster/PlayerEnforceCfgMaster.h"
#include "Classes/game/login/LoginScene.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Genes.h"
#include "engine/app/Director.h"
#include "tests/shake/Keeper.h"

namespace {

using server::Role;

// Deed points to methods of this class, and the class takes Deed as its parameter, so one of the
// two must be declared ahead.
class ClosedGameTest;

// One row of the table. The test goes to the place with a role changed by need, runs act, waits
// until isBooked holds for the stored role, and after the restart hands expect the role as it was
// when the game closed.
struct Deed {
  const char* name;
  const char* place;
  server::Change need;
  void (ClosedGameTest::*act)();  // there, until it is booked
  bool (*isBooked)(const Role&);
  void (ClosedGameTest::*expect)(const Role& closed);
  // Zero opens nothing: for such a row, coming home has to be enough to bring what it expects.
  unsigned entry = 0;                  // of the city, where he takes it up
  std::vector<const char*> taps = {};  // behind it

  // The name also becomes the end of the test's name, so it must be unique and hold only letters,
  // digits and underscores.
  friend void PrintTo(const Deed& deed, std::ostream* out) { *out << deed.name; }
};

class ClosedGameTest : public KeeperTest, public testing::WithParamInterface<Deed> {
public:
  // --- What he does
  void climb() { eng::director().setTimeScale(10); }
  // Nothing to do here: the fight runs on during the test's wait until the booking shows in the
  // stored role.
  void fight() {}
  void defend() {
    fightUntil([this] { return storedRole().has_defence_damage(); });
  }
  void buyRevival() {
    kill(hero());
    tapWhenInReach("revive_btn");
    tapWhenInReach("CommonDialog/yes_btn");
  }
  void strengthenGenes() {
    openEntry(ENTRY_GENES);
    tapWhenInReach("gen_btn");
  }

  // --- What he finds
  void expectClimbPaid(const Role& closed) {
    const vmsg::CSNothingLandEndRqst& climb = closed.tower_run();
    const Role now = storedRole();
    EXPECT_GT(climb.coin(), 0u);
    // An exact sum finds both mistakes. With 500 coins at the closing and a climb worth 300 he
    // must have 800; 500 would be a loss, 1100 a second payment.
    EXPECT_EQ(now.player().coin(), closed.player().coin() + climb.coin());
    EXPECT_EQ(now.player().nothinglandinfo().score(), climb.score());
  }
  void expectSerumInNextRun(const Role& closed) {
    waitForFight();
    // The serum shows only in the new fight, as a maximum above the HP in the player's own info.
    // Unchanged coins show that he did not buy it again.
    EXPECT_GT(hero().getMaxHP(), the<UserObj>().info.HP);
    EXPECT_EQ(storedRole().player().coin(), closed.player().coin());
  }
  void expectDefencePaid(const Role& closed) {
    // Ten points of damage bring one coin, so 1230 points bring 123.
    EXPECT_EQ(storedRole().player().coin(), closed.player().coin() + closed.defence_damage() / 10);
  }
  void expectRevivalPaidBack(const Role& closed) {
    EXPECT_EQ(storedRole().gold().gold(), closed.gold().gold() + closed.fight().paid());
  }
  void expectOffer(const Role& closed) {
    // haveOnePrice() gave him exactly one price, so zero proves that it was taken, and that he
    // could not pay for a second offer.
    EXPECT_EQ(closed.player().coin(), 0u);
    ASSERT_TRUE(tapAny({"save_btn", "sure_btn"})) << "he is not asked again";
    settle();
    EXPECT_EQ(storedRole().genes().SerializeAsString(), closed.gene_offer().SerializeAsString());
  }

protected:
  void closeAndStartAgain() {
    // climb() leaves the game at ten times its speed, and takeHome() fails if the city does not
    // run at 1.
    eng::director().setTimeScale(1);
    logOutFor("Max");
    game.run(0.1);
    waitForScene(LoginScene::kSceneID);
    restartServer();  // it ends with the only game
    takeHome();
  }
};

bool hasClimbed(const Role& role) { return role.has_tower_run(); }

void haveLift(Role& role) {
  constexpr uint32_t kRushGen = 5;
  giveEverything(role);
  role.mutable_player()->mutable_nothinglandinfo()->set_floor(11);
  role.add_bought_gens(kRushGen);
}

void haveDefenceSerum(Role& role) {
  constexpr uint32_t kDefenceGen = 2;
  role.add_bought_gens(kDefenceGen);
}

// The first strengthening takes his last coin.
void haveOnePrice(Role& role) {
  const auto level = static_cast<uint32_t>(role.player().level());
  // The price is that of his own level, so the level must have a row in the configuration.
  role.mutable_player()->set_coin(
      rules::genePrice(*the<CPlayerEnforceCfgMaster>().GetCfgByLev(level), vmsg::GENE_REGULAR));
}

using Test = ClosedGameTest;

const Deed kDeeds[] = {
    {"Climb",
     "GoldFloor",
     giveEverything,
     &Test::climb,
     hasClimbed,
     &Test::expectClimbPaid,
     ENTRY_TOWER,
     {"normal_btn", "cancel_btn", "enter_btn"}},
    {"LiftSerum",
     "Tower",
     haveLift,
     &Test::fight,
     hasClimbed,
     &Test::expectClimbPaid,
     ENTRY_TOWER,
     {"normal_btn", "cancel_btn", "enter_btn"}},
    {"OtherSerum",
     "Endless",
     haveDefenceSerum,
     &Test::fight,
     [](const Role& role) { return role.has_fight(); },
     &Test::expectSerumInNextRun,
     ENTRY_OUTSKIRTS,
     {"infinit_entry_btn", "enter_btn", "enter_btn"}},
    {"Defence", "Defence", giveEverything, &Test::defend,
     [](const Role& role) { return role.has_defence_damage(); }, &Test::expectDefencePaid},
    {"Revival", "WorldBoss", giveEverything, &Test::buyRevival,
     [](const Role& role) { return role.fight().paid() > 0; }, &Test::expectRevivalPaidBack},
    {"Genes", "City", haveOnePrice, &Test::strengthenGenes,
     [](const Role& role) { return role.has_gene_offer(); }, &Test::expectOffer, ENTRY_GENES},
};

TEST_P(ClosedGameTest, NothingIsLostNorPaidTwice) {
  const Deed& deed = GetParam();
  goTo(placeCalled(deed.place), deed.need);
  (this->*deed.act)();
  ASSERT_TRUE(game.waitFor([&] { return deed.isBooked(storedRole()); }, 60));
  // This copy is the measure for all that follows, so it has to be taken after the booking and
  // before the game closes.
  const Role closed = storedRole();
  closeAndStartAgain();
  if (deed.entry) openEntry(deed.entry);
  for (const char* const widget : deed.taps) tapWhenInReach(widget);
  settle();
  // Another second lets a late or second payment arrive before the role is read.
  game.run(1);
  (this->*deed.expect)(closed);
}

INSTANTIATE_TEST_SUITE_P(, ClosedGameTest, testing::ValuesIn(kDeeds),
                         testing::PrintToStringParamName());

}  // namespace
