#include "Classes/CfgMaster/ArenaLvCfgMaster.h"

namespace {

constexpr int kHighestScore = 400;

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
  const Row* const below = rowOf(level - 1);
  const Row* const own = rowOf(level);
  const bool isTop = level > 1 && level == rows().size();
  low = isTop ? scoreOf(*own) : below ? scoreOf(*below) : 0;
  high = isTop || !own ? kHighestScore : scoreOf(*own);
  return 0;
}
