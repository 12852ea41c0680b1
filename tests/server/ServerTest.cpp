/*
 * Runs a real server on a thread of its own and talks to it over TCP. The fixture loads the
 * configuration, starts the server and stops it again, while each client packs requests into
 * frames and puts the answers together from whatever pieces the socket delivers. A client's uid
 * comes from the reply that registers or logs in a role and goes into the head of each later
 * request, so those steps come before requests that need a role. Failures on the wire are reported
 * as test failures, not thrown.
 */
#include "tests/server/ServerTest.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <utility>

#include "Classes/CfgMaster/CCfgLoader.h"
#include "Classes/socket/wire/Seal.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "tests/kit/OwnAddress.h"

namespace {

// The caller owns the descriptor and has to close it. A failed connection fails the test but still
// returns the descriptor.
int connectTo(const std::string& address, uint16_t port) {
  const int descriptor = socket(AF_INET, SOCK_STREAM, 0);
  // Without this limit a missing answer would block the test forever. When it runs out, recv fails
  // with EAGAIN, which isCutOff() relies on.
  const timeval patience{.tv_sec = 60, .tv_usec = 0};  // busy machines stall
  setsockopt(descriptor, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  sockaddr_in where{};
  where.sin_family = AF_INET;
  where.sin_port = htons(port);
  inet_pton(AF_INET, address.c_str(), &where.sin_addr);
  EXPECT_EQ(connect(descriptor, reinterpret_cast<sockaddr*>(&where), sizeof where), 0);
  return descriptor;
}

}  // namespace

vmsg::VCli2LogicSvrMsg withRole(uint32_t role) {
  vmsg::VCli2LogicSvrMsg request;
  request.mutable_playerrequest()->mutable_rolelogin_rqst()->set_uin(role);
  return request;
}

vmsg::VCli2LogicSvrMsg withName(const std::string& name, uint32_t hero) {
  vmsg::VCli2LogicSvrMsg request;
  request.mutable_playerrequest()->mutable_regplayerinfo_rqst()->set_nick(name);
  request.mutable_playerrequest()->mutable_regplayerinfo_rqst()->set_playerid(hero);
  return request;
}

// The port is fixed, so servers are told apart by their address alone.
Client::Client(const std::string& address) : m_socket(connectTo(address, 9000)) {}
// The source is left with -1, so that its destructor does not close the socket which now belongs
// to the new client.
Client::Client(Client&& other) noexcept
    : uid(other.uid),
      m_socket(std::exchange(other.m_socket, -1)),
      m_sequence(other.m_sequence),
      m_received(std::move(other.m_received)) {}
Client::~Client() {
  if (m_socket >= 0) close(m_socket);
}

// Sends bytes as they are, so a test can also send what is no proper frame. MSG_NOSIGNAL keeps a
// connection that the server has closed from killing the test process with SIGPIPE.
void Client::sendBytes(std::string_view bytes) {
  ::send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
}

void Client::send(uint32_t command, vmsg::VCli2LogicSvrMsg request) {
  vmsg::MsgHead& head = *request.mutable_msg_head();
  head.set_msgid(command);
  head.set_uid(uid);
  head.set_act(1);
  // Counted up before use: the first request carries 2.
  head.set_seq(++m_sequence);
  head.set_msgtype(vmsg::MsgHead::MSG_TYPE_REQUEST);

  // The head has to be complete by now, because the check value covers the serialized body
  // together with the sequence number.
  const std::string body = request.SerializeAsString();
  // The length counts the whole frame, itself and the check value included. It goes out high byte
  // first: 300 becomes the bytes 1 and 44.
  const size_t length = FrameRing::kHead + body.size() + kCheckValueBytes;
  std::string frame{static_cast<char>(length >> 8), static_cast<char>(length)};
  frame += body;
  frame.resize(length);
  writeBigEndian(frame.data() + length - kCheckValueBytes, checkValue(body, head.seq()));
  sendBytes(frame);
}

// False stands for an orderly end as well as for a timeout or an error; only errno tells them
// apart.
bool Client::fill() {
  const std::span<char> room = m_received->room();
  const ssize_t count = recv(m_socket, room.data(), room.size(), 0);
  if (count > 0) m_received->added(static_cast<int>(count));
  return count > 0;
}

vmsg::VLogicSvr2CliMsg Client::receive() {
  std::array<char, FrameRing::kMaxBody> body;
  int length = 0;
  vmsg::VLogicSvr2CliMsg message;
  // Looks into the buffer before reading, since one read may bring several messages, or just a
  // part of one.
  while (m_received->take(body.data(), length) != FrameRing::Taken::BODY) {
    if (!fill()) {
      ADD_FAILURE() << "no answer";
      return message;
    }
  }
  EXPECT_TRUE(message.ParseFromArray(body.data(), length));
  return message;
}

bool Client::isCutOff() {
  // A stale EAGAIN from an earlier call would otherwise look like a timeout.
  errno = 0;  // an orderly end does not set it
  while (fill()) m_received->clear();
  // EAGAIN means that a minute passed in silence on an open connection. Any other way out of the
  // loop, a reset included, counts as cut off.
  return errno != EAGAIN;
}

vmsg::VLogicSvr2CliMsg Client::ask(uint32_t command, vmsg::VCli2LogicSvrMsg request) {
  send(command, std::move(request));
  // News that the server pushes in between is read and dropped.
  while (true) {
    vmsg::VLogicSvr2CliMsg answer = receive();
    const uint32_t answered =
        answer.has_errmsg() ? answer.errmsg().rqstcmdid() : answer.msg_head().msgid();
    // After a failed receive() the message is empty and would match no command; the check for
    // failures ends the loop then.
    if (answered == command || testing::Test::HasFailure()) return answer;
  }
}

uint32_t Client::refusal(uint32_t command, vmsg::VCli2LogicSvrMsg request) {
  return ask(command, std::move(request)).errmsg().errorcode();
}

// The signature has to be made for the same time that the request carries. The expected answer is
// compared as text, so the order of its keys matters too. This leaves uid as it was.
void Client::login(const std::string& account) {
  vmsg::VCli2LogicSvrMsg request;
  vmsg::CSPlayerLoginRqst& login = *request.mutable_msg_head()->mutable_loginrqst();
  login.set_logininfo(R"({"channel":"local","uid":")" + account + R"("})");
  login.set_time(1000);
  login.set_sign(loginSign(1000));
  const std::string answer = ask(vmsg::CMD_LOGIN, request).msg_head().loginrsp().logininfo();
  EXPECT_EQ(answer, R"({"code":0,"loginInfo":{"uid":")" + account + R"(","token":"t1"}})");
}

uint32_t Client::registerRole(const std::string& name, uint32_t hero) {
  uid = ask(vmsg::CMD_PLAYER_REGISTER, withName(name, hero)).msg_head().uid();
  return static_cast<uint32_t>(uid);
}

void Client::loginRole(uint32_t role) {
  const auto answer = ask(vmsg::CMD_PLAYER_ROLE_LOGIN, withRole(role));
  EXPECT_TRUE(answer.playerrespond().has_rolelogin_rsp());
  uid = answer.msg_head().uid();
}

// The files have to be started before the configuration is loaded from them. The settings stay in
// the fixture, so a start() after stop() opens the same roles again.
ServerTest::ServerTest() {
  eng::setLogToConsole(false);
  eng::files().start(kit::builtResources(), m_folder.path());
  EXPECT_EQ(CCfgLoader().LoadAllCfg(), 0);
  m_settings = {.address = kit::ownAddress(), .httpPort = 0, .roles = m_folder.path() / "roles.db"};
  start();
}

ServerTest::~ServerTest() { stop(); }

void ServerTest::start() {
  m_server = std::make_unique<server::Server>(m_settings);
  m_thread = std::thread([this] { m_server->run(); });
}

// The thread is joined before the server is destroyed, since run() still uses it until then. The
// destructor calls this too, so a test that stops the server has to start it again.
void ServerTest::stop() {
  m_server->stop();
  m_thread.join();
  m_server.reset();
}

std::string ServerTest::get(const std::string& path) const {
  const int descriptor = connectTo(m_settings.address, m_server->ports().directory);
  const std::string request = "GET " + path + " HTTP/1.0\r\n\r\n";
  ::send(descriptor, request.data(), request.size(), MSG_NOSIGNAL);
  std::string answer;
  std::array<char, 4096> part;
  // With HTTP/1.0 the end of the connection marks the end of the answer, so this reads until
  // nothing more comes.
  for (ssize_t count; (count = recv(descriptor, part.data(), part.size(), 0)) > 0;) {
    answer.append(part.data(), static_cast<size_t>(count));
  }
  close(descriptor);
  // The status is the three characters after the first space: "HTTP/1.0 200 OK" with the body "{}"
  // gives "200 {}".
  const size_t status = answer.find(' ') + 1;
  return answer.substr(status, 3) + " " + answer.substr(answer.find("\r\n\r\n") + 4);
}
