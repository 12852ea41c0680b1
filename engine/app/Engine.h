#pragma once
// What running in a window and running headless have in common: the engine's start and end.

#include <memory>

#include "engine/app/Application.h"

namespace eng {

class Engine {
public:
  Engine(const Setup& setup, bool silent);
  ~Engine();

  // Makes the application and tells it that it is launched. False when it wants to end at once.
  bool launch(const MakeApplication& make);

  // Into the background and back, once each.
  void setInBackground(bool background);

  // Lets go of the application and of everything that the engine holds for it. The canvas still
  // stands.
  void close();

private:
  std::unique_ptr<Application> m_application;
  bool m_inBackground = false;
};

}  // namespace eng
