#pragma once
// What both doors of the server do when the process can hold no more connections.

struct evconnlistener;

namespace server {

// Lets new clients wait a moment whenever they cannot be taken in, instead of trying without end.
void restWhenFull(evconnlistener* listener);

}  // namespace server
