#pragma once
// The other end of the client's link, played by a test: bytes and frames in both directions, step
// by step on the test's own thread.
//
//   Peer peer;
//   the<QNetMgr>().InitNetConnection("127.0.0.1", peer.port());
//   peer.accept();
//   peer.reply(vmsg::CMD_HEARTBEAT, ...);

#include <cstdint>
#include <string>
#include <string_view>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

class Peer {
public:
  Peer();
  ~Peer();

  uint16_t port() const { return m_port; }
  void stopListening();
  void accept();  // the next client; the one before is hung up on
  void hangUp();

  void send(std::string_view bytes);
  void sendFrame(const std::string& body);
  void reply(uint32_t command, vmsg::VLogicSvr2CliMsg message = {});
  void refuse(uint32_t command, uint32_t code);

  // Exactly so many bytes. Whoever waits longer than a minute gets what has come.
  std::string receive(size_t bytes);
  std::string receiveFrame();
  // Also checks the value behind the request.
  vmsg::VCli2LogicSvrMsg receiveRequest();

private:
  int m_listener;
  int m_client = -1;
  uint16_t m_port;
};
