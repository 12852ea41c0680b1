/*
 * Accepts TCP clients and gives each a buffered stream, a ring for cutting frames and a session in
 * the world. Bytes go from the stream into the ring, whole frames through takeRequest() to the
 * world, and its messages come back through session.send. Trouble with a peer sets its closing
 * flag; dropClosing() then tells the world and destroys it. The callbacks hold pointers to peers,
 * which stay valid because a list does not move its elements.
 */
#include "server/GameLink.h"

#include <event2/buffer.h>
#include <event2/bufferevent.h>
#include <event2/event.h>
#include <event2/listener.h>
#include <event2/util.h>
#include <netinet/tcp.h>

#include <algorithm>
#include <array>

#include "Classes/socket/wire/Seal.h"
#include "server/Listener.h"

namespace server {
namespace {

constexpr int kMostPeers = 500;
// Who has left this much unread will not catch up.
constexpr size_t kMostUnread = 1 << 20;

}  // namespace

GameLink::GameLink(event_base* base, World& world, const std::string& address, uint16_t port)
    : m_base(base), m_world(world), m_listener(nullptr, evconnlistener_free) {
  sockaddr_storage where{};
  int size = sizeof where;
  if (evutil_parse_sockaddr_port(address.c_str(), reinterpret_cast<sockaddr*>(&where), &size) ==
      0) {
    // The port lies at the same place in both kinds of addresses.
    reinterpret_cast<sockaddr_in&>(where).sin_port = htons(port);
    const auto accepted = [](evconnlistener*, int descriptor, sockaddr*, int, void* self) {
      static_cast<GameLink*>(self)->accept(descriptor);
    };
    m_listener.reset(evconnlistener_new_bind(
        base, accepted, this, LEV_OPT_CLOSE_ON_FREE | LEV_OPT_CLOSE_ON_EXEC | LEV_OPT_REUSEABLE,
        kMostPeers, reinterpret_cast<sockaddr*>(&where), size));
  }
  // Also null when the address could not be parsed, as the bind was then skipped.
  if (!m_listener) throwCannotListen(address + ":" + std::to_string(port));
  restWhenFull(m_listener.get());
}

GameLink::~GameLink() {
  m_listener.reset();
  // All are marked before the first one leaves, so send() writes no farewells to peers that are
  // about to go as well.
  for (Peer& peer : m_peers) peer.closing = true;
  dropClosing();
  event_base_loop(m_base, EVLOOP_NONBLOCK);  // streams go only after what they still had to tell
}

uint16_t GameLink::port() const { return portOf(evconnlistener_get_fd(m_listener.get())); }

void GameLink::accept(int descriptor) {
  if (std::ssize(m_peers) >= kMostPeers) return void(evutil_closesocket(descriptor));

  const int on = 1;  // short news must not wait for more
  setsockopt(descriptor, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
  // Deferred callbacks run from the event loop, not from inside a read or write on the stream,
  // where dropping the peer would free what is still in use.
  bufferevent* const stream =
      bufferevent_socket_new(m_base, descriptor, BEV_OPT_CLOSE_ON_FREE | BEV_OPT_DEFER_CALLBACKS);
  if (!stream) return void(evutil_closesocket(descriptor));

  Peer& peer = m_peers.emplace_back(*this, m_world.enter(),
                                    decltype(Peer::stream)(stream, bufferevent_free));
  peer.session.send = [&peer](const vmsg::VLogicSvr2CliMsg& message) { send(peer, message); };
  const auto readable = [](bufferevent*, void* context) {
    Peer& from = *static_cast<Peer*>(context);
    from.link.read(from);
  };
  const auto ended = [](bufferevent*, short, void* context) {
    Peer& who = *static_cast<Peer*>(context);
    who.closing = true;
    who.link.dropClosing();
  };
  bufferevent_setcb(stream, readable, nullptr, ended, &peer);
  // A client that sends faster than it is answered waits.
  bufferevent_setwatermark(stream, EV_READ, 0, FrameRing::kSize);
  bufferevent_enable(stream, EV_READ | EV_WRITE);
}

void GameLink::read(Peer& peer) {
  std::array<char, FrameRing::kMaxBody> frame;
  // Reads until the stream is empty, since the callback comes again only for new data. Handling a
  // request can set closing through send(), so both loops ask for it.
  while (!peer.closing) {
    const std::span<char> room = peer.ring.room();
    const size_t count = bufferevent_read(peer.stream.get(), room.data(), room.size());
    if (count == 0) break;
    peer.ring.added(static_cast<int>(count));

    int length = 0;
    FrameRing::Taken taken = FrameRing::Taken::BODY;
    while (!peer.closing &&
           (taken = peer.ring.take(frame.data(), length)) == FrameRing::Taken::BODY) {
      takeRequest(peer, {frame.data(), static_cast<size_t>(length)});
    }
    // Nobody knows where the next frame would begin.
    if (taken == FrameRing::Taken::BAD_LENGTH) peer.closing = true;
  }
  // Comes last because it may destroy this peer, which the loops above still use.
  dropClosing();
}

void GameLink::takeRequest(Peer& peer, std::string_view frame) {
  // A frame with nothing before its check value is ignored, and the link stays open.
  if (frame.size() <= kCheckValueBytes) return;
  const size_t length = frame.size() - kCheckValueBytes;
  uint32_t check = 0;
  // The check value ends the frame, highest byte first: 0x12 and then 0x34 make 0x1234. Without
  // the cast, a byte above 0x7F could be negative and fill the upper bits with ones.
  for (const char byte : frame.substr(length)) check = check << 8 | static_cast<uint8_t>(byte);
  m_world.handle(peer.session, frame.substr(0, length), check);
}

void GameLink::send(Peer& peer, const vmsg::VLogicSvr2CliMsg& message) {
  if (peer.closing) return;
  const std::string body = message.SerializeAsString();
  const size_t length = body.size() + FrameRing::kHead;
  // The length counts the head too and goes out highest byte first: 300 is 0x012C, sent as 0x01,
  // 0x2C. Two bytes hold at most 65,535.
  const char head[] = {static_cast<char>(length >> 8), static_cast<char>(length)};
  bufferevent_write(peer.stream.get(), head, sizeof head);
  bufferevent_write(peer.stream.get(), body.data(), body.size());
  if (evbuffer_get_length(bufferevent_get_output(peer.stream.get())) > kMostUnread) {
    // Only marked, as the world may be in the middle of its work with this session; the next
    // dropClosing() removes the peer.
    peer.closing = true;
  }
}

// Whoever leaves is told to the others, which may show that one of them has stopped reading.
void GameLink::dropClosing() {
  const auto closing = [](const Peer& peer) { return peer.closing; };
  for (auto it = m_peers.begin(); (it = std::ranges::find_if(m_peers, closing)) != m_peers.end();) {
    // Must precede erase(), which destroys the peer that session.send refers to. Leaving can mark
    // peers already passed, so the search starts again from the front.
    m_world.leave(it->session);
    m_peers.erase(it);
  }
}

}  // namespace server
