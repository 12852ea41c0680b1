#pragma once
// The game server that a player needs when the zones are to be found on this very machine.

#include <filesystem>
#include <memory>

#include "server/process/ServerProcess.h"

// Reads where the game looks for its zones, and starts a server there. It runs as long as the
// result lives. Null when the zones are elsewhere; another game's server stays in charge. Throws
// std::runtime_error when nobody answers there, as the player could not get in.
std::unique_ptr<server::ServerProcess> startLocalServer(const std::filesystem::path& resources,
                                                        const std::filesystem::path& userFolder);
