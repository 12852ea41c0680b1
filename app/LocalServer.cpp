#include "app/LocalServer.h"

#include <chrono>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <string_view>
#include <thread>

#include "Classes/socket/ThisMachine.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

namespace {

using Time = std::chrono::steady_clock;

// For another game's server, which may be on duty before it answers.
constexpr std::chrono::seconds kPatience{5};
constexpr std::chrono::milliseconds kPause{10};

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
  m_duty.emplace(m_settings.roles);
  m_process.emplace(m_settings);
  setPortsHere([this] {
    const std::optional<Ports> ports = find();
    if (!ports) eng::logOnce("[engine]%s", problem().c_str());
    return ports.value_or(kNowhere);
  });
}

LocalServer::~LocalServer() { setPortsHere({}); }

void LocalServer::waitUntilReady() {
  if (m_process && !find()) throw std::runtime_error(problem());
}

std::string LocalServer::problem() const {
  return "The game's server does not start: " + m_process->problem();
}

std::optional<Ports> LocalServer::find() {
  if (m_process->hasEnded()) {
    eng::log("[warn]LocalServer::find,the server has ended and starts again");
    m_process.emplace(m_settings);
  }
  m_process->directory();  // waits until it answers, or knows why not
  for (const Time::time_point end = Time::now() + kPatience; Time::now() < end;) {
    if (const std::optional<Ports> ports = m_duty->ports()) return ports;
    if (m_process->hasEnded()) break;
    std::this_thread::sleep_for(kPause);
  }
  return {};
}
