#pragma once
// The game server inside a test, in step with the game: it answers and ticks only in step(), and
// its clock is the engine's. The directory of zones has a thread of its own, since the game stands
// still while it asks there.

#include <memory>
#include <optional>
#include <thread>

#include "server/Directory.h"
#include "server/GameLink.h"
#include "server/World.h"
#include "tests/kit/Game.h"

class SteppedServer {
public:
  // The game's tables must be loaded.
  SteppedServer();
  ~SteppedServer();

  // Where games find it.
  static std::string directory();

  void step();
  // Ends all connections.
  void cutLinks();
  // Only what is stored stays.
  void restart();

  server::World& world() { return m_running->world; }

private:
  using Loop = std::unique_ptr<event_base, void (*)(event_base*)>;
  struct Running {
    Running(event_base* loop, const std::filesystem::path& roles);
    server::Store store;
    server::World world;
    std::optional<server::GameLink> link;
  };
  static Loop newLoop();

  const kit::TemporaryFolder m_folder;
  const Loop m_gameLoop = newLoop();
  const Loop m_directoryLoop = newLoop();
  server::Directory m_directory;
  std::thread m_directoryThread;
  std::unique_ptr<Running> m_running;
  int64_t m_lastTick = 0;
};
