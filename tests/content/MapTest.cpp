/*
 * Gives readMap small maps written as text and checks what comes back: a filled CMapBin for a good
 * drawing, or a MapError with its line, column and words for a bad one. hasSmallIds takes the
 * place of the tables, and row pads drawn lines to their full width.
 */
#include <gmock/gmock.h>

#include "content/maps/compiler/MapText.h"

namespace {

using testing::HasSubstr;

bool hasSmallIds(std::string_view, uint32_t id) { return id < 100; }

// One row of a section, with signs from its left edge.
std::string row(const std::string& signs, size_t width = 48) {
  // signs must not be longer than width: the difference is unsigned and would wrap to a length
  // that std::string refuses by throwing.
  return "|" + signs + std::string(width - signs.size(), ' ') + "|\n";
}

TEST(MapTest, ADrawingPlacesThingsWhereTheClientLooksForThem) {
  // A sign is 40 units wide and things sit in its middle, so 48 signs make a section of 1920. The
  // > in column 2 lands at 2 * 40 + 20 = 100, the 1 in column 3 at 140, and g in the upper of two
  // rows at 40 + 20 = 60 above the bottom.
  const CMapBin map = readMap(
      "name = Yard\n"
      "g = monster 7 times 3 every 2 touch 1\n"
      "c = prop 2 drops-weapon 21\n\n" +
          row("g") + row("  >1") + "\n" + row("") + row("   gc"),
      hasSmallIds);

  EXPECT_EQ(map.name(), "Yard");
  EXPECT_EQ(map.mapw(), 2u * 1920);
  ASSERT_EQ(map.monsterlist_size(), 2);
  // Heights count down from the top of the scene, which is 720 high.
  EXPECT_EQ(map.monsterlist(0).x(), 20u);
  EXPECT_EQ(map.monsterlist(0).y(), 720u - 60);
  EXPECT_EQ(map.monsterlist(0).stage(), 1u);
  EXPECT_EQ(map.monsterlist(0).num(), 3u);
  EXPECT_EQ(map.monsterlist(1).x(), 1920u + 3 * 40 + 20);
  EXPECT_EQ(map.monsterlist(1).stage(), 2u);
  EXPECT_EQ(map.proplist(0).dropid(), 21u);
  EXPECT_EQ(map.proplist(0).droptype(), 2u);
  EXPECT_EQ(map.beginlist(0).x(), 100u);
  EXPECT_EQ(map.touchlist(0).x(), 140u);
}

TEST(MapTest, AMistakeIsNamedWithItsPlace) {
  // Lines and columns count from 1 and the left edge is column 1, so the k of row(" k") is in
  // column 3.
  const struct {
    std::string text;
    int line, column;
    const char* what;
  } cases[] = {
      {"g = monster 700\n" + row("g"), 1, 13, "no table has this monster"},
      {"g = monster x\n" + row("g"), 1, 13, "a number"},
      {"g = monster 7 twice\n" + row("g"), 1, 15, "unknown word"},
      {"g = monster 7 asleep\n" + row("g"), 1, 15, "touch"},
      {"g = monster 7 times 0\n" + row("g"), 1, 21, "could not be cleared"},
      {"g = monster 7 touch 2\n" + row("g"), 1, 1, "not in the drawing"},
      {"g = monster 7\ng = prop 1\n" + row("g"), 2, 1, "a meaning already"},
      {row(" k"), 1, 3, "what k is"},
      {"|g |\n", 1, 1, "32 or 48"},
      {row("  >", 32), 1, 4, "48 signs wide"},
      {"walk = 30\ng = monster 7\n" + row("g") + row(""), 3, 2, "nobody can get up here"},
      {"g = monster 7\n|" + std::string(43, ' ') + "g    |\n", 2, 45, "stay empty"},
      {"name = Nowhere\n", 1, 1, "a drawing"},
  };
  for (const auto& wrong : cases) {
    try {
      readMap(wrong.text, hasSmallIds);
      ADD_FAILURE() << "accepted: " << wrong.text;
    } catch (const MapError& error) {
      EXPECT_THAT(error.what(), HasSubstr(wrong.what));
      EXPECT_EQ(error.line, wrong.line) << wrong.text;
      EXPECT_EQ(error.column, wrong.column) << wrong.text;
    }
  }
}

}  // namespace
