#include "app/LocalServer.h"

#include <rapidjson/document.h>
#include <rapidjson/istreamwrapper.h>

#include <cstdio>
#include <fstream>
#include <stdexcept>

#include "Classes/game/login/HttpProxy.h"
#include "engine/files/Json.h"

namespace {

// Some other program may have taken the port, and say something else.
bool tellsZones(const std::string& directory) {
  std::string answer;
  return HttpProxy::bIsDoCurlOK(HttpProxy().HttpGet(directory, answer)) &&
         answer.starts_with("{\"zones\":");
}

std::string zonesAddress(const std::filesystem::path& resources) {
  std::ifstream file(resources / "dir_url.json");
  rapidjson::IStreamWrapper stream(file);
  rapidjson::Document directories;
  directories.ParseStream(stream);
  return eng::json::text(directories, "default");
}

}  // namespace

LocalServer::LocalServer(const std::filesystem::path& resources,
                         const std::filesystem::path& userFolder)
    : m_zones(zonesAddress(resources)) {
  char address[16];
  uint16_t port = 0;
  const int found = std::sscanf(m_zones.c_str(), "http://%15[0-9.]:%hu/", address, &port);
  if (found != 2 || !std::string_view(address).starts_with("127.")) return;
  m_process.emplace(server::Settings{
      .address = address, .httpPort = port, .roles = userFolder / "server" / "roles.db"});
}

void LocalServer::waitUntilReady() const {
  if (m_process && m_process->directory().empty() && !tellsZones(m_zones))
    throw std::runtime_error("The game's server does not start: " + m_process->problem());
}
