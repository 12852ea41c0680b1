/*
 * Serves GET requests through libevent with a JSON list of zones, the place of the packages, or a
 * file from their folder. The constructor binds the socket, reads back the port and registers one
 * callback that leads to answer(), which decodes the path and chooses between text, file and 404.
 * That callback keeps the object's address, so a Directory has to stay where it was built while it
 * listens.
 */
#include "server/Directory.h"

#include <event2/buffer.h>
#include <event2/http.h>
#include <event2/util.h>
#include <fcntl.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>

#include "server/Listener.h"
#include "server/Zone.h"

namespace server {
namespace {

constexpr std::string_view kPackages = "/cdn/";
constexpr int kSecondsOfSilence = 30;

void replyText(evhttp_request* request, const std::string& text) {
  evbuffer* const out = evhttp_request_get_output_buffer(request);
  evbuffer_add(out, text.data(), text.size());
  evhttp_send_reply(request, HTTP_OK, nullptr, nullptr);
}

void replyFile(evhttp_request* request, const std::filesystem::path& file) {
  const int descriptor = open(file.c_str(), O_RDONLY | O_CLOEXEC);
  struct stat info {};
  // The open descriptor is examined, not the path, so the check and the sending concern the same
  // file. A folder can be opened for reading too, and is turned away here.
  if (descriptor < 0 || fstat(descriptor, &info) != 0 || !S_ISREG(info.st_mode)) {
    if (descriptor >= 0) close(descriptor);
    return evhttp_send_error(request, HTTP_NOTFOUND, nullptr);
  }
  evbuffer* const out = evhttp_request_get_output_buffer(request);
  // Once added, the descriptor belongs to the buffer, which closes it when done. With an empty
  // file or a failed call it is still ours to close.
  if (info.st_size == 0 || evbuffer_add_file(out, descriptor, 0, info.st_size) != 0) {
    close(descriptor);
  }
  evhttp_send_reply(request, HTTP_OK, nullptr, nullptr);
}

}  // namespace

Directory::Directory(event_base* base, const std::string& address, uint16_t port,
                     const std::filesystem::path& packages)
    : m_address(address), m_packages(packages), m_http(evhttp_new(base), evhttp_free) {
  evhttp_bound_socket* const socket =
      evhttp_bind_socket_with_handle(m_http.get(), address.c_str(), port);
  if (!socket) throwCannotListen(address + ":" + std::to_string(port));
  m_port = portOf(evhttp_bound_socket_get_fd(socket));
  restWhenFull(evhttp_bound_socket_get_listener(socket));
  evhttp_set_allowed_methods(m_http.get(), EVHTTP_REQ_GET);
  evhttp_set_max_headers_size(m_http.get(), 16 << 10);
  evhttp_set_max_body_size(m_http.get(), 0);
  evhttp_set_timeout(m_http.get(), kSecondsOfSilence);
  const auto asked = [](evhttp_request* request, void* self) {
    static_cast<const Directory*>(self)->answer(request);
  };
  evhttp_set_gencb(m_http.get(), asked, this);
}

void Directory::answer(evhttp_request* request) const {
  const evhttp_uri* const uri = evhttp_request_get_evhttp_uri(request);
  const char* const encoded = uri ? evhttp_uri_get_path(uri) : nullptr;
  // Decoding comes before the checks below, so that "/cdn/%2e%2e/x" is already "/cdn/../x" when
  // they look for "..". The result is allocated with malloc(), hence std::free.
  const std::unique_ptr<char, void (*)(void*)> decoded(
      evhttp_uridecode(encoded ? encoded : "", 0, nullptr), std::free);
  const std::string path = decoded ? decoded.get() : "";

  if (path == "/dir") return replyText(request, zones());
  if (path == "/dir/cdnurl") {
    const std::string packages =
        "http://" + m_address + ":" + std::to_string(m_port) + std::string(kPackages);
    return replyText(request, m_packages.empty() ? "" : packages);
  }
  const std::filesystem::path name =
      path.starts_with(kPackages) ? path.substr(kPackages.size()) : "";
  // From "/cdn//a" the name is "/a", and joining an absolute path would replace the folder instead
  // of extending it. The search compares whole path components: "a/../b" is refused, "a..b" is
  // not.
  const bool inside = name.is_relative() && std::ranges::find(name, "..") == name.end();
  if (m_packages.empty() || name.empty() || !inside) {
    return evhttp_send_error(request, HTTP_NOTFOUND, nullptr);
  }
  replyFile(request, m_packages / name);
}

std::string Directory::zones() const {
  rapidjson::StringBuffer text;
  rapidjson::Writer<rapidjson::StringBuffer> json(text);
  // Writes the value as a JSON string, even where it is a number, like the zone's id.
  const auto member = [&json](const char* name, const std::string& value) {
    json.Key(name);
    json.String(value.c_str());
  };
  json.StartObject();
  json.Key("zones");
  json.StartArray();
  json.StartObject();
  member("zoneid", std::to_string(kZone));
  member("name", kZoneName);
  member("ip", m_address);
  member("status", "1");
  json.EndObject();
  json.EndArray();
  member("cdn", "");
  member("notification", "");
  member("isstop", "0");
  member("whitelist", "");
  json.EndObject();
  return text.GetString();
}

}  // namespace server
