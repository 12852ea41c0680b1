#include "Classes/socket/NetConnection.h"

int NetConnection::Connect(const std::string& host, uint16_t port) {
  return m_socket.CreateByIPStr(host, port);
}
