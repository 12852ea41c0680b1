// What the server believes of a run, and what it does with the gens.
#include <set>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "server/roles/Awards.h"
#include "server/roles/Progress.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace vmsg;

constexpr uint64_t kCoins = 100000;
constexpr uint32_t kFragmentOfEndless = 2011;  // one in each package, like the next
constexpr uint32_t kStoneOfTower = 101;

// The index is the gen's place in the list that the server sends, from 0 to 5.
Request purchase(uint32_t index) {
  Request request;
  request.mutable_infiniterequest()->mutable_buygen_rqst()->set_idx(index);
  return request;
}

// True goes on with the saved run, false begins a new one.
Request towerStart(bool isContinue) {
  Request request;
  request.mutable_infiniterequest()->mutable_nothinglandstart_rqst()->set_iscontinue(isContinue);
  return request;
}

// As a report and as an end.
Request towerRun(uint32_t floor, uint32_t score, const std::vector<uint32_t>& awardFloors = {}) {
  // The coins are 700 whatever the floor, and the tests add them up for each run that is paid.
  Request request;
  auto& run = *request.mutable_infiniterequest()->mutable_nothinglandend_rqst();
  run.set_floor(floor);
  run.set_score(score);
  run.set_floorscore(score);
  run.set_coin(700);
  run.set_evolutioncnt(0);
  run.mutable_awardfloor()->Add(awardFloors.begin(), awardFloors.end());
  *request.mutable_infiniterequest()->mutable_nothinglandmission_report() = run;
  return request;
}

Request endlessRun() {
  Request request;
  // The coins and packages claimed are far more than four waves can bring, so a test can tell what
  // the server allows from what it is told.
  auto& run = *request.mutable_infiniterequest()->mutable_infiniteend_rqst();
  run.set_wavecnt(4);
  run.set_coin(9999);
  run.set_packagecnt(99);
  run.set_score(500);
  run.set_evolutioncnt(0);
  return request;
}

class RunServerTest : public WorldTest {
protected:
  std::vector<uint32_t> counts(const CSInfiniteGenInfo& gens) {
    std::vector<uint32_t> all;
    for (const CSGen& gen : gens.genlist()) all.push_back(gen.cnt());
    return all;
  }
  std::vector<uint32_t> bought() {
    return counts(max.ask(CMD_ENDLESS_QUERY_GENES).infiniterespond().infinitegeninfo_rsp());
  }
  // The score is 0 when no unfinished run is saved.
  uint32_t savedScore() {
    return max.ask(CMD_TOWER_QUERY_UNFINISHED).infiniterespond().nothinglandhistory_rsp().score();
  }

  Player& max = join("Max", [](Role& role) { role.mutable_player()->set_coin(kCoins); });
};

TEST_F(RunServerTest, AGenIsBoughtOnceAndTheLiftWaitsForTheTower) {
  max.ask(CMD_ENDLESS_BUY_GENE, purchase(1));
  max.ask(CMD_ENDLESS_BUY_GENE, purchase(5));
  EXPECT_EQ(max.refusal(CMD_ENDLESS_BUY_GENE, purchase(1)), Reason::HAVE_ALREADY);
  // There are six gens, so index 6 is the first that names none.
  EXPECT_EQ(max.refusal(CMD_ENDLESS_BUY_GENE, purchase(6)), Reason::FAILED);
  EXPECT_EQ(max.role().player().coin(), kCoins - 3000);

  using Counts = std::vector<uint32_t>;
  for (int start = 0; start < 2; ++start) {  // the first run is closed, and never told
    // Starting uses up nothing: the second start still finds both gens.
    EXPECT_EQ(counts(max.ask(CMD_ENDLESS_START).infiniterespond().infinitegeninfo_rsp()),
              (Counts{0, 1, 0, 0, 0, 1}));
  }
  max.ask(CMD_ENDLESS_END, endlessRun());
  // The end of an endless run uses up gen 1 but not gen 5, the lift, which only the tower can use.
  EXPECT_EQ(bought(), (Counts{0, 0, 0, 0, 0, 1}));
  max.ask(CMD_ENDLESS_BUY_GENE, purchase(2));
  max.ask(CMD_TOWER_START, towerStart(false));
  max.ask(CMD_TOWER_REPORT, towerRun(1, 100));  // what the lift has skipped
  // The first report after a start with the lift costs the lift alone, and gen 2 stays.
  EXPECT_EQ(bought(), (Counts{0, 0, 1, 0, 0, 0}));
  max.ask(CMD_TOWER_START, towerStart(true));
  max.ask(CMD_TOWER_REPORT, towerRun(2, 200));
  // A continued run doesn't use up gen 2 either. It goes with the first report of the next new
  // run, which has no lift.
  EXPECT_EQ(bought(), (Counts{0, 0, 1, 0, 0, 0}));
  max.ask(CMD_TOWER_START, towerStart(false));
  max.ask(CMD_TOWER_REPORT, towerRun(1, 100));
  EXPECT_EQ(bought(), Counts(6, 0));

  // The lift was used today, so it is refused although its count is 0 again. Other gens can be
  // bought again on the same day once they are used up.
  EXPECT_EQ(max.refusal(CMD_ENDLESS_BUY_GENE, purchase(5)), Reason::TOMORROW);
  advance(kSecondsOfDay);
  max.ask(CMD_ENDLESS_BUY_GENE, purchase(5));
}

TEST_F(RunServerTest, TheRandomGenTakesEveryTypeAndLendsRealWeapons) {
  std::set<uint32_t> types, weapons;
  // So many draws make it very unlikely that a type or a weapon never comes. These runs take no
  // time and earn nothing, so 100000 coins must pay for all 150 draws: a price above 666 would
  // break the test.
  for (int i = 0; i < 150; ++i) {
    const CSGen gen =
        max.ask(CMD_ENDLESS_BUY_GENE, purchase(0)).infiniterespond().buygen_rsp().genlist(0);
    types.insert(gen.type());
    if (gen.type() == vmsg::GEN_WEAPON) weapons.insert(gen.param1());
    // A gen that is still held cannot be bought again, so each pass has to start and end a run to
    // use it up.
    max.ask(CMD_ENDLESS_START);
    max.ask(CMD_ENDLESS_END, endlessRun());
  }
  EXPECT_EQ(types, (std::set<uint32_t>{1, 2, 3, 4, 5}));
  EXPECT_EQ(weapons.size(), 4u);
  for (const uint32_t id : weapons) EXPECT_TRUE(the<CWeaponCfgMaster>().GetWeaponCfgByID(id)) << id;
}

TEST_F(RunServerTest, AnEndlessRunIsPaidOnceAndNoMoreThanItsWavesAllow) {
  Request request = endlessRun();
  max.ask(CMD_ENDLESS_START);
  max.ask(CMD_ENDLESS_END, request);  // no wave takes no time
  EXPECT_EQ(max.role().player().coin(), kCoins);
  max.ask(CMD_ENDLESS_START);
  // A minute makes the four waves believable. They pay 390 coins instead of the 9999 claimed, and
  // 4 fragments instead of 99.
  advance(60);
  max.ask(CMD_ENDLESS_END, request);
  // The first end has closed the run, so the same request finds none to pay.
  EXPECT_EQ(max.refusal(CMD_ENDLESS_END, request), Reason::FAILED);
  EXPECT_EQ(max.role().player().coin(), kCoins + 390);
  EXPECT_EQ(held(max.role(), vmsg::THING_FRAGMENT, kFragmentOfEndless), 4u);

  auto& run = *request.mutable_infiniterequest()->mutable_infiniteend_rqst();
  run.set_wavecnt(0);
  run.set_score(10);
  max.ask(CMD_ENDLESS_START);
  // A run of 10 points doesn't lower the best of 500, and without a wave it adds no coins.
  EXPECT_EQ(max.ask(CMD_ENDLESS_END, request).infiniterespond().infiniteend_rsp().maxscore(), 500u);
  EXPECT_EQ(max.role().player().coin(), kCoins + 390);
}

TEST_F(RunServerTest, ATowerRunIsSavedUntilItEndsOrAnotherBegins) {
  max.ask(CMD_TOWER_REPORT, towerRun(1, 100));
  // The report above came without a started run. It is answered but not saved, so there is nothing
  // to continue.
  EXPECT_EQ(max.refusal(CMD_TOWER_START, towerStart(true)), Reason::MISSING);
  max.ask(CMD_TOWER_START, towerStart(false));
  max.ask(CMD_TOWER_REPORT, towerRun(1, 100));
  EXPECT_EQ(savedScore(), 100u);
  // A new start closes the saved run as if it had ended: its 700 coins are paid and its 100 points
  // become the best.
  max.ask(CMD_TOWER_START, towerStart(false));
  EXPECT_EQ(savedScore(), 0u);
  EXPECT_EQ(max.role().player().coin(), kCoins + 700);
  EXPECT_EQ(max.role().player().nothinglandinfo().score(), 100u);

  max.ask(CMD_TOWER_REPORT, towerRun(2, 200));
  // An endless run in between must not cost the saved tower run, which is continued next.
  max.ask(CMD_ENDLESS_START);
  max.ask(CMD_TOWER_START, towerStart(true));
  const auto bests = max.ask(CMD_TOWER_END, towerRun(500, 300, {2, 2, 9}));
  EXPECT_EQ(max.refusal(CMD_TOWER_END, towerRun(2, 300)), Reason::FAILED);
  EXPECT_EQ(savedScore(), 0u);
  // The request claims floor 500, but the best is kept at 100.
  EXPECT_EQ(bests.infiniterespond().nothinglandend_rsp().maxfloor(), 100u);
  // Two runs are paid with 700 each: the one that the second start closed and the one ended here.
  // Both count for the daily target as well.
  EXPECT_EQ(max.role().player().coin(), kCoins + 1400);
  EXPECT_EQ(held(max.role(), vmsg::THING_ITEM, kStoneOfTower), 3u);
  EXPECT_EQ(countedToday(max.role(), DAILY_TARGET_TOWER), 2u);
}

TEST_F(RunServerTest, TheTowerPaysNoMoreThanItsFloorsHold) {
  Request request = towerRun(1, ~0u, {1, 2, 3, 4, 50});
  // Only the end is changed; the report inside the same request is a copy made earlier and keeps
  // its 700.
  request.mutable_infiniterequest()->mutable_nothinglandend_rqst()->set_coin(~0u);
  max.ask(CMD_TOWER_START, towerStart(false));
  max.ask(CMD_TOWER_END, request);
  EXPECT_LT(max.role().player().coin(), kCoins + 5000);
  // Five floors with awards are claimed by a run that reached floor 1, and only two stones are
  // paid.
  EXPECT_EQ(held(max.role(), vmsg::THING_ITEM, kStoneOfTower), 2u);
  // The score sent is 4294967295, and what is stored stops at the largest signed value,
  // 2147483647.
  EXPECT_EQ(max.role().player().nothinglandinfo().score(), uint32_t{INT32_MAX});
}

}  // namespace
}  // namespace server
