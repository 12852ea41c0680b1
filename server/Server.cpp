/*
 * Builds the directory, the store, the world and the game link around one libevent loop and runs
 * it until it is told to end. Requests are served on that loop, and a timer on it ticks the world
 * once a second.
 */
#include "server/Server.h"

#include <event2/event.h>
#include <event2/thread.h>

#include <csignal>

#include "server/Directory.h"
#include "server/GameLink.h"

namespace server {

struct Server::Parts {
  explicit Parts(const Settings& settings)
      : base(event_base_new(), event_base_free),
        directory(base.get(), settings.address, settings.httpPort, settings.packages),
        store(settings.roles),
        world(store),
        link(base.get(), world, settings.address, settings.gamePort),
        ticker(event_new(base.get(), -1, EV_PERSIST, tick, &world), event_free) {
    const timeval second{.tv_sec = 1, .tv_usec = 0};
    event_add(ticker.get(), &second);
  }

  static void tick(int, short, void* world) { static_cast<World*>(world)->tick(); }

  // The order matters: members are made from top to bottom and destroyed from bottom to top. The
  // world needs the store, and the base must outlast the events that hang on it.
  std::unique_ptr<event_base, void (*)(event_base*)> base;
  Directory directory;
  Store store;
  World world;
  GameLink link;
  std::unique_ptr<event, void (*)(event*)> ticker;
};

Server::Server(const Settings& settings) {
  std::signal(SIGPIPE, SIG_IGN);  // clients vanish while they are written to
  // Must come before the base is made, since libevent gives locks only to later ones. Without them
  // stop() could not be called from another thread.
  evthread_use_pthreads();
  m_parts = std::make_unique<Parts>(settings);
}

Server::~Server() = default;

Ports Server::ports() const {
  return {.directory = m_parts->directory.port(), .game = m_parts->link.port()};
}

void Server::run() { event_base_loop(m_parts->base.get(), EVLOOP_NO_EXIT_ON_EMPTY); }

// Not loopbreak, which a run that begins later would not notice.
void Server::stop() { event_base_loopexit(m_parts->base.get(), nullptr); }

}  // namespace server
