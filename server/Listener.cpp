#include "server/Listener.h"

#include <event2/event.h>
#include <event2/listener.h>
#include <netinet/in.h>

#include <cerrno>
#include <system_error>

namespace server {

uint16_t portOf(int descriptor) {
  sockaddr_storage where{};
  socklen_t size = sizeof where;
  getsockname(descriptor, reinterpret_cast<sockaddr*>(&where), &size);
  // The port lies at the same place in both kinds of addresses.
  return ntohs(reinterpret_cast<const sockaddr_in&>(where).sin_port);
}

void throwCannotListen(const std::string& address) {
  const int reason = errno ? errno : EINVAL;  // a text that is no address sets none
  throw std::system_error(reason, std::generic_category(), "cannot listen on " + address);
}

void restWhenFull(evconnlistener* listener) {
  evconnlistener_set_error_cb(listener, [](evconnlistener* full, void*) {
    const timeval rest{.tv_sec = 1, .tv_usec = 0};
    const auto goOn = [](int, short, void* rested) {
      evconnlistener_enable(static_cast<evconnlistener*>(rested));
    };
    evconnlistener_disable(full);
    event_base_once(evconnlistener_get_base(full), -1, EV_TIMEOUT, goOn, full, &rest);
  });
}

}  // namespace server
