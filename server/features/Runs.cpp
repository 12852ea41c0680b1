// Runs of the endless mode and of the tower, and the gens that are bought for either. The client
// fights and counts; the server keeps the bests, and the tower's run from floor to floor.
#include "Classes/rules/Runs.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CfgMaster/GenStrengthenCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/Lists.h"
#include "server/roles/Awards.h"
#include "server/roles/Belongings.h"
#include "server/roles/Fights.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

using namespace rules;
using CVLib::CRandom;

// One for each row of GenStrengthenCfg.
constexpr vmsg::GEN_STRENGTHEN_TYPE kOffers[] = {vmsg::GEN_UNDRAWN, vmsg::GEN_ATTACK,
                                                 vmsg::GEN_DEFENCE, vmsg::GEN_COINS,
                                                 vmsg::GEN_SCORE,   vmsg::GEN_RUSH};
constexpr auto kLift = static_cast<uint32_t>(std::ranges::find(kOffers, vmsg::GEN_RUSH) - kOffers);
constexpr uint32_t kOfferedRate = 2000;
constexpr uint32_t kDrawnRates[] = {1000, 2000, 3000};
constexpr uint32_t kLentWeapons[] = {310, 710, 810, 1210};
constexpr uint32_t kLentLevel = 10;
constexpr uint32_t kLowestRush = 2;

constexpr uint32_t kEndlessPackage = 45001;
constexpr uint32_t kMostEndlessPackages = 20;
constexpr uint32_t kTowerPackage = 45002;
constexpr uint64_t kContinued = 1;  // the fight's id when a climb goes on

// Well beyond what the best player can do.
constexpr int64_t kSecondsOfQuickestWave = 1;
constexpr uint32_t kMostWaves = 1000;
constexpr uint64_t kMostKillsOfWave = 20;
constexpr uint64_t kMostCoinsOfFloor = 1000;
constexpr uint64_t kMostCoinsForHeight = 400;  // on top, times the floor's number

const vmsg::CSInfiniteRequest& asked(const Call& call) { return call.request.infiniterequest(); }
vmsg::CSInfiniteRespond& answer(Call& call) { return *call.reply().mutable_infiniterespond(); }

// The same thing stands once, with the sum of its counts.
Things drawPackages(uint32_t id, size_t count) {
  Things all;
  for (size_t i = 0; i < count; ++i) {
    for (const Thing& thing : drawPackage(id)) {
      const auto same = std::ranges::find_if(
          all, [&](const Thing& each) { return each.kind == thing.kind && each.id == thing.id; });
      if (same == all.end())
        all.push_back(thing);
      else
        same->count += thing.count;
    }
  }
  return all;
}

// --- Gens. They are used up by the first that is booked of their run, not by its start: where the
// game was closed before, the run has never been.

// As it is before it is bought.
vmsg::CSGen offerOf(const Role& role, uint32_t index) {
  require(index < std::size(kOffers));
  vmsg::CSGen gen;
  gen.set_type(kOffers[index]);
  gen.set_param1(gen.type() == vmsg::GEN_UNDRAWN ? 0 : kOfferedRate);
  if (gen.type() == vmsg::GEN_RUSH)
    gen.set_param1(std::max(role.player().nothinglandinfo().floor(), kLowestRush));
  gen.set_param2(0);
  gen.set_cnt(0);
  gen.set_costcoin(known(the<CGenStrengthenCfgMaster>().GetGenStrengthenCfgByID(index)).costcoin());
  return gen;
}

vmsg::CSGen drawn(vmsg::CSGen gen) {
  gen.set_type(CRandom::GetRandHaveMax(vmsg::GEN_WEAPON));
  const bool isWeapon = gen.type() == vmsg::GEN_WEAPON;
  gen.set_param1(isWeapon ? drawOne(kLentWeapons) : drawOne(kDrawnRates));
  gen.set_param2(isWeapon ? kLentLevel : 0);
  return gen;
}

void listGens(const Role& role, vmsg::CSInfiniteGenInfo& list) {
  for (uint32_t index = 0; index < std::size(kOffers); ++index) {
    const bool isBought = has(role.bought_gens(), index);
    vmsg::CSGen& gen = *list.add_genlist();
    gen = isBought && index == kRandomGen ? role.drawn_gen() : offerOf(role, index);
    gen.set_cnt(isBought);
  }
}

void queryGens(Call& call) { listGens(call.role(), *answer(call).mutable_infinitegeninfo_rsp()); }

void buyGen(Call& call) {
  Role& role = call.role();
  const uint32_t index = asked(call).buygen_rqst().idx();
  const vmsg::CSGen offer = offerOf(role, index);
  require(!has(role.bought_gens(), index), Reason::HAVE_ALREADY);
  // It pays for the floors that it skips, so it goes once a day.
  if (offer.type() == vmsg::GEN_RUSH) {
    require(!role.daily().lift_taken(), Reason::TOMORROW);
    role.mutable_daily()->set_lift_taken(true);
  }
  take(role, coins(offer.costcoin()));
  role.add_bought_gens(index);
  if (index == kRandomGen) *role.mutable_drawn_gen() = drawn(offer);
  listGens(role, *answer(call).mutable_buygen_rsp());
}

// --- The endless mode

void startEndless(Call& call) {
  queryGens(call);
  beginFight(call.role(), vmsg::CMD_ENDLESS_START);
}

void useGensOfEndless(Role& role) {
  eraseIf(*role.mutable_bought_gens(), [](uint32_t index) { return index != kLift; });
}

// A run costs nothing but time, so it pays no more waves than fit into it.
void endEndless(Call& call) {
  const vmsg::CSInfiniteEndRqst& run = asked(call).infiniteend_rqst();
  Role& role = call.role();
  const int64_t seconds = now() - role.fight().time();
  endFight(role, vmsg::CMD_ENDLESS_START);
  useGensOfEndless(role);

  // Where the clock was set back meanwhile, nobody knows how long it was.
  const uint32_t mostWaves = seconds < 0 ? kMostWaves : bounded(seconds / kSecondsOfQuickestWave);
  const uint32_t waves = std::min(run.wavecnt(), mostWaves);
  const uint32_t mostCoins = coinsAtWave(waves, std::ranges::max(kDrawnRates));
  const Things awards =
      drawPackages(kEndlessPackage, std::min({run.packagecnt(), waves, kMostEndlessPackages}));
  give(role, coins(std::min(run.coin(), mostCoins)));
  earn(role, awards);
  role.set_best_endless_score(std::max(role.best_endless_score(), bounded(run.score())));
  uint64_t kills = 0;
  for (const uint32_t ofType : run.monstercnt()) kills += ofType;
  countKills(role, std::min(kills, waves * kMostKillsOfWave));

  auto& reply = *answer(call).mutable_infiniteend_rsp();
  reply.set_maxscore(role.best_endless_score());
  addAwards(*reply.mutable_awardlist(), awards);
}

// --- The tower

// As much of it as the tower can give.
vmsg::CSNothingLandEndRqst believed(vmsg::CSNothingLandEndRqst run) {
  run.set_floor(std::min(run.floor(), topFloor()));
  const uint32_t last = std::min(run.floor() + 1, topFloor());  // where he has fallen

  uint64_t mostCoins = 0;
  for (uint32_t floor = 1; floor <= last; ++floor)
    mostCoins += kMostCoinsOfFloor + kMostCoinsForHeight * floor;
  run.set_coin(std::min(run.coin(), bounded(mostCoins)));
  run.set_score(bounded(run.score()));
  run.set_floorscore(bounded(run.floorscore()));

  // One floor may give several.
  eraseIf(*run.mutable_awardfloor(), [last](uint32_t floor) { return floor > last; });
  run.mutable_awardfloor()->Truncate(
      std::min(run.awardfloor_size(), static_cast<int>(packagesUpTo(last))));
  return run;
}

void queryUnfinished(Call& call) {
  const vmsg::CSNothingLandEndRqst& run = call.role().tower_run();
  auto& history = *answer(call).mutable_nothinglandhistory_rsp();
  history.set_coin(run.coin());
  *history.mutable_awardfloor() = run.awardfloor();
  history.set_floor(run.floor());
  history.set_score(run.score());
  history.set_evolutioncnt(run.evolutioncnt());
  history.set_floorscore(run.floorscore());
  history.set_buybulletcnt(0);
  history.set_relivecnt(0);
}

// A climb that goes on has none. A lift is booked before anybody has fought with the others.
void useGensOfTower(Role& role) {
  if (role.fight().id() == kContinued) return;
  if (has(role.bought_gens(), kLift))
    eraseIf(*role.mutable_bought_gens(), [](uint32_t index) { return index == kLift; });
  else
    role.clear_bought_gens();
}

Things payClimb(Role& role, const vmsg::CSNothingLandEndRqst& run) {
  const Things awards = drawPackages(kTowerPackage, static_cast<size_t>(run.awardfloor_size()));
  give(role, coins(run.coin()));
  earn(role, awards);
  count(role, vmsg::DAILY_TARGET_TOWER);
  vmsg::CSNothinglandInfo& bests = *role.mutable_player()->mutable_nothinglandinfo();
  bests.set_score(std::max(bests.score(), run.score()));
  bests.set_floor(std::max(bests.floor(), run.floor()));
  bests.set_maxfloorscore(std::max(bests.maxfloorscore(), run.floorscore()));
  return awards;
}

// A new climb pays the one before, if the game was closed in it.
void startTower(Call& call) {
  Role& role = call.role();
  require(freeCells(role) > 0, Reason::BAG_FULL);
  require(freeWeaponPlaces(role) > 0, Reason::ARMOURY_FULL);
  const bool isContinued = asked(call).nothinglandstart_rqst().iscontinue() != 0;
  if (isContinued) {
    require(role.has_tower_run(), Reason::MISSING);
  } else if (role.has_tower_run()) {
    payClimb(role, role.tower_run());
    role.clear_tower_run();
  }
  take(role, stamina(the<CGlobalCfg>().row().infinitemanual()));
  beginFight(role, vmsg::CMD_TOWER_START, isContinued ? kContinued : 0);
  call.reply();
}

void saveTower(Call& call) {
  Role& role = call.role();
  if (role.fight().start() != vmsg::CMD_TOWER_START || !asked(call).has_nothinglandmission_report())
    return;
  useGensOfTower(role);
  *role.mutable_tower_run() = believed(asked(call).nothinglandmission_report());
}

void endTower(Call& call) {
  const vmsg::CSNothingLandEndRqst run = believed(asked(call).nothinglandend_rqst());
  Role& role = call.role();
  if (role.fight().id() != kContinued) role.clear_bought_gens();
  endFight(role, vmsg::CMD_TOWER_START, role.fight().id());
  role.clear_tower_run();

  auto& reply = *answer(call).mutable_nothinglandend_rsp();
  addAwards(*reply.mutable_awardlist(), payClimb(role, run));
  const vmsg::CSNothinglandInfo& bests = role.player().nothinglandinfo();
  reply.set_maxscore(bests.score());
  reply.set_maxfloor(bests.floor());
  reply.set_maxfloorscore(bests.maxfloorscore());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_ENDLESS_QUERY_GENES, queryGens},
    {vmsg::CMD_ENDLESS_BUY_GENE, buyGen},
    {vmsg::CMD_ENDLESS_START, startEndless},
    {vmsg::CMD_ENDLESS_END, endEndless},
    {vmsg::CMD_TOWER_QUERY_UNFINISHED, queryUnfinished},
    {vmsg::CMD_TOWER_START, startTower},
    {vmsg::CMD_TOWER_REPORT, saveTower},
    {vmsg::CMD_TOWER_END, endTower},
};

}  // namespace

Feature runsFeature() { return {.commands = kCommands}; }

}  // namespace server
