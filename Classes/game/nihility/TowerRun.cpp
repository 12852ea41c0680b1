/*
 * Keeps the totals of one climb while scenes come and go. begin() wipes everything and, with a
 * rush gen, pays for the skipped floors; resume() wipes it too and then fills in what the server
 * remembers. Afterwards the scenes add score, coins and packages, and report() packs the totals
 * into a message. Score and coins go through rules::capped() whenever they change.
 */
#include "Classes/game/nihility/TowerRun.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/NihilityPackageCfgMaster.h"
#include "Classes/CfgMaster/NihilityScoreCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/rules/Runs.h"

namespace {

// Holds for packages won here and for those of a resumed climb alike, as both pass through
// addAwarFloor(), which drops further ones.
constexpr size_t kMostAwardFloors = 100;

double scoreAddOf(const vmsg::CSWeapon& weapon) {
  const auto* const row = the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon.cfgid());
  return row ? static_cast<double>(weapon.level()) * row->scoreadd() : 0;
}

}  // namespace

// --- The beginning

void TowerRun::begin(const vmsg::CSInfiniteGenInfo& gens) {
  *this = {};
  m_boosts = RunBoosts(gens, RunBoosts::Weapon::BESIDE_HIS_OWN);
  if (!m_boosts.rushFloor()) return;
  m_needRush = true;
  m_floor = *m_boosts.rushFloor();
  countRushAward();
}

// Goes over the floors below m_floor, which itself is still to be fought. A rush to floor 4 pays
// for 1, 2 and 3, so the coins come to (1 + 2 + 3) * kStagesOfFloor * nihilitybasegold before the
// gens raise them.
void TowerRun::countRushAward() {
  for (uint32_t floor = 1; floor < m_floor; ++floor) {
    rollPackage(floor);
    // The first factor is widened so that the whole product is reckoned in 64 bits.
    addCoin(uint64_t{rules::kStagesOfFloor} * floor * the<CGlobalCfg>().row().nihilitybasegold());
    if (const auto* const row = the<CNihilityScoreCfgMaster>().GetNihilityScoreCfgByLev(floor))
      addScore(row->score());
  }
  finishFloor();
}

void TowerRun::resume(const vmsg::CSNothingLandHistoryRsp& history) {
  begin({});
  // The limit is applied before the step up, so the floor never passes the top one. If the top
  // were 50, a history of 7 would give 8, and one of 50 would give 49 + 1 = 50.
  m_floor = std::min(history.floor(), rules::topFloor() - 1) + 1;
  m_score = rules::capped(history.score());
  m_coin = rules::capped(history.coin());
  m_floorScore = history.floorscore();
  m_lastEvolutionCnt = history.evolutioncnt();
  for (const uint32_t floor : history.awardfloor()) addAwarFloor(floor);
}

// --- On a floor

void TowerRun::addScore(uint32_t points) {
  constexpr double kBase = SYSTEM_RATIO_BASE;
  // The two raises multiply. With a tenth of the base from the gens and a fifth from the weapon,
  // 100 points become 100 * 1.1 * 1.2 = 132; each factor carries the base once, hence the division
  // by its square.
  const double raise =
      (kBase + m_boosts.getScoreAdd()) * (kBase + scoreAddOf(m_boosts.loadout().weapon()));
  m_score = rules::capped(m_score + points * raise / (kBase * kBase));
}

void TowerRun::addCoin(uint64_t coins) {
  m_coin = rules::capped(static_cast<double>(m_coin) + rules::raised(coins, m_boosts.getCoinAdd()));
}

bool TowerRun::rollPackage(uint32_t floor) {
  const auto* const range = the<CNihilityPackageCfgMaster>().GetNihilityPackageCfgByLv(floor);
  const size_t owed = range ? rules::packagesUpTo(floor) : 0;
  // Without a row nothing is owed, so this also returns before range is dereferenced below.
  if (packageCount() >= owed) return false;

  const size_t floorsLeft = size_t{range->maxlev()} - floor + 1;
  // Chance is left out once the remaining floors of the range, this one included, are just enough
  // for what is owed. With maxlev 10, floor 9 and two packages missing, 10 - 9 + 1 = 2 floors are
  // left, so this one must give.
  const bool isCertain = packageCount() + floorsLeft <= owed;
  if (!isCertain && the<CGlobalCfg>().row().nihilitydropprob() <
                        CVLib::CRandom::GetRandHaveMax(SYSTEM_RATIO_BASE))
    return false;
  addAwarFloor(floor);
  return true;
}

void TowerRun::addAwarFloor(uint32_t floor) {
  if (packageCount() < kMostAwardFloors) m_awardFloors.push_back(floor);
}

void TowerRun::climb() {
  ++m_floor;
  m_needRush = false;
}

vmsg::CSNothingLandEndRqst TowerRun::report(uint32_t evolutionUses) const {
  vmsg::CSNothingLandEndRqst totals;
  totals.set_coin(m_coin);
  // The current floor is not won yet, so the one below it is told; resume() adds the 1 again.
  totals.set_floor(m_floor - 1);
  totals.set_score(m_score);
  totals.set_evolutioncnt(m_lastEvolutionCnt + evolutionUses);
  totals.set_floorscore(m_floorScore);
  totals.mutable_awardfloor()->Add(m_awardFloors.begin(), m_awardFloors.end());
  return totals;
}
