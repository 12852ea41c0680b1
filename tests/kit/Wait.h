#pragma once
// Waits for what another thread or process is to do, by the clock on the wall, and throws when it
// does not come. Within the game use Game::waitFor.
//
//   kit::waitUntil("the package", [&] { return updater.GetStatus().state == UPDATE_DONE; });

#include <chrono>
#include <stdexcept>
#include <string>
#include <thread>

namespace kit {

template <class Condition>
void waitUntil(const std::string& what, const Condition& holds) {
  constexpr std::chrono::seconds kPatience{60};
  const auto end = std::chrono::steady_clock::now() + kPatience;
  while (!holds()) {
    if (std::chrono::steady_clock::now() > end) throw std::runtime_error(what + " never comes");
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
}

}  // namespace kit
