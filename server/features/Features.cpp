#include "server/features/Features.h"

#include <array>

namespace server {

std::span<const Feature> allFeatures() {
  // clang-format off: one a line, since many hands add theirs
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
