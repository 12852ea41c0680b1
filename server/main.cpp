// Starts the local game server.
#include <charconv>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <exception>
#include <optional>
#include <system_error>
#include <thread>

#include "Classes/CfgMaster/CCfgLoader.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "server/Server.h"

namespace {

namespace fs = std::filesystem;

constexpr char kUsage[] =
    "vondu_server [--address IP] [--http PORT] [--roles FILE] [--packages FOLDER]\n"
    "  --address   where it listens (127.0.0.1 when not given)\n"
    "  --http      the port of the zone directory (8080 when not given)\n"
    "  --roles     the file that keeps the roles; without one they are gone when it ends\n"
    "  --packages  resource packages for the client's update, with their version.json\n";

// Nothing when the arguments make no sense.
std::optional<server::Settings> parse(int count, char** arguments) {
  server::Settings settings;
  for (int i = 1; i < count; i += 2) {
    const char* const value = arguments[i + 1];  // null after the last argument
    if (!value) return {};
    if (std::strcmp(arguments[i], "--address") == 0) {
      settings.address = value;
    } else if (std::strcmp(arguments[i], "--http") == 0) {
      const char* const end = value + std::strlen(value);
      if (std::from_chars(value, end, settings.httpPort).ptr != end) return {};
    } else if (std::strcmp(arguments[i], "--roles") == 0) {
      settings.roles = value;
    } else if (std::strcmp(arguments[i], "--packages") == 0) {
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

// Where another server is in charge already, this one waits to take over: two games on one machine
// share a server, and the one that started it may end first.
std::unique_ptr<server::Server> start(const server::Settings& settings) {
  for (bool isFirst = true;; isFirst = false) {
    try {
      return std::make_unique<server::Server>(settings);
    } catch (const std::system_error& error) {
      if (error.code() != std::errc::address_in_use) throw;
      if (isFirst) tell(error.what());
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
  }
}

// Asked to end, the server lets its players leave, so that they get what they are owed.
void serveUntilSignal(server::Server& server, const std::string& greeting) {
  sigset_t endings;
  sigemptyset(&endings);
  for (const int ending : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&endings, ending);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);

  const std::jthread loop([&server] { server.run(); });
  tell(greeting);
  int received = 0;
  sigwait(&endings, &received);
  server.stop();
}

// build/<preset>, which holds the program and the content.
fs::path buildFolder() { return fs::read_symlink("/proc/self/exe").parent_path().parent_path(); }

}  // namespace

int main(int count, char** arguments) {
  const std::optional<server::Settings> settings = parse(count, arguments);
  if (!settings) return std::fputs(kUsage, stderr), 2;

  eng::setLogToConsole(false);
  eng::files().start(buildFolder() / "resources", fs::temp_directory_path());
  if (CCfgLoader().LoadAllCfg() != 0) return tell("the game tables cannot be read"), 1;
  eng::setLogListener([](std::string_view line) {
    std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
  });
  try {
    const std::unique_ptr<server::Server> server = start(*settings);
    const std::string port = std::to_string(server->httpPort());
    serveUntilSignal(*server, "http://" + settings->address + ":" + port + "/dir");
  } catch (const std::exception& error) {
    return tell(error.what()), 1;
  }
  return 0;
}
