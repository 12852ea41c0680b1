/*
 * Text that reads as an IPv4 address is connected to directly, anything else by name.
 */
#include "Classes/socket/NetConnection.h"

#include <arpa/inet.h>

int NetConnection::Connect(const std::string& host, uint16_t port) {
  const bool isAddress = inet_addr(host.c_str()) != INADDR_NONE;
  return isAddress ? m_socket.CreateByIPStr(host, port) : m_socket.CreateByHostname(host, port);
}
