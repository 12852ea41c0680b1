/*
 * Pins down how formatText puts typed arguments into placeholders and how cutText shortens UTF-8
 * text to a number of bytes.
 */
#include "Classes/CVLib/CVFormat.h"

#include <gmock/gmock.h>

namespace {

using CVLib::cutText;
using CVLib::formatText;

TEST(FormatTest, FillsWhatFitsAndLeavesTheRest) {
  EXPECT_EQ(formatText("Level %d of %u", 3, 5u), "Level 3 of 5");
  EXPECT_EQ(formatText("%i|%lld|%llu", -1, int64_t{-5000000000}, ~uint64_t{0}),
            "-1|-5000000000|18446744073709551615");
  EXPECT_EQ(formatText("%s is %c, %x, 100%%", std::string("This"), 'A', 255),
            "This is A, ff, 100%");
  EXPECT_EQ(formatText("[%5d][%-5d][%05d][%+d][%4s]", 42, 42, -42, 42, "ab"),
            "[   42][42   ][-0042][+42][  ab]");

  EXPECT_EQ(formatText("%u", -1), "4294967295");
  EXPECT_EQ(formatText("%d and %d", 1), "1 and %d");
  EXPECT_EQ(formatText("%s", 7), "7");
  // An argument that doesn't fit its placeholder is used up all the same, so 2 goes to the second
  // %d.
  EXPECT_EQ(formatText("%d, then %d", "text", 2), "%d, then 2");
  EXPECT_EQ(formatText("%n %f %999999999d 50% off %", 1, 2), "%n %f %999999999d 50% off %");
  EXPECT_EQ(formatText("%s", "%s%n"), "%s%n");
}

TEST(FormatTest, CutsBetweenCharacters) {
  EXPECT_EQ(cutText("short", 99), "short");
  EXPECT_EQ(cutText("gr\xc3\xbc\xc3\x9f", 4), "gr\xc3\xbc");
  // The third letter takes bytes 3 and 4, so a limit of 3 drops it whole.
  EXPECT_EQ(cutText("gr\xc3\xbc\xc3\x9f", 3), "gr");
  EXPECT_EQ(cutText("\xe9\x87\x91", 2), "");
}

}  // namespace
