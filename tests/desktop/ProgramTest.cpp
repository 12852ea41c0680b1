// The program itself, started as ./play starts it where there is no display: with its server as a
// process of its own, real sockets and a user's folder.
#include <arpa/inet.h>
#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <fstream>
#include <sstream>
#include <thread>

#include "Classes/game/tutorial/Lesson.h"
#include "Classes/socket/wire/Seal.h"
#include "tests/kit/Complaint.h"
#include "tests/kit/OnlineGame.h"
#include "tests/kit/OwnAddress.h"
#include "tests/kit/Wait.h"
#include "tests/update/Package.h"

namespace {

namespace fs = std::filesystem;
using testing::AllOf;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

constexpr uint16_t kDirectoryPort = 18080;

// Another program that listens at this address.
class Squatter {
public:
  explicit Squatter(uint16_t port) : m_socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in where{};
    where.sin_family = AF_INET;
    where.sin_port = htons(port);
    inet_pton(AF_INET, kit::ownAddress().c_str(), &where.sin_addr);
    EXPECT_EQ(bind(m_socket, reinterpret_cast<sockaddr*>(&where), sizeof where), 0);
    EXPECT_EQ(listen(m_socket, 1), 0);
  }
  ~Squatter() { close(m_socket); }

private:
  const int m_socket;
};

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
    fs::current_path(folder());
    setenv("XDG_DATA_HOME", folder().c_str(), 1);
    // Looking for a display leaves something in the system's own library.
    m_folder.put("leaks", "leak:libdbus");
    setenv("LSAN_OPTIONS",
           ("print_suppressions=0:suppressions=" + (folder() / "leaks").string()).c_str(), 1);
    unsetenv("DISPLAY");
    unsetenv("WAYLAND_DISPLAY");
  }

  const fs::path& folder() const { return m_folder.path(); }

  void start(const std::string& arguments = "", const std::string& program = "vondu") {
    m_output = popen(("bin/" + program + " " + arguments + " 2>&1").c_str(), "r");
    ASSERT_TRUE(m_output);
  }
  // Until game and server have both ended. Answers the exit status.
  int end() {
    for (int sign; (sign = std::fgetc(m_output)) != EOF;) terminal += static_cast<char>(sign);
    return WEXITSTATUS(pclose(m_output));
  }

  // Of the server, which is a game's child.
  static pid_t parentOf(pid_t process) {
    std::ifstream status("/proc/" + std::to_string(process) + "/stat");
    std::string ignored;
    pid_t parent = 0;
    status >> ignored >> ignored >> ignored >> parent;
    return parent;
  }

  std::string log(const std::string& name = "log.txt") const {
    std::ostringstream text;
    text << std::ifstream(folder() / "vondu" / name).rdbuf();
    return text.str();
  }
  bool waitForLog(const std::string& text, const std::string& name = "log.txt") const {
    for (int i = 0; i < 600; ++i) {
      if (log(name).find(text) != std::string::npos) return true;
      std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    return false;
  }

  // Whoever is on duty for the roles; 0 when nobody is.
  pid_t server() const {
    const int file = open((folder() / "vondu/server/roles.db.lock").c_str(), O_RDWR | O_CLOEXEC);
    struct flock lock {};
    lock.l_type = F_WRLCK;
    lock.l_len = 1;  // behind it are the players' locks, which belong to no process
    EXPECT_EQ(fcntl(file, F_GETLK, &lock), 0);
    close(file);
    return lock.l_pid;
  }

  // Other numbers than those of a process name all that there are.
  static void killOne(pid_t process) {
    if (process <= 1) throw std::runtime_error("there is no such process");
    EXPECT_EQ(kill(process, SIGKILL), 0);
  }

  std::string terminal;

private:
  const kit::TemporaryFolder m_folder;
  const kit::DirectoryResources m_resources{"http://" + kit::ownAddress() + ":" +
                                            std::to_string(kDirectoryPort) + "/dir"};
  std::FILE* m_output = nullptr;
};

const std::string kInTheLesson =
    "The game stands in scene " + std::to_string(lesson::kFirstScene) + ".\n";

TEST_F(ProgramTest, OnAnUnkindMachineItMakesARoleAndArrivesInTheFirstLesson) {
  const Squatter web(kDirectoryPort), game(kGamePort);
  setenv("http_proxy", "http://127.0.0.1:1", 1);
  setenv("DISPLAY", ":60000", 1);  // nobody's
  start();
  ASSERT_EQ(end(), 0) << terminal << log();

  const std::string picture = folder() / "vondu.png";
  EXPECT_EQ(terminal,
            "no display can be opened\n"
            "Without a display the game runs unseen for a while and leaves a picture.\n" +
                kInTheLesson + "The picture is " + picture + "\n");
  EXPECT_TRUE(fs::exists(picture));
  std::istringstream lines(log());
  for (std::string line; std::getline(lines, line);) {
    // The server's end does not show in the game's exit status.
    const bool isSanitizers = line.find("Sanitizer") != line.npos;
    const bool isKnown = line.find("no display") != line.npos;
    EXPECT_FALSE((kit::isComplaint(line) && !isKnown) || isSanitizers) << line;
  }
}

TEST_F(ProgramTest, TheServerTakesNoOtherPortForOneThatIsNone) {
  start("--game 70000", "vondu_server");
  EXPECT_EQ(end(), 2);
  EXPECT_THAT(terminal, StartsWith("70000 is no port"));
}

TEST_F(ProgramTest, AServerThatDiesCostsOneTap) {
  start("--tap ok_btn,login_btn,create_btn,yes_btn --after 40");
  ASSERT_TRUE(waitForLog("HudLayer,setDelegate"));
  const pid_t first = server();
  EXPECT_EQ(getpgid(first), first);  // Ctrl+C ends the game, and with it its server
  killOne(first);
  ASSERT_EQ(end(), 0) << terminal << log();
  EXPECT_THAT(terminal, HasSubstr(kInTheLesson));
  EXPECT_THAT(log(), HasSubstr("doQuickLoginSuccess"));
}

TEST_F(ProgramTest, AGameThatIsKilledEndsNoOther) {
  start("--after 600 >first 2>&1 &");
  end();
  ASSERT_TRUE(waitForLog("getDirURL"));
  const pid_t shared = server();
  start("--account ann --tap ok_btn,login_btn,create_btn --after 40");
  ASSERT_TRUE(waitForLog("HudLayer,setDelegate", "accounts/ann/log.txt"));
  killOne(parentOf(shared));
  EXPECT_EQ(std::system("bin/vondu --after 0 >again 2>&1"), 0);
  EXPECT_FALSE(fs::exists(folder() / "vondu/log-2.txt")) << "log.txt is that of this run";
  EXPECT_EQ(end(), 0) << terminal;
  EXPECT_THAT(terminal, HasSubstr(kInTheLesson));
  EXPECT_THAT(log("accounts/ann/log.txt"), Not(HasSubstr("DoConnectionClose")));
  kit::waitUntil("the server's end", [this] { return server() == 0; });
}

TEST_F(ProgramTest, AnUpdateOfTheCodeStartsItAnew) {
  kit::HttpServer distant;
  const std::string package = zip({{"lib/libgame.so", "code"}});
  offer(distant, package, sign(package));
  // A directory at an address of numbers would be that of the program's own server.
  const kit::DirectoryResources resources(distant.url("localhost") + "dir");
  fs::remove(folder() / "resources");
  fs::create_symlink(resources.path(), folder() / "resources");

  start("--tap yes_btn --after 10");
  EXPECT_EQ(end(), 0) << terminal;
  EXPECT_THAT(log("log-before.txt"), HasSubstr("now restart game"));
  EXPECT_THAT(log(), HasSubstr("nothing to update"));
}

TEST_F(ProgramTest, WhatItCannotMendItTellsInALine) {
  fs::create_directories(folder() / "vondu/server");
  std::ofstream(folder() / "vondu/server/roles.db") << "These are no roles, but dear to somebody.";
  start();
  EXPECT_EQ(end(), 1);
  EXPECT_THAT(terminal, AllOf(HasSubstr("roles.db: file is not a database\n"),
                              HasSubstr(folder() / "vondu/log.txt")));
  terminal.clear();
  fs::remove(folder() / "bin/vondu_server");
  start();
  EXPECT_EQ(end(), 1);
  EXPECT_THAT(terminal, HasSubstr("does not start: " + (folder() / "bin/vondu_server").string()));
}

// Whoever starts it looks at the exit status, and at the first line.
TEST_F(ProgramTest, AFailureIsNoSuccess) {
  const fs::path tables = folder() / "resources/xlscfg";
  const auto dropRows = [&tables] {
    fs::remove(tables);
    fs::copy(kit::builtResources() / "xlscfg", tables);
    fs::resize_file(tables / "PanelSoundCfg.cfg", 0);
  };
  const auto dropTable = [&tables] { fs::remove(tables / "TextCfg.cfg"); };
  const auto giveServerTheSameTables = [this] {
    const fs::path server = folder() / "bin/vondu_server";
    const fs::path program = fs::read_symlink(server);
    fs::remove(server);
    fs::copy_file(program, server);
  };
  const auto loseTemporaryFolder = [] { setenv("TMPDIR", "/gone", 1); };
  const struct {
    const char* arguments;
    int status;
    const char* terminal;
    std::function<void()> prepare = [] {};
  } cases[] = {
      {"--help 2>/dev/null", 0, "vondu ["},
      {"--what", 2, "vondu ["},
      {"--after soon", 2, "vondu ["},
      {"--after 0 --tap no_btn", 0, "Not tapped: no_btn\n", loseTemporaryFolder},
      {"--shot /dev/full", 1,
       "the picture /dev/full could not be written: No space left on device"},
      {"--shot bin/vondu", 1, "the picture bin/vondu could not be written: Text file busy"},
      {"--after 0", 0, "The picture is ", dropRows},
      {"--after 0", 1, "the table xlscfg/TextCfg.cfg is missing or damaged\n", dropTable},
      {"--after 0", 1,
       "The game's server does not start: the table xlscfg/TextCfg.cfg is missing or damaged\n",
       giveServerTheSameTables},
  };
  for (const auto& each : cases) {
    each.prepare();
    terminal.clear();
    start(each.arguments);
    EXPECT_EQ(end(), each.status) << each.arguments;
    EXPECT_THAT(terminal, StartsWith(each.terminal));
  }
  unsetenv("TMPDIR");
}

}  // namespace
