#include "server/features/Features.h"

#include <array>

namespace server {

std::span<const Feature> allFeatures() {
  // One a line, since many hands add theirs.
  // clang-format off
  static const std::array features = {
      activityCommands(),
      arenaCommands(),
      bagCommands(),
      cityCommands(),
      evolutionCommands(),
      friendCommands(),
      loginCommands(),
      lotteryCommands(),
      mailCommands(),
      payStoreCommands(),
      playerCommands(),
      signInCommands(),
      stageCommands(),
      staminaCommands(),
      taskCommands(),
      weaponCommands(),
      weaponSoulCommands(),
  };
  // clang-format on
  return features;
}

}  // namespace server
