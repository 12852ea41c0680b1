#include "tests/kit/HttpServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <stdexcept>

namespace kit {
HttpServer::HttpServer() : m_listener(socket(AF_INET, SOCK_STREAM, 0)) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof(address);
  auto* const any = reinterpret_cast<sockaddr*>(&address);
  if (bind(m_listener, any, size) != 0 || listen(m_listener, 8) != 0 ||
      getsockname(m_listener, any, &size) != 0)
    throw std::runtime_error("no port for the test's server");
  m_port = ntohs(address.sin_port);
  m_thread = std::thread(&HttpServer::serve, this);
}

HttpServer::~HttpServer() {
  shutdown(m_listener, SHUT_RDWR);
  m_thread.join();
  close(m_listener);
}

void HttpServer::serve() {
  for (int connection; (connection = accept(m_listener, nullptr, nullptr)) >= 0;) {
    answer(connection);
    close(connection);
  }
}

void HttpServer::answer(int connection) const {
  std::string request;
  char block[1024];
  while (request.find("\r\n\r\n") == request.npos) {
    const ssize_t size = recv(connection, block, sizeof(block), 0);
    if (size <= 0) return;
    request.append(block, static_cast<size_t>(size));
  }
  const std::string path = request.substr(4, request.find(' ', 4) - 4);  // behind "GET "
  const auto file = m_files.find(path);
  const std::string body = file == m_files.end() ? "<html>not found</html>" : file->second;
  std::string reply = file == m_files.end() ? "HTTP/1.1 404 Not Found\r\n" : "HTTP/1.1 200 OK\r\n";
  reply += "Connection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n";
  reply += path == m_cutPath ? body.substr(0, std::min(m_cutAfter, body.size())) : body;
  send(connection, reply.data(), reply.size(), MSG_NOSIGNAL);
}

}  // namespace kit
