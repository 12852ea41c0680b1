/*
 * Keeps one non-blocking TCP link and cuts its byte stream into messages, each led by its length.
 * Sending appends a frame to a buffer and flushes what the system takes; receiving fills a ring
 * and takes one frame out of it per call. Nothing runs in the background, so the owner must keep
 * calling to move leftover bytes. The state decides what a send may do: after a plain destroy it
 * is refused, after a close made here it may connect again.
 */
#include "Classes/socket/TCPSocket.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <optional>
#include <utility>

#include "Classes/socket/ThisMachine.h"
#include "engine/base/Log.h"

namespace {

constexpr int kConnectMilliseconds = 10 * 1000;

// Takes the number that errno had right after the call: logging may change errno.
bool hasError(int code) {
  // These two only mean that the operation is not finished yet, so the link stays up.
  if (code == EWOULDBLOCK || code == EINPROGRESS) return false;
  eng::log("TCPSocket::hasError,Error!WSAGetLastError=%d", code);
  return true;
}

// INADDR_NONE when nobody knows the name.
uint32_t resolve(const std::string& name) {
  // Asking for IPv4 only is what lets the result be copied into a sockaddr_in below.
  const addrinfo hints{.ai_family = AF_INET, .ai_socktype = SOCK_STREAM};
  addrinfo* found = nullptr;
  if (getaddrinfo(name.c_str(), nullptr, &hints, &found) != 0) return INADDR_NONE;
  sockaddr_in address;
  std::memcpy(&address, found->ai_addr, sizeof(address));
  freeaddrinfo(found);
  return address.sin_addr.s_addr;
}

// In network order. The caller's own, unless this machine's server listens elsewhere.
in_port_t portAt(uint32_t address, uint16_t port) {
  // The top byte 127 marks a loopback address, such as 127.0.0.1.
  const bool isHere = ntohl(address) >> 24 == IN_LOOPBACKNET;
  const std::optional<Ports> here = isHere ? portsHere() : std::nullopt;
  return htons(here ? here->game : port);
}

}  // namespace

int TCPSocket::CreateByIPStr(const std::string& ip, uint16_t port) {
  // A name left from an earlier link would make a reconnect go there instead of to this address.
  m_hostName.clear();
  const int result = Create(inet_addr(ip.c_str()), port);
  eng::log("[trace]TCPSocket::CreateByIPStr,ret %d,ip=%s,port=%d,tagid=1,blocksec=0", result,
           ip.c_str(), port);
  return result;
}

int TCPSocket::CreateByHostname(const std::string& name, uint16_t port) {
  m_hostName = name;
  return Create(resolve(name), port);
}

int TCPSocket::Reconnect() {
  // The name is resolved afresh, so a changed address is followed. Without a name the last address
  // is used, and 0 means that there was none yet.
  if (!m_hostName.empty()) return CreateByHostname(m_hostName, m_port);
  if (m_address == 0) return SOCK_FAILED;
  eng::log("[trace]TCPSocket::Reconnect,reconnect,ip %d", static_cast<int>(m_address));
  return Create(m_address, m_port);
}

int TCPSocket::Create(uint32_t address, uint16_t port) {
  // Must come first: connecting overwrites the descriptor, and the old one would stay open. The
  // target is stored before the attempt, so that even a failed one can be repeated.
  Destroy();
  m_address = address;
  m_port = port;
  const int result = Connect(address, port);
  eng::log("[trace]TCPSocket::Create,Connect ret %d,ip=%u,port=%d,tagid=1,blocksec=0", result,
           address, port);
  // The detailed reason goes to the log only.
  return result == SOCK_OK ? SOCK_OK : SOCK_FAILED;
}

int TCPSocket::Connect(uint32_t address, uint16_t port) {
  m_descriptor = socket(AF_INET, SOCK_STREAM, IPPROTO_TCP);
  if (m_descriptor < 0) return CONNECT_NO_SOCKET;

  const int on = 1;
  if (setsockopt(m_descriptor, SOL_SOCKET, SO_KEEPALIVE, &on, sizeof(on)) != 0)
    return closeSocket(CONNECT_NO_KEEP_ALIVE);
  // A short request must not wait until the one before it is acknowledged.
  setsockopt(m_descriptor, IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on));
  // From here on connect, send and recv return at once instead of holding up the caller.
  fcntl(m_descriptor, F_SETFL, O_NONBLOCK);
  if (address == INADDR_NONE) return closeSocket(CONNECT_BAD_ADDRESS);

  const sockaddr_in peer{.sin_family = AF_INET,
                         .sin_port = portAt(address, port),
                         .sin_addr = {address},
                         .sin_zero = {}};
  if (connect(m_descriptor, reinterpret_cast<const sockaddr*>(&peer), sizeof(peer)) != 0) {
    if (hasError(errno)) return closeSocket(CONNECT_NOT_STARTED);
    if (const int result = waitUntilConnected(); result != SOCK_OK) return closeSocket(result);
  }
  m_state = State::CONNECTED;
  return SOCK_OK;
}

int TCPSocket::waitUntilConnected() {
  pollfd wait{.fd = m_descriptor, .events = POLLOUT, .revents = 0};
  // This does block the caller, for up to ten seconds. A failed poll is reported as a timeout too.
  const int ready = poll(&wait, 1, kConnectMilliseconds);
  if (ready <= 0) {
    const int code = errno;
    eng::log("[error]TCPSocket::Connect,select ret %d", ready);
    if (ready < 0) hasError(code);
    return CONNECT_TIMEOUT;
  }

  // A refused connection is writable as well; only the pending error tells.
  int pending = 0;
  socklen_t size = sizeof(pending);
  getsockopt(m_descriptor, SOL_SOCKET, SO_ERROR, &pending, &size);
  if (pending != 0) {
    eng::log("TCPSocket::Connect,FD_ISSET exceptset ret 1");
    hasError(pending);
    return CONNECT_REFUSED;
  }
  eng::log("[error]TCPSocket::Connect,select done ret 0,connect success");
  return SOCK_OK;
}

int TCPSocket::SendMsg(const char* body, int length, bool reconnect) {
  if (!body || length < 1) return SOCK_BAD_ARGUMENT;
  if (m_state == State::NONE) return SOCK_NONE;
  if (m_state == State::CLOSED) {
    if (!reconnect) return SOCK_PEER_CLOSED;
    // When this fails the state falls back to none, so later sends are refused until someone
    // connects anew.
    if (Reconnect() != SOCK_OK) return destroyFor(SOCK_ERROR);
  }
  // Flushing may make room for the message. If it still does not fit, the link is given up with
  // all that was waiting.
  if (m_sendLength + length > kMostSent) Flush();
  if (m_sendLength + length > kMostSent) return destroyFor(SOCK_OVERFLOW);

  // The length counts its own head and goes out high byte first: with a head of 2, a body of 300
  // gives 302, sent as 1 and 46.
  const int framed = length + FrameRing::kHead;
  m_sendBuffer[m_sendLength] = static_cast<char>(framed >> 8);
  m_sendBuffer[m_sendLength + 1] = static_cast<char>(framed);
  std::copy_n(body, length, m_sendBuffer.data() + m_sendLength + FrameRing::kHead);
  m_sendLength += framed;
  return Flush();
}

int TCPSocket::Flush() {
  if (m_descriptor < 0) return SOCK_NONE;
  if (m_sendLength == 0) return SOCK_OK;

  // MSG_NOSIGNAL turns a write to a broken link into an error code instead of a signal that would
  // end the process.
  const ssize_t sent = send(m_descriptor, m_sendBuffer.data(), m_sendLength, MSG_NOSIGNAL);
  if (sent > 0) {
    // The system may take only a part. Of 500 bytes with 200 sent, the other 300 move to the front
    // and wait for the next flush, though the result is already SOCK_OK.
    std::copy(m_sendBuffer.data() + sent, m_sendBuffer.data() + m_sendLength, m_sendBuffer.data());
    m_sendLength -= static_cast<int>(sent);
    return SOCK_OK;
  }
  const int code = errno;
  eng::log("[error]TCPSocket::Flush,fail to send msg, errno %d: %s", code, strerror(code));
  return hasError(code) ? destroyFor(SOCK_ERROR) : SOCK_OK;  // a slow peer lets the bytes wait
}

int TCPSocket::ReceiveMsg(char* body, int& length) {
  if (m_descriptor < 0) return SOCK_NONE;
  // Reads first only when not even a head is there, so frames already buffered are handed out
  // without touching the socket.
  if (m_ring.size() < FrameRing::kHead) {
    if (const int result = recvFromSock(); result != SOCK_OK) return result;
  }
  switch (m_ring.take(body, length)) {
    case FrameRing::Taken::BODY:
      return SOCK_OK;
    case FrameRing::Taken::BAD_LENGTH:
      return SOCK_FAILED;
    case FrameRing::Taken::INCOMPLETE:
      break;
  }
  // Fetches more for the next call; this one reports an incomplete message even if the rest
  // arrives now.
  recvFromSock();
  return SOCK_INCOMPLETE;
}

int TCPSocket::recvFromSock() {
  // A full ring leaves recv no room, and its result of 0 would look like the peer's close.
  if (m_ring.full() || m_descriptor < 0) return SOCK_NONE;

  pollfd wait{.fd = m_descriptor, .events = POLLIN | POLLPRI, .revents = 0};
  // A timeout of 0 only asks and never waits.
  if (poll(&wait, 1, 0) <= 0) return SOCK_NO_DATA;
  // Unlike the failures below, this leaves the state closed, so a later send may reconnect.
  if (wait.revents & POLLPRI) return closeSocket(SOCK_EXCEPTION);
  if (!(wait.revents & (POLLIN | POLLERR | POLLHUP))) return SOCK_NOT_READABLE;

  const std::span<char> room = m_ring.room();
  const ssize_t got = recv(m_descriptor, room.data(), room.size(), 0);
  if (got == 0) return destroyFor(SOCK_PEER_CLOSED);
  if (got < 0) return hasError(errno) ? destroyFor(SOCK_ERROR) : SOCK_OK;
  m_ring.added(static_cast<int>(got));

  // The free bytes may go on at the ring's start. If the link ends here, the next call tells it
  // again, when all that came before has been taken.
  if (got == static_cast<ssize_t>(room.size()) && !m_ring.full()) {
    const std::span<char> start = m_ring.room();
    const ssize_t more = recv(m_descriptor, start.data(), start.size(), 0);
    if (more > 0) m_ring.added(static_cast<int>(more));
  }
  return SOCK_OK;
}

int TCPSocket::closeSocket(int result) {
  Destroy();
  // Has to follow the destroy, which resets the state to none.
  m_state = State::CLOSED;
  return result;
}

int TCPSocket::destroyFor(int result) {
  Destroy();
  return result;
}

void TCPSocket::Destroy() {
  // The descriptor is set to -1 as it is closed, so a repeated call does not close a number that
  // the system may have given out again. Address, port and name are kept for a reconnect, while
  // unsent and unread bytes are dropped.
  if (m_descriptor >= 0) close(std::exchange(m_descriptor, -1));
  m_state = State::NONE;
  m_sendLength = 0;
  m_ring.clear();
}
