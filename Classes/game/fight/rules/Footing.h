#pragma once
// Where a fighter may stand, as functions of values.

#include "engine/base/Types.h"

class BlockGrid;

// His whole width stays between the area's sides, his feet between its lower and upper edge.
eng::Point keptInside(const eng::Rect& area, eng::Point place, float halfWidth);

// He stops one cell short of a block that he walks toward, and slides along it.
eng::Point stoppedByBlocks(const BlockGrid& grid, eng::Size cell, eng::Point place,
                           eng::Point velocity);

// Of a step into a blocked cell he takes the part that is free. One on whom a block was set down
// may walk out of it.
eng::Point keptOnFreeCells(const BlockGrid& grid, eng::Point from, eng::Point to);
