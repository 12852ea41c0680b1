/*
 * Finds the level of a score by taking the first row whose score reaches it, so a row's score is
 * the upper end of its level.
 */
#include "Classes/CfgMaster/ArenaLvCfgMaster.h"

namespace {

constexpr int kHighestScore = 400;  // of the top level, unless that begins higher

int scoreOf(const vo::ArenaLvCfg& row) { return static_cast<int>(row.score()); }

}  // namespace

const vo::ArenaLvCfg* CArenaLvCfgMaster::GetCfgByScore(int score) const {
  const Row* const row = firstRow([&](const Row& level) { return scoreOf(level) >= score; });
  return row ? row : rowOf(rows().size());
}

int CArenaLvCfgMaster::GetLvByScore(int score, int& level) const {
  const Row* const row = GetCfgByScore(score);
  level = row ? static_cast<int>(row->level()) : 1;
  return 0;
}

int CArenaLvCfgMaster::GetLvRange(int score, int& low, int& high) const {
  int level = 1;
  GetLvByScore(score, level);
  // With scores 100, 200 and 300, a score of 150 gives 100 to 200, and 350 gives 300 to 400.
  const bool isTop = level > 1 && level == rows().size();
  const Row* const lower = rowOf(isTop ? level : level - 1);
  const Row* const upper = isTop ? nullptr : rowOf(level);
  low = lower ? scoreOf(*lower) : 0;
  high = upper ? scoreOf(*upper) : std::max(low, kHighestScore);
  return 0;
}
