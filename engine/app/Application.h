#pragma once
// What a game derives from to be started by the engine, and the two ways to start it: run() in a
// window until the game ends, and Stepper frame by frame without one.

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/Object.h"
#include "engine/base/Types.h"

namespace eng {

class Application : public Object {
public:
  // False when it cannot start: the program fails.
  virtual bool launched() = 0;
  virtual void toBackground() {}
  virtual void toForeground() {}
};

struct Setup {
  std::string title;
  Size frame{1280, 720};
  std::filesystem::path resources;  // read only
  std::filesystem::path writable;
};

using MakeApplication = std::function<std::unique_ptr<Application>()>;

// The exit code of a game that wants to be started anew (Director::restart).
constexpr int kRestartCode = 75;

// Runs the game in a window and answers the process's exit code; nothing when there is no display,
// and then nothing has begun. The application is destroyed before the engine, so that it can
// release what it holds.
std::optional<int> run(const Setup& setup, const MakeApplication& make);

// Runs the game without window, sound card and clock: time passes only by step(). Fingers go to
// touches(), keys to keys(), typed text to textInput(). One Stepper at a time.
class Stepper {
public:
  Stepper(const Setup& setup, const MakeApplication& make);
  ~Stepper();

  bool launched() const { return m_launched; }

  // One frame that takes exactly so long; the engine's clocks advance with it. Its picture is not
  // made: draw() does that.
  void step(float seconds);
  void draw();
  // The last drawn picture as PNG. False when it could not be written; half of one is removed.
  bool savePicture(const std::filesystem::path& file);

  void toBackground();
  void toForeground();

private:
  struct Machine;
  std::unique_ptr<Machine> m_machine;
  bool m_launched = false;
};

}  // namespace eng
