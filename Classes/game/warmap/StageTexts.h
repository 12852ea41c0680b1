#pragma once
// The rows of the text tables that the screens of the stages show.

#include "Classes/basic/table/Text.h"

enum StageText {
  TEXT_SWEEP_ROUND = 601,
  TEXT_SWEPT_STAGE = 602,
  TEXT_STAGE_AHEAD_OF_TASK = 1401,
  TEXT_WIN_KILL_BOSS = 1402,
  TEXT_WIN_CLEAR_ALL = 1403,
  TEXT_WIN_COUNT = 1404,
  TEXT_WIN_KILL_COUNT = 1405,
  TEXT_WIN_IN_TIME = 1406,
  TEXT_FREE_RESET = 1410,
  TEXT_NEXT_STAR_BOX = 1421,
  TEXT_BAG_FULL = 1502,
  TEXT_FIVE_CELLS_NEEDED = 1504,
  TEXT_STAMINA_SHORT = 2008,
  TEXT_BUY_FIGHT = 2018,
};
