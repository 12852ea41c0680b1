/*
 * Checks how numbers become text and how names and texts are looked up by ID. A missing text reads
 * as empty and logs nothing; it is reported only through the onMissingText hook, once that is set.
 */
#include "Classes/basic/table/Text.h"

#include <limits>

#include "Classes/CfgMaster/NounCfgMaster.h"
#include "Classes/CfgMaster/TextCfgMaster.h"
#include "tests/tables/TableFiles.h"

namespace {

TEST(TextTest, NumbersAtTheirLimits) {
  EXPECT_EQ(intToString(std::numeric_limits<int>::min()), "-2147483648");
  EXPECT_EQ(intToString(std::numeric_limits<unsigned>::max()), "4294967295");
}

using TableTextTest = TableFiles;

TEST_F(TableTextTest, TextsThatAreMissingAreEmptyAndOnlyTestsHearOfThem) {
  load<CNounCfgMaster>("NounCfg",
                       "Nouncfg { Key: 12 Value: 'luck' } Nouncfg { Key: 3080 Value: 'hit' }");
  load<CTextCfgMaster>("TextCfg", "Textcfg { Key: 1 Value: 'Hello' }");
  // Two of the four types must add nothing, or the joined result would hold more than the two
  // nouns.
  EXPECT_EQ(AttrTypeStr(1) + AttrTypeStr(7) + AttrTypeStr(0) + AttrTypeStr(8), "luckhit");
  EXPECT_STREQ(TextStr(1), "Hello");
  EXPECT_STREQ(TextStr(2), "");
  EXPECT_EQ(NounStr(-1), "");
  EXPECT_THAT(lines, testing::IsEmpty());

  // Static, so that the lambda can use it without a capture and it outlives the test body.
  static std::vector<std::string> heard;
  onMissingText = [](const char* kind, int id) { heard.push_back(kind + std::to_string(id)); };
  EXPECT_STREQ(TextStr(1), "Hello");
  EXPECT_STREQ(TextStr(2), "");
  EXPECT_EQ(NounStr(-1), "");
  EXPECT_THAT(heard, testing::ElementsAre("text2", "noun-1"));
}

}  // namespace
