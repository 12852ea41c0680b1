#pragma once
// What the client asks over HTTP: the game zones, and packages that bring its resources up to date.
//   /dir          the zones
//   /dir/cdnurl   where the packages are; empty when there are none
//   /cdn/NAME     a file of the folder of packages

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

struct event_base;
struct evhttp;
struct evhttp_request;

namespace server {

class Directory {
public:
  // Port 0 takes any that is free. Throws std::system_error when the address cannot be listened
  // on.
  Directory(event_base* base, const std::string& address, uint16_t port,
            const std::filesystem::path& packages);

  uint16_t port() const { return m_port; }

private:
  void answer(evhttp_request* request) const;
  std::string zones() const;

  std::string m_address;
  uint16_t m_port;
  std::filesystem::path m_packages;
  std::unique_ptr<evhttp, void (*)(evhttp*)> m_http;
};

}  // namespace server
