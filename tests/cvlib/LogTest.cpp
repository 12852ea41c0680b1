/*
 * Checks which log calls reach the engine's listener, and how the format and filter strings shape
 * a line.
 */
#include "Classes/CVLib/CVLog.h"

#include <gmock/gmock.h>

#include "engine/base/Log.h"

namespace {

using testing::ElementsAre;
using testing::MatchesRegex;

TEST(LogTest, WritesTheChosenLevelsInTheChosenForm) {
  std::vector<std::string> lines;
  eng::setLogListener([&](std::string_view line) { lines.emplace_back(line); });
  CVLib::CVLogT<CVLib::CVNullMutex> log;
  log.LogError("before the console is on");
  log.Init(true);
  // Case and blanks don't matter, and the unknown foo adds nothing to the line.
  log.SetFormatByStr(" Time| TYPE |foo");
  log.SetFilterByStr("error|info");
  log.LogError("%d lives", 3);
  log.LogWarning("not asked for");
  log.SetFormatByStr("type|fileline");
  log.SetSource("Here.cpp", 7);
  log.LogInfo("%s", std::string(9000, 'x').c_str());
  log.LogInfo("bye");
  // The listener holds a reference to the local lines, so it goes before an assertion can leave
  // the test.
  eng::setLogListener(nullptr);

  ASSERT_EQ(lines.size(), 3u);
  EXPECT_THAT(lines[0], MatchesRegex("\\[....-..-.. ..:..:..\\]\\[error\\]3 lives"));
  EXPECT_EQ(lines[1].size(), 8191u);
  EXPECT_EQ(lines[2], "[info]bye (Here.cpp:7)");
}

}  // namespace
