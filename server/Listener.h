#pragma once
// What both doors of the server do when they cannot open.

#include <cerrno>
#include <string>
#include <system_error>

namespace server {

// Right after the failure: throws a std::system_error with the reason in errno.
[[noreturn]] inline void throwCannotListen(const std::string& address) {
  const int reason = errno ? errno : EINVAL;  // a text that is no address sets none
  throw std::system_error(reason, std::generic_category(), "cannot listen on " + address);
}

}  // namespace server
