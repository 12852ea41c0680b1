#pragma once
// The whole game with a directory of servers that belongs to the test:
//
//   kit::OnlineGame game(server.directory());

#include "tests/kit/Game.h"
#include "tests/kit/Vondu.h"

namespace kit {

// The built resources, where only the address of the directory is another one.
class DirectoryResources : public TemporaryFolder {
public:
  explicit DirectoryResources(const std::string& directory) {
    constexpr char kFile[] = "dir_url.json";
    for (const auto& entry : std::filesystem::directory_iterator(builtResources())) {
      if (entry.path().filename() != kFile)
        std::filesystem::create_symlink(entry.path(), path() / entry.path().filename());
    }
    put(kFile, "{\"default\":\"" + directory + "\"}");
  }
};

class OnlineGame : DirectoryResources, public Game {
public:
  explicit OnlineGame(const std::string& directory)
      : DirectoryResources(directory), Game(makeVondu, usualFrame(), DirectoryResources::path()) {}
};

}  // namespace kit
