#pragma once
// The real game for the test kit:
//
//   kit::Game game(kit::makeVondu);

#include <memory>

#include "Classes/GameApplication.h"

namespace kit {

inline std::unique_ptr<eng::Application> makeVondu() { return std::make_unique<GameApplication>(); }

}  // namespace kit
