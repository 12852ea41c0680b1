/*
 * Keeps one function for the whole process that names the local server's ports, and tells from a
 * URL's text whether it leads to this machine.
 */
#include "Classes/socket/ThisMachine.h"

#include <algorithm>
#include <utility>

namespace {

// Built at the first call, so other files' static initialisers may already use it.
std::function<Ports()>& finder() {
  static std::function<Ports()> find;
  return find;
}

}  // namespace

void setPortsHere(std::function<Ports()> find) { finder() = std::move(find); }

std::optional<Ports> portsHere() {
  if (!finder()) return {};
  return finder()();
}

bool isOnThisMachine(std::string_view url) {
  constexpr std::string_view kSeparator = "://", kNames[] = {"127.", "localhost", "[::1]"};
  const size_t scheme = url.find(kSeparator);
  if (scheme == url.npos) return false;
  const std::string_view host = url.substr(scheme + kSeparator.size());
  return std::ranges::any_of(kNames, [host](auto name) { return host.starts_with(name); });
}
