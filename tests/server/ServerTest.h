#pragma once
// A running server with an address of its own, and clients that talk to it like the game does.

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <string_view>
#include <thread>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/socket/wire/FrameRing.h"
#include "server/Server.h"
#include "tests/kit/Game.h"

// The requests for playing a role and for making one.
vmsg::VCli2LogicSvrMsg withRole(uint32_t role);
vmsg::VCli2LogicSvrMsg withName(const std::string& name, uint32_t hero = 1);

// A client's end of the wire. What takes longer than a minute fails.
class Client {
public:
  explicit Client(const std::string& address);
  ~Client();
  Client(Client&& other) noexcept;

  // Sends the request with its head filled, and returns the next message that answers it. An error
  // reply is an answer too.
  vmsg::VLogicSvr2CliMsg ask(uint32_t command, vmsg::VCli2LogicSvrMsg request = {});
  // The code of the error reply; 0 when the request was accepted.
  uint32_t refusal(uint32_t command, vmsg::VCli2LogicSvrMsg request = {});

  void send(uint32_t command, vmsg::VCli2LogicSvrMsg request = {});
  void sendBytes(std::string_view bytes);
  vmsg::VLogicSvr2CliMsg receive();
  // Whether the server ends the connection, whatever it still sends.
  bool isCutOff();

  // The steps that the game takes on its way in.
  void login(const std::string& account);
  uint32_t registerRole(const std::string& name, uint32_t hero = 1);
  void loginRole(uint32_t role);

  uint64_t uid = 0;

private:
  bool fill();

  int m_socket;
  uint32_t m_sequence = 1;
  std::unique_ptr<FrameRing> m_received = std::make_unique<FrameRing>();
};

class ServerTest : public testing::Test {
protected:
  ServerTest();
  ~ServerTest() override;

  void start();
  void stop();
  Client connect() const { return Client(m_settings.address); }
  // The status, an empty line, and the body.
  std::string get(const std::string& path) const;

  const kit::TemporaryFolder m_folder;
  server::Settings m_settings;

private:
  std::unique_ptr<server::Server> m_server;
  std::thread m_thread;
};
