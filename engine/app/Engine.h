#pragma once
// What running in a window and running headless have in common: the engine's start and end.

#include <memory>

#include "engine/app/Application.h"

namespace eng {

class Engine {
public:
  // To be destroyed before the canvas that textures were drawn on.
  Engine(const Setup& setup, bool silent);
  // Lets go of the application first, then of everything that the engine holds for it.
  ~Engine();

  // Makes the application and tells it that it is launched. False when it wants to end at once.
  bool launch(const MakeApplication& make);

  // Into the background and back, once each.
  void setInBackground(bool background);

private:
  std::unique_ptr<Application> m_application;
  bool m_inBackground = false;
};

}  // namespace eng
