/*
 * Checks that StrToInt accepts a text only as one whole number, and which value and error it gives
 * otherwise.
 */
#include <gmock/gmock.h>

#include <climits>

#include "Classes/CVLib/CVStringUtils.h"

namespace {

using CVLib::CVStringUtils;

TEST(StringTest, TakesOneWholeNumberWithBlanksAround) {
  const struct {
    const char* text;
    int value;
    CVLib::ParseError error;
  } cases[] = {
      {"  +0042  ", 42, CVLib::PARSE_OK},
      {"-2147483648", INT_MIN, CVLib::PARSE_OK},
      {"2147483647", INT_MAX, CVLib::PARSE_OK},
      {"2147483648", 0, CVLib::PARSE_TOO_LARGE},
      {"-2147483649", 0, CVLib::PARSE_TOO_LARGE},
      {"12a", 0, CVLib::PARSE_NOT_A_NUMBER},
      {"1 2", 0, CVLib::PARSE_NOT_A_NUMBER},
      {"+-1", 0, CVLib::PARSE_NOT_A_NUMBER},
      {"", 0, CVLib::PARSE_EMPTY},
  };
  for (const auto& each : cases) {
    CVLib::ParseError error;
    // The error starts without a value, so StrToInt must set it on success too. With each failure
    // the result is 0.
    EXPECT_EQ(CVStringUtils::StrToInt<int>(each.text, &error), each.value) << each.text;
    EXPECT_EQ(error, each.error) << each.text;
  }
}

}  // namespace
