#pragma once
// The client's one link to the game server.

#include <string>

#include "Classes/socket/TCPSocket.h"

class NetConnection {
public:
  int Connect(const std::string& host, uint16_t port);  // an address or a name
  // Connects again first when the link was closed here.
  int Send(const char* body, int length) { return m_socket.SendMsg(body, length, true); }
  void Close() { m_socket.Destroy(); }
  int Flush() { return m_socket.Flush(); }
  int Recv(char* body, int& length) { return m_socket.ReceiveMsg(body, length); }
  bool IsConnect() const { return m_socket.isConnected(); }

private:
  TCPSocket m_socket;
};
