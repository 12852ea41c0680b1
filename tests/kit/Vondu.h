#pragma once
// The real game for the test kit:
//
//   kit::Game game(kit::makeVondu);

#include <memory>

#include "Classes/GameApplication.h"
#include "Classes/basic/table/Text.h"
#include "engine/base/Log.h"

namespace kit {

// A text that the tables lack is an empty one to the game. Here it is a complaint.
inline std::unique_ptr<eng::Application> makeVondu() {
  onMissingText = [](const char* kind, int id) { eng::logOnce("[missing]%s %d", kind, id); };
  return std::make_unique<GameApplication>();
}

}  // namespace kit
