#include "server/features/Features.h"

#include <array>

namespace server {

std::span<const Feature> allFeatures() {
  // One a line, since many hands add theirs.
  // clang-format off
  static const std::array features = {
      bagCommands(),
      cityCommands(),
      loginCommands(),
      payStoreCommands(),
      playerCommands(),
      signInCommands(),
      stageCommands(),
      staminaCommands(),
      taskCommands(),
      weaponCommands(),
      emptyCommands(),
  };
  // clang-format on
  return features;
}

}  // namespace server
