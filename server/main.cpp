// Starts the local game server.
#include <charconv>
#include <cstdio>
#include <cstring>
#include <exception>
#include <optional>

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

// build/<preset>, which holds the program and the content.
fs::path buildFolder() { return fs::read_symlink("/proc/self/exe").parent_path().parent_path(); }

}  // namespace

int main(int count, char** arguments) {
  const std::optional<server::Settings> settings = parse(count, arguments);
  if (!settings) return std::fputs(kUsage, stderr), 2;

  eng::setLogToConsole(false);
  eng::files().start(buildFolder() / "resources", fs::temp_directory_path());
  if (CCfgLoader().LoadAllCfg() != 0) {
    return std::fputs("the game tables cannot be read\n", stderr), 1;
  }
  // Standard output is for whoever waits for the server: one line once it answers.
  eng::setLogListener([](std::string_view line) {
    std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
  });
  try {
    server::Server server(*settings);
    std::printf("http://%s:%u/dir\n", settings->address.c_str(), server.httpPort());
    std::fflush(stdout);
    server.run();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  return 0;
}
