#pragma once
// The client's connection to the game server: sends requests, and hands each reply to the proxy
// that listens to its command. Features do not call it; they write a proxy (QBaseProxy.h).

#include <array>
#include <map>
#include <string>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/socket/NetConnection.h"

class QBaseProxy;

class QNetMgr : public CVLib::Lasting {
public:
  // --- The link
  // IsConnect() tells whether it worked; may take up to ten seconds.
  void InitNetConnection(const std::string& host, uint16_t port);
  bool IsConnect() const { return m_connection.IsConnect(); }
  // Until it is closed the server takes the player for present: others see him, and he gets their
  // news.
  void CloseNetConnection() { m_connection.Close(); }

  // --- Requests
  // What the header says about the sender and its place in the sequence.
  struct Sender {
    uint32_t uin;
    bool resetSeq = false;
    bool advanceSeq = true;
  };
  void GenRqstMsgHead(vmsg::MsgHead& head, uint32_t command, const Sender& sender);
  // Whether the request is short enough. The link would break at a longer one.
  static bool fits(const vmsg::VCli2LogicSvrMsg& request);
  void SendPkg(const vmsg::VCli2LogicSvrMsg& request);

  // --- Replies
  // Handles every complete reply: the main loop calls it. Below 0 when not connected.
  int DoRecv();
  void DoOneCmd(const vmsg::VLogicSvr2CliMsg& reply);
  // What the player reads for an error; empty for a code that is in no table.
  static std::string reasonOf(const vmsg::CSCommonErrMsg& error);
  // No reply to this command will come. Its proxy is told so as if the server had refused it.
  void dropRequest(uint32_t command);
  // A command has one listener: the first stays until it is removed, or one that replaces it comes.
  void RegCmdListener(uint32_t command, QBaseProxy& proxy, bool replaces = false);
  void delCmdListener(uint32_t command, const QBaseProxy& proxy);

private:
  void receiveOne(int length);
  void handleError(const vmsg::CSCommonErrMsg& error);
  QBaseProxy* listenerOf(uint32_t command) const;

  std::map<uint32_t, QBaseProxy*> m_listeners;
  NetConnection m_connection;
  uint32_t m_sequence = 0;
  std::array<char, 65535> m_packet;  // every request and every reply passes through it
};
