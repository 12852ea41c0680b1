// The program itself, started as ./play starts it where there is no display: with its server as a
// process of its own, real sockets and a user's folder.
#include <gmock/gmock.h>

#include <cstdio>
#include <sstream>

#include "Classes/game/tutorial/Lesson.h"
#include "tests/kit/Complaint.h"
#include "tests/kit/OnlineGame.h"
#include "tests/kit/OwnAddress.h"

namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

// The program finds its resources beside its own folder, and there the address of its server. A
// copy of it can therefore be given an address that no other test and no running game uses.
class ProgramTest : public testing::Test {
protected:
  ProgramTest() {
    const fs::path programs = kit::builtResources().parent_path() / "bin";
    fs::create_directory(folder() / "bin");
    fs::copy_file(programs / "vondu", folder() / "bin/vondu");
    fs::create_symlink(programs / "vondu_server", folder() / "bin/vondu_server");
    fs::create_symlink(m_resources.path(), folder() / "resources");
    setenv("XDG_DATA_HOME", folder().c_str(), 1);
    unsetenv("DISPLAY");
    unsetenv("WAYLAND_DISPLAY");
  }

  const fs::path& folder() const { return m_folder.path(); }

  // Until game and server have both ended. Answers the exit status.
  int play() {
    fs::current_path(folder());
    std::FILE* const output = popen("bin/vondu 2>&1", "r");
    if (!output) return -1;
    for (int sign; (sign = std::fgetc(output)) != EOF;) log += static_cast<char>(sign);
    return pclose(output);
  }

  std::string log;

private:
  const kit::TemporaryFolder m_folder;
  const kit::DirectoryResources m_resources{"http://" + kit::ownAddress() + ":18080/dir"};
};

TEST_F(ProgramTest, WithoutADisplayItMakesARoleAndArrivesInTheFirstLesson) {
  ASSERT_EQ(play(), 0) << log;

  EXPECT_THAT(log, HasSubstr("stands in scene " + std::to_string(lesson::kFirstScene) + "."));
  EXPECT_TRUE(fs::exists(folder() / "vondu.png"));
  EXPECT_TRUE(fs::exists(folder() / "vondu/server/roles.db"));
  std::istringstream lines(log);
  for (std::string line; std::getline(lines, line);) {
    // The server's end does not show in the game's exit status.
    const bool isSanitizers = line.find("Sanitizer") != line.npos;
    EXPECT_FALSE(kit::isComplaint(line) || isSanitizers) << line;
  }
}

}  // namespace
