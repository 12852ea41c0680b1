/*
 * Plays a server on the loopback address for one client at a time, with plain blocking sockets.
 * The constructor already listens, so a client can connect before accept() is called, and from
 * then on bytes can go both ways. On top of the raw send() and receive() lie frames, a two-byte
 * length and a body, and on top of those the protobuf messages. Requests from the client also end
 * in a check value, which replies to it do not have. Mistakes in the exchange show up as failed
 * expectations of the running test.
 */
#include "tests/net/Peer.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <utility>

#include "Classes/socket/wire/Seal.h"

Peer::Peer() : m_listener(socket(AF_INET, SOCK_STREAM, 0)) {
  // The port stays zero, so the system picks a free one and tests running side by side do not
  // collide. getsockname() below writes the chosen port back into this structure.
  sockaddr_in where{};
  where.sin_family = AF_INET;
  where.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof(where);
  auto* const address = reinterpret_cast<sockaddr*>(&where);
  EXPECT_EQ(bind(m_listener, address, size), 0);
  EXPECT_EQ(listen(m_listener, 4), 0);
  getsockname(m_listener, address, &size);
  m_port = ntohs(where.sin_port);
}

Peer::~Peer() {
  hangUp();
  stopListening();
}

void Peer::stopListening() {
  // The exchange leaves -1 behind, so a second call, such as the destructor's after a test has
  // called this itself, closes nothing.
  if (m_listener >= 0) close(std::exchange(m_listener, -1));
}

void Peer::accept() {
  hangUp();
  // The system completes connections up to the backlog by itself, so a test can connect first and
  // accept afterwards on the same thread.
  m_client = ::accept(m_listener, nullptr, nullptr);
  const timeval patience{.tv_sec = 60, .tv_usec = 0};  // busy machines stall
  setsockopt(m_client, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof(patience));
}

void Peer::hangUp() {
  if (m_client >= 0) close(std::exchange(m_client, -1));
}

void Peer::send(std::string_view bytes) {
  // Without MSG_NOSIGNAL, writing to a client that has gone would end the whole test program by a
  // signal instead of failing this check.
  EXPECT_EQ(::send(m_client, bytes.data(), bytes.size(), MSG_NOSIGNAL),
            static_cast<ssize_t>(bytes.size()));
}

void Peer::sendFrame(const std::string& body) {
  // The length counts its own two bytes and goes out with the high byte first: a body of 300 gives
  // 302, sent as 1 and 46.
  const size_t length = body.size() + 2;
  send(std::string{static_cast<char>(length >> 8), static_cast<char>(length)} + body);
}

// Fills in the header for the test. A uid or message type that the test has set stays as it is;
// the command, act and sequence are overwritten.
void Peer::reply(uint32_t command, vmsg::VLogicSvr2CliMsg message) {
  vmsg::MsgHead& head = *message.mutable_msg_head();
  head.set_msgid(command);
  if (!head.has_uid()) head.set_uid(0);
  head.set_act(1);
  head.set_seq(0);
  if (!head.has_msgtype()) head.set_msgtype(vmsg::MsgHead::MSG_TYPE_REQUEST);
  sendFrame(message.SerializeAsString());
}

// The error travels under its own command, and the refused one is named inside it.
void Peer::refuse(uint32_t command, uint32_t code) {
  vmsg::VLogicSvr2CliMsg message;
  message.mutable_errmsg()->set_rqstcmdid(command);
  message.mutable_errmsg()->set_errorcode(code);
  reply(vmsg::CMD_ERROR, message);
}

std::string Peer::receive(size_t bytes) {
  std::string got(bytes, '\0');
  const ssize_t count = recv(m_client, got.data(), bytes, MSG_WAITALL);
  // Both a closed link (0) and an error or timeout (-1) give an empty text.
  got.resize(count > 0 ? count : 0);
  return got;
}

std::string Peer::receiveFrame() {
  const std::string head = receive(2);
  if (head.size() < 2) return "";
  // The casts keep a byte of 128 or more from turning negative where char is signed. The two bytes
  // already read are taken off again.
  return receive((static_cast<uint8_t>(head[0]) << 8 | static_cast<uint8_t>(head[1])) - 2);
}

vmsg::VCli2LogicSvrMsg Peer::receiveRequest() {
  std::string body = receiveFrame();
  vmsg::VCli2LogicSvrMsg request;
  // A frame too short for a check value, also the empty one of a lost link, gives an empty request
  // without a failure here.
  if (body.size() < kCheckValueBytes) return request;
  const std::string seal = body.substr(body.size() - kCheckValueBytes);
  body.resize(body.size() - kCheckValueBytes);
  EXPECT_TRUE(request.ParseFromString(body));

  std::string expected(kCheckValueBytes, '\0');
  // The value depends on the body and on the sequence number in its header, so it can only be
  // worked out after parsing.
  writeBigEndian(expected.data(), checkValue(body, request.msg_head().seq()));
  EXPECT_EQ(seal, expected);
  return request;
}
