#pragma once
// What GameLink and Directory share: how they find out their port, report that they cannot listen,
// and go on when no more clients fit in.

#include <cstdint>
#include <string>

struct evconnlistener;

namespace server {

// Which port a listening socket has been given.
uint16_t portOf(int descriptor);

// Right after the failure: throws a std::system_error with the reason in errno.
[[noreturn]] void throwCannotListen(const std::string& address);

// Lets new clients wait a moment whenever they cannot be taken in, instead of trying without end.
void restWhenFull(evconnlistener* listener);

}  // namespace server
