// The ground in cells: what blocks it, and the ways around.
#include <gmock/gmock.h>

#include "Classes/basic/map/BlockGrid.h"
#include "tests/kit/Shapes.h"

using namespace eng;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Cells of 10 x 10; each "#" is a blocker of its own. The last line is the lowest row.
BlockGrid gridOf(const std::vector<std::string>& lines) {
  BlockGrid grid({lines[0].size() * 10.f, lines.size() * 10.f}, 10, 10);
  uint64_t blocker = 0;
  for (int y = 0; y < grid.rows(); ++y) {
    for (int x = 0; x < grid.columns(); ++x) {
      // The text reads from the top down while y counts upwards, so row 0 takes the last string. A
      // blocker of 2 x 2 is small enough to stay inside the one cell it is meant for.
      if (lines[lines.size() - 1 - y][x] == '#')
        grid.getBlocksInSize(++blocker, {2, 2}, grid.gridToXY({x, y}));
    }
  }
  return grid;
}

// The way runs backwards from the centre of the destination's cell and leaves out the start. Of a
// straight run only the ends remain: from (5, 5) to (57, 2) that is (55, 5) and the first step
// (15, 5). An empty way stands for a blocked or unreachable goal, one beyond the ground, or one in
// the cell where the walker already is.
TEST(Grid, WaysGoAroundBlocksAndKeepOnlyTheirCorners) {
  const struct {
    std::vector<std::string> ground;
    Point from, to;
    std::vector<Point> way;  // the destination first
  } cases[] = {
      {{"......"}, {5, 5}, {57, 2}, {{55, 5}, {15, 5}}},
      {{"...", "...", "..."}, {5, 5}, {25, 25}, {{25, 25}, {15, 15}}},
      {{".....", ".###."}, {5, 5}, {45, 5}, {{45, 5}, {35, 15}, {15, 15}}},
      {{"#.", ".#"}, {5, 5}, {15, 15}, {{15, 15}}},      // between two corners
      {{"#.."}, {5, 5}, {25, 5}, {{25, 5}, {15, 5}}},    // out of a block
      {{"..."}, {900, 900}, {5, 5}, {{5, 5}, {15, 5}}},  // from outside
      {{"..#"}, {5, 5}, {25, 5}, {}},
      {{"..."}, {2, 2}, {8, 8}, {}},
      {{"..."}, {5, 5}, {35, 5}, {}},
      {{".#.", ".#."}, {25, 5}, {5, 15}, {}},  // a row's end is not the next one's beginning
  };
  for (const auto& each : cases)
    EXPECT_EQ(gridOf(each.ground).findWay(each.from, each.to), each.way) << each.ground.back();
}

TEST(Grid, TheNextSearchSeesWhatHasChanged) {
  BlockGrid grid = gridOf({".#."});
  // This first search has to fail, so that an answer or a search state kept from it would spoil
  // the second one.
  EXPECT_THAT(grid.findWay({5, 5}, {25, 5}), IsEmpty());
  grid.removeAllBlocks();
  EXPECT_THAT(grid.findWay({5, 5}, {25, 5}), ElementsAre(Point{25, 5}, Point{15, 5}));
}

TEST(Grid, ACellIsFreeWhenItsLastBlockerHasGone) {
  BlockGrid grid({100, 100}, 10, 10);
  // The point given is the blocker's centre. Blocker 1 covers 11 to 29 and so columns 1 and 2;
  // blocker 2 covers 21 to 39 in x and so columns 2 and 3. Column 2 is shared.
  grid.getBlocksInSize(1, {18, 18}, {20, 20});
  grid.getBlocksInSize(2, {18, 18}, {30, 20});
  EXPECT_EQ(grid.getPointInRect({25, 20}), Rect(11, 11, 18, 18));

  // Removing the same blocker twice must not count twice, or the shared column 2 would come free
  // while blocker 2 still stands on it.
  grid.removeBlocksInSize(1);
  grid.removeBlocksInSize(1);
  EXPECT_TRUE(grid.isPointCanWalk({15, 20}));
  EXPECT_FALSE(grid.isPointCanWalk({25, 20}));
  EXPECT_EQ(grid.getPointInRect({15, 20}), std::nullopt);

  // The new rectangle begins at 290 - 200 = 90, so of the whole ground it meets only the last
  // cell. The cells of its former place must be given back.
  grid.getBlocksInSize(2, {400, 400}, {290, 290});  // moved, and mostly beyond the ground
  EXPECT_TRUE(grid.isPointCanWalk({25, 20}));
  EXPECT_FALSE(grid.isPointCanWalk({99, 99}));
}

TEST(Grid, TheGroundEndsBehindItsLastCellButItsTopEdgeCanBeWalked) {
  // A width of 95 needs ten columns, the last one reaching to 100. Hence x = 99 is still ground
  // and x = 100 is not. In y the edge itself, 40, still counts, though row 3 is the last, but 40.5
  // does not.
  const BlockGrid grid({95, 40}, 10, 10);
  EXPECT_EQ(grid.columns(), 10);
  EXPECT_TRUE(grid.isPointCanWalk({99, 40}));
  EXPECT_TRUE(grid.isPointCanWalk({-30, -30}));
  EXPECT_FALSE(grid.isPointCanWalk({50, 40.5f}));
  EXPECT_FALSE(grid.isPointCanWalk({100, 5}));
}

TEST(Grid, WithoutCellsNothingIsWalkedAndNothingBreaks) {
  // No size at all, a cell width of zero that must not be divided by, and 10^12 cells, too many to
  // set up. These grids have to act as if they had no cells.
  for (BlockGrid grid : {BlockGrid(), BlockGrid({100, 100}, 0, 10), BlockGrid({1e6, 1e6}, 1, 1)}) {
    grid.getBlocksInSize(1, {20, 20}, {10, 10});
    EXPECT_EQ(grid.xyToGrid({50, 50}), GridCell());
    EXPECT_FALSE(grid.isPointCanWalk({5, 5}));
    EXPECT_THAT(grid.findWay({5, 5}, {50, 50}), IsEmpty());
  }
}

}  // namespace
