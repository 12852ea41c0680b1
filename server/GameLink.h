#pragma once
// The clients' TCP connections: takes their requests out of the stream, hands them to the world and
// sends what the world says. It checks every byte that comes in, and drops clients that do not read
// what they are sent.

#include <cstdint>
#include <list>
#include <memory>
#include <string>

#include "Classes/socket/wire/FrameRing.h"
#include "server/World.h"

struct bufferevent;
struct event_base;
struct evconnlistener;

namespace server {

class GameLink {
public:
  // Port 0 takes any that is free. Throws std::system_error when the address cannot be listened on.
  GameLink(event_base* base, World& world, const std::string& address, uint16_t port);
  ~GameLink();

  uint16_t port() const;

private:
  struct Peer {
    GameLink& link;
    Session& session;
    std::unique_ptr<bufferevent, void (*)(bufferevent*)> stream;
    FrameRing ring{};
    bool closing = false;
  };

  void accept(int descriptor);
  void read(Peer& peer);
  void takeRequest(Peer& peer, std::string_view frame);
  static void send(Peer& peer, const vmsg::VLogicSvr2CliMsg& message);
  void dropClosing();

  event_base* m_base;
  World& m_world;
  std::list<Peer> m_peers;
  std::unique_ptr<evconnlistener, void (*)(evconnlistener*)> m_listener;
};

}  // namespace server
