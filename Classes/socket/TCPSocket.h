#pragma once
// The link's transport: one non-blocking socket that carries framed bodies of bytes. It has no
// thread; the main loop polls it. Every operation returns at once, only connecting may take up to
// ten seconds, and a name's look-up its own time before. Results are 0 or one of the codes below.

#include <array>
#include <cstdint>
#include <string>

#include "Classes/socket/wire/FrameRing.h"

class TCPSocket {
public:
  enum Result {
    SOCK_OK = 0,
    SOCK_BAD_ARGUMENT = 1,
    SOCK_NONE = 2,         // no socket, or no room to receive into
    SOCK_EXCEPTION = 4,    // and the socket is closed
    SOCK_PEER_CLOSED = 6,  // or: closed here, and nobody allowed to connect again
    SOCK_ERROR = 7,
    SOCK_OVERFLOW = 8,    // too much waits to be sent; the link is given up
    SOCK_INCOMPLETE = 9,  // the frame's rest is still on its way
    SOCK_NOT_READABLE = 101,
    SOCK_NO_DATA = 102,
    SOCK_FAILED = -1,  // no connection; a frame of impossible length
    CONNECT_NO_SOCKET = -2,
    CONNECT_NO_KEEP_ALIVE = -3,
    CONNECT_BAD_ADDRESS = -5,
    CONNECT_NOT_STARTED = -6,
    CONNECT_TIMEOUT = -7,
    CONNECT_REFUSED = -8,
  };

  TCPSocket() = default;
  ~TCPSocket() { Destroy(); }
  TCPSocket(const TCPSocket&) = delete;
  TCPSocket& operator=(const TCPSocket&) = delete;

  // Each replaces the link that there was, and forgets what still waited in either direction.
  int CreateByIPStr(const std::string& ip, uint16_t port);
  int CreateByHostname(const std::string& name, uint16_t port);
  // To the last address. A name is looked up again: it may lead elsewhere by now.
  int Reconnect();

  static constexpr int kMostSent = 8190;
  // One body of at most that many bytes. With the flag a closed socket connects again first.
  int SendMsg(const char* body, int length, bool reconnect);
  // What the socket did not take at once goes out here.
  int Flush();
  // Copies one whole body out; the buffer holds FrameRing::kMaxBody bytes.
  int ReceiveMsg(char* body, int& length);

  bool isConnected() const { return m_state == State::CONNECTED; }
  void Destroy();

private:
  enum class State { NONE, CLOSED, CONNECTED };

  int Create(uint32_t address, uint16_t port);
  int Connect(uint32_t address, uint16_t port);
  int waitUntilConnected();
  int recvFromSock();
  // Closed sockets may connect again with the next message, destroyed ones wait for a new Create.
  int closeSocket(int result);
  int destroyFor(int result);

  int m_descriptor = -1;
  State m_state = State::NONE;
  std::array<char, kMostSent + FrameRing::kHead> m_sendBuffer;
  int m_sendLength = 0;
  FrameRing m_ring;
  std::string m_hostName;  // empty after a connection by address
  uint32_t m_address = 0;  // in network order; 0 before the first connection
  uint16_t m_port = 0;
};
