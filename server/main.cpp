// Starts the local game server.
#include <charconv>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <exception>
#include <optional>
#include <string_view>
#include <thread>

#include "Classes/CfgMaster/CCfgLoader.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "server/Server.h"
#include "server/process/Duty.h"

namespace {

namespace fs = std::filesystem;

constexpr std::chrono::milliseconds kPause{10};

constexpr char kUsage[] =
    "vondu_server [--address IP] [--http PORT] [--game PORT] [--roles FILE] [--packages FOLDER]\n"
    "             [--until-alone]\n"
    "  --address      where it listens (127.0.0.1 when not given)\n"
    "  --http         the port of the zone directory (8080 when not given, 0 is any that is free)\n"
    "  --game         the port of the game (9000 when not given, which is where clients look for "
    "it)\n"
    "  --roles        the file that keeps the roles; without one they are gone when it ends\n"
    "  --packages     resource packages for the client's update, with their version.json\n"
    "  --until-alone  it ends with the last game that plays on these roles\n";

bool readPort(const char* text, uint16_t& port) {
  const char* const end = text + std::strlen(text);
  // The type of port sets the range: 70000 is an error here. After 80x there is none, but rest
  // stops at the x.
  const auto [rest, error] = std::from_chars(text, end, port);
  if (error == std::errc{} && rest == end) return true;
  std::fprintf(stderr, "%s is no port: those go from 0 to 65535\n", text);
  return false;
}

// Nothing when the arguments make no sense.
std::optional<server::Settings> parse(int count, char** arguments) {
  server::Settings settings;
  for (int i = 1; i < count; ++i) {
    const std::string_view name = arguments[i];
    // The one option without a value, so it must be settled before the next argument is read as
    // one.
    if (name == "--until-alone") {
      settings.isUntilAlone = true;
      continue;
    }
    const char* const value = arguments[++i];  // null after the last argument
    if (!value) return {};
    if (name == "--address") {
      settings.address = value;
    } else if (name == "--http") {
      if (!readPort(value, settings.httpPort)) return {};
    } else if (name == "--game") {
      if (!readPort(value, settings.gamePort)) return {};
    } else if (name == "--roles") {
      settings.roles = value;
    } else if (name == "--packages") {
      settings.packages = value;
    } else {
      return {};
    }
  }
  return settings;
}

// Standard output is for whoever waits for the server: it answers, or why it does not.
void tell(const std::string& line) {
  std::puts(line.c_str());
  std::fflush(stdout);
}

// False when another server answers already. One that is only starting may still fail.
bool takeDuty(server::Duty& duty) {
  while (!duty.take()) {
    // The holder tells its ports once its server is made. Until then it may still give the duty
    // up, so this asks again.
    if (duty.ports()) return false;
    std::this_thread::sleep_for(kPause);
  }
  return true;
}

// Until a signal comes, or it is over. The server lets its players leave, so that they get what
// they are owed.
template <class IsOver>
void serve(server::Server& server, const std::string& greeting, IsOver isOver) {
  sigset_t endings;
  sigemptyset(&endings);
  for (const int ending : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&endings, ending);
  // Before the loop's thread starts, since a thread inherits the mask: in an unblocked thread a
  // signal would end the process at once instead of waiting for sigtimedwait().
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);

  const std::jthread loop([&server] { server.run(); });
  tell(greeting);
  // sigtimedwait() gives -1 when the second is up, so isOver is asked about once a second; a
  // signal's number is positive and ends the loop.
  constexpr timespec kSecond{.tv_sec = 1, .tv_nsec = 0};
  while (sigtimedwait(&endings, nullptr, &kSecond) < 0 && !isOver()) continue;
  // run() has to end now, because the jthread waits for it when this function returns.
  server.stop();
}

// build/<preset>, which holds the program and the content.
fs::path buildFolder() { return fs::read_symlink("/proc/self/exe").parent_path().parent_path(); }

}  // namespace

int main(int count, char** arguments) {
  if (count == 2 && std::string_view(arguments[1]) == "--help") {
    std::fputs(kUsage, stdout);
    return 0;
  }
  const std::optional<server::Settings> settings = parse(count, arguments);
  if (!settings) {
    std::fputs(kUsage, stderr);
    return 2;
  }

  eng::setLogToConsole(false);
  eng::files().start(buildFolder() / "resources", {});
  CCfgLoader tables;
  tables.LoadAllCfg();
  if (!tables.badFile().empty()) {
    tell("the table " + tables.badFile() + " is missing or damaged");
    return 1;
  }
  // A string_view need not end in a zero, so its length goes along.
  eng::setLogListener([](std::string_view line) {
    std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
  });
  try {
    // Made before the server and so destroyed after it: nobody else gets the duty while this
    // server still exists. Without a file of roles it stays empty.
    std::optional<server::Duty> duty;
    if (!settings->roles.empty() && !takeDuty(duty.emplace(settings->roles))) {
      tell("another server is on duty for these roles");
      return 1;
    }
    server::Server server(*settings);
    const Ports ports = server.ports();
    // Before serve() prints the greeting, because ServerProcess::ports() looks for the ports again
    // once it has read that line.
    if (duty) duty->tell(ports);
    // lockUp() succeeds when no game holds its shared lock, and from then on new games wait in
    // play() until duty is gone. Without a file of roles there is no such lock, and only a signal
    // ends the server.
    serve(server, server::directoryAt(settings->address, ports),
          [&] { return settings->isUntilAlone && duty && duty->lockUp(); });
  } catch (const std::exception& error) {
    tell(error.what());
    return 1;
  }
  return 0;
}
