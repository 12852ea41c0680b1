#include "Classes/CfgMaster/ArenaLvCfgMaster.h"

namespace {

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
