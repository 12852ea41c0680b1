/*
 * Runs two event loops: the game server's, which moves only when step() polls it on the caller's
 * thread, and the directory's, on its own thread. restart() replaces store, world and link over
 * the same file, while cutLinks() replaces the link alone.
 */
#include "tests/player/SteppedServer.h"

#include <event2/event.h>
#include <event2/thread.h>

#include "Classes/socket/wire/Seal.h"
#include "engine/app/Clock.h"
#include "server/Clock.h"
#include "tests/kit/OwnAddress.h"

namespace {

constexpr uint16_t kDirectoryPort = 18080;

}  // namespace

// The link is declared last and so is destroyed first, before the world it uses.
SteppedServer::Running::Running(event_base* loop, const std::filesystem::path& roles)
    : store(roles), world(store) {
  link.emplace(loop, world, kit::ownAddress(), kGamePort);
}

SteppedServer::Loop SteppedServer::newLoop() {
  // Must come before event_base_new(), or the loop gets no locks and cannot be stopped from
  // another thread.
  evthread_use_pthreads();
  return {event_base_new(), event_base_free};
}

SteppedServer::SteppedServer()
    : m_directory(m_directoryLoop.get(), kit::ownAddress(), kDirectoryPort, {}),
      m_directoryThread(event_base_loop, m_directoryLoop.get(), EVLOOP_NO_EXIT_ON_EMPTY) {
  server::setClock([] { return eng::clock().now(); });
  restart();
}

SteppedServer::~SteppedServer() {
  m_running.reset();
  server::setClock({});
  event_base_loopexit(m_directoryLoop.get(), nullptr);
  // The thread must be done before the members, its loop among them, are destroyed.
  m_directoryThread.join();
}

std::string SteppedServer::directory() {
  return "http://" + kit::ownAddress() + ":" + std::to_string(kDirectoryPort) + "/dir";
}

void SteppedServer::step() {
  // Ticks once when the time has changed, however far it jumped.
  if (std::exchange(m_lastTick, server::now()) != server::now()) world().tick();
  event_base_loop(m_gameLoop.get(), EVLOOP_NONBLOCK);
}

void SteppedServer::cutLinks() {
  m_running->link.emplace(m_gameLoop.get(), world(), kit::ownAddress(), kGamePort);
}

void SteppedServer::restart() {
  // A server that is killed takes leave of nobody.
  if (m_running) {
    for (server::Session& session : world().sessions()) session.uin = 0;
  }
  m_running.reset();
  m_running = std::make_unique<Running>(m_gameLoop.get(), m_folder.path() / "roles.db");
}
