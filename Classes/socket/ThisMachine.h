#pragma once
// Servers on the player's own machine. The client knows a server by fixed ports, but on a desktop
// other programs may hold these. So the desktop's own server takes any that are free, and the
// program that starts it tells here where every connection to this machine has to go:
//   setPortsHere([&server] { return server.ports(); });

#include <functional>
#include <optional>
#include <string_view>

#include "Classes/socket/wire/Ports.h"

// Asked before each connection, on the thread that makes it. With an empty one, as at the start,
// the fixed ports hold.
void setPortsHere(std::function<Ports()> find);
std::optional<Ports> portsHere();

// Such a request needs no proxy, which would look for the server on its own machine.
bool isOnThisMachine(std::string_view url);
