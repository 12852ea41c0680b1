/*
 * Runs a server process if the content's zone address begins with 127., and otherwise leaves
 * m_process empty and the fixed ports in force. Connections and waitUntilReady both go through
 * find, which replaces an ended process before it asks for the ports; without ports the first get
 * kNowhere, the second throws.
 */
#include "app/LocalServer.h"

#include <cstdio>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <string_view>

#include "Classes/socket/ThisMachine.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

namespace {

// No program of a player's can listen there: the game hears at once that it has no server.
constexpr Ports kNowhere{.directory = 1, .game = 1};

std::string zonesAddress(const std::filesystem::path& resources) {
  std::ifstream file(resources / "dir_url.json");
  const std::string text{std::istreambuf_iterator<char>(file), {}};
  return eng::json::text(eng::json::parse(text), "default");
}

}  // namespace

LocalServer::LocalServer(const std::filesystem::path& resources,
                         const std::filesystem::path& userFolder) {
  char address[16];
  const int found = std::sscanf(zonesAddress(resources).c_str(), "http://%15[0-9.]", address);
  if (found != 1 || !std::string_view(address).starts_with("127.")) return;
  m_settings = {.address = address,
                .httpPort = 0,
                .gamePort = 0,
                .roles = userFolder / "server" / "roles.db"};
  m_process.emplace(m_settings);
  setPortsHere([this] {
    const std::optional<Ports> ports = find();
    if (!ports) eng::logOnce("[engine]%s", problem().c_str());
    return ports.value_or(kNowhere);
  });
}

// The registered function holds this object's pointer, so it has to go first.
LocalServer::~LocalServer() { setPortsHere({}); }

void LocalServer::waitUntilReady() {
  if (m_process && !find()) throw std::runtime_error(problem());
}

// Reads m_process unchecked: call it only once that is set.
std::string LocalServer::problem() const {
  return "The game's server does not start: " + m_process->problem();
}

std::optional<Ports> LocalServer::find() {
  if (m_process->hasEnded()) {
    eng::log("[warn]LocalServer::find,the server has ended and starts again");
    m_process.emplace(m_settings);
  }
  return m_process->ports();
}
