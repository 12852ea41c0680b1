#pragma once
// An HTTP server of the test's own that can be told to misbehave:
//
//   kit::HttpServer server;
//   server.put("/dir/cdnurl", server.url());
//   server.cut("/version.json", 10);

#include <atomic>
#include <cstddef>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace kit {

class HttpServer {
public:
  HttpServer();
  ~HttpServer();

  // Between two runs of whoever asks.
  void put(const std::string& path, std::string content) { m_files[path] = std::move(content); }
  // Closes each connection for a file of that name after so many bytes of its content.
  void cut(std::string path, size_t bytes) {
    m_cutPath = std::move(path);
    m_cutAfter = bytes;
  }
  // What was posted so far, each behind its path and a blank.
  std::vector<std::string> posted() const;
  std::string url(const std::string& host = "127.0.0.1") const {
    return "http://" + host + ":" + std::to_string(m_port) + "/";
  }

private:
  void serve();
  void answer(int connection);

  int m_listener;
  int m_port = 0;
  std::map<std::string, std::string> m_files;
  std::string m_cutPath;
  size_t m_cutAfter = 0;
  mutable std::mutex m_mutex;  // of what was posted
  std::vector<std::string> m_posted;
  std::thread m_thread;
};

}  // namespace kit
