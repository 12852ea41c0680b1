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

}  // namespace

std::unique_ptr<server::ServerProcess> startLocalServer(const std::filesystem::path& resources,
                                                        const std::filesystem::path& userFolder) {
  std::ifstream file(resources / "dir_url.json");
  rapidjson::IStreamWrapper stream(file);
  rapidjson::Document directories;
  directories.ParseStream(stream);
  const std::string zones = eng::json::text(directories, "default");

  char address[16];
  uint16_t port = 0;
  const int found = std::sscanf(zones.c_str(), "http://%15[0-9.]:%hu/", address, &port);
  if (found != 2 || !std::string_view(address).starts_with("127.")) return nullptr;
  auto server = std::make_unique<server::ServerProcess>(server::Settings{
      .address = address, .httpPort = port, .roles = userFolder / "server" / "roles.db"});
  if (server->directory().empty() && !tellsZones(zones))
    throw std::runtime_error("The game's server does not start: " + server->problem());
  return server;
}
