#pragma once
// What the game has in common in a window and without one: the start, the order of a frame and the
// end.

#include <memory>

#include "engine/app/Application.h"

namespace eng {

class Canvas;

class Engine {
public:
  Engine(const Setup& setup, bool silent);
  // Lets go of the application first, then of everything that the engine holds for it.
  ~Engine();

  // Makes the application and tells it that it is launched. False when it cannot start.
  bool launch(const MakeApplication& make);

  // One frame: what keys and Java have for it comes first. Its picture is drawn by draw().
  void step(float seconds);
  static void draw(Canvas& canvas);

  // Into the background and back, once each.
  void setInBackground(bool background);

private:
  std::unique_ptr<Application> m_application;
  bool m_inBackground = false;
};

}  // namespace eng
