#include "Classes/CfgMaster/ArenaLvCfgMaster.h"

namespace {

int scoreOf(const vo::ArenaLvCfg& row) { return static_cast<int>(row.score()); }

}  // namespace

const vo::ArenaLvCfg* CArenaLvCfgMaster::GetCfgByScore(int score) const {
  const Row* const row = firstRow([&](const Row& level) { return scoreOf(level) >= score; });
  return row ? row : rowOf(rows().size());
}
