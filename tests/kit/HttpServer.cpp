/*
 * Answers HTTP requests on a loopback port, one connection at a time, on a thread of its own. The
 * constructor binds, listens and then starts serve(), which passes each accepted connection to
 * answer() and closes it afterwards. answer() reads the request, keeps a posted body for posted()
 * and replies with what was stored for the path. The mutex covers the posted bodies alone, so
 * files and cuts are to be set while no request is under way.
 */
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
  // The port is still 0 here, so bind() picks a free one and getsockname() writes it back into the
  // same struct.
  if (bind(m_listener, any, size) != 0 || listen(m_listener, 8) != 0 ||
      getsockname(m_listener, any, &size) != 0)
    throw std::runtime_error("no port for the test's server");
  m_port = ntohs(address.sin_port);
  m_thread = std::thread(&HttpServer::serve, this);
}

HttpServer::~HttpServer() {
  // On Linux this wakes the blocked accept() with an error, which ends serve(). Closing waits for
  // the join, so the thread never uses a descriptor number that was given away again.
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

std::vector<std::string> HttpServer::posted() const {
  const std::lock_guard lock(m_mutex);
  return m_posted;
}

void HttpServer::answer(int connection) {
  constexpr std::string_view kEnd = "\r\n\r\n", kLength = "Content-Length: ";
  std::string request;
  const auto receiveMore = [&] {
    char block[1024];
    const ssize_t size = recv(connection, block, sizeof(block), 0);
    request.append(block, static_cast<size_t>(std::max<ssize_t>(size, 0)));
    return size > 0;
  };
  while (request.find(kEnd) == request.npos) {
    if (!receiveMore()) return;
  }
  const size_t start = request.find(' ') + 1;  // behind "GET" or "POST"
  const std::string path = request.substr(start, request.find(' ', start) - start);
  if (const size_t length = request.find(kLength); length != request.npos) {
    const size_t body = request.find(kEnd) + kEnd.size();
    const size_t size = std::stoul(request.substr(length + kLength.size()));
    while (request.size() < body + size) {
      if (!receiveMore()) return;
    }
    const std::lock_guard lock(m_mutex);
    m_posted.push_back(path + " " + request.substr(body));
  }
  const auto file = m_files.find(path);
  const std::string body = file == m_files.end() ? "<html>not found</html>" : file->second;
  std::string reply = file == m_files.end() ? "HTTP/1.1 404 Not Found\r\n" : "HTTP/1.1 200 OK\r\n";
  reply += "Connection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n";
  // The header has already promised the full size: 30 bytes cut at 10 are announced as 30, and the
  // connection closes after 10.
  reply += path == m_cutPath ? body.substr(0, std::min(m_cutAfter, body.size())) : body;
  send(connection, reply.data(), reply.size(), MSG_NOSIGNAL);
}

}  // namespace kit
