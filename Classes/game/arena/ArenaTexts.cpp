/*
 * Puts together short arena lines from the player's arena state and the config tables, with a
 * defined result for a free search, an unknown rank and a missing row.
 */
#include "Classes/game/arena/ArenaTexts.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ArenaDailyAwardCfgMaster.h"
#include "Classes/game/arena/CArenaObj.h"
#include "Classes/game/rank/Places.h"

std::string matchCostText(const CArenaObj& arena) {
  const uint32_t coins = arena.nextMatchCost();
  return coins > 0 ? CVLib::formatText(TextStr(TEXT_ARENA_SEARCH_PRICE), coins)
                   : TextStr(TEXT_ARENA_SEARCH_FREE);
}

std::string myRankText(const CArenaObj& arena) {
  // Known places count from 0, so -1 stands for a rank that has not been received.
  return CArenaObj::levelNameOf(arena.state().score()) + "  " +
         placeText(arena.getMyRank().value_or(-1));
}

std::string dailyAwardText(uint32_t level, uint32_t thingType) {
  const auto* const row = the<CArenaDailyAwardCfgMaster>().GetOneCfg(static_cast<int>(level));
  if (!row) return "";
  // Without an element of this type the text is "x0", unlike the empty text for a missing row; of
  // several matching elements the last one counts.
  uint32_t count = 0;
  for (const vo::ArenaAwardElement& award : row->elmtlst()) {
    if (award.type() == thingType) count = award.cnt();
  }
  return "x" + intToString(count);
}
