#include "server/features/Features.h"

#include <array>

namespace server {

std::span<const Feature> allFeatures() {
  static const std::array features = {
      loginCommands(), playerCommands(),   staminaCommands(), signInCommands(),
      cityCommands(),  bagCommands(),      weaponCommands(),  taskCommands(),
      stageCommands(), payStoreCommands(), emptyCommands(),
  };
  return features;
}

}  // namespace server
