#pragma once
// Drives a game frame by frame in a test, and reads what it did.
//
//   kit::Game game(kit::makeVondu);
//   game.run(2);                         // seconds, at the game's own frame rate
//   game.tap("login_btn");
//   EXPECT_TRUE(game.waitFor([&] { return game.has("role_panel"); }));
//   EXPECT_THAT(game.log(), Contains(HasSubstr("enter scene")));
//   game.savePicture("login.png");       // to look at, below build/<preset>/pictures
//
// Time passes only by run(), step() and waitFor().

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/app/Application.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Widget.h"
#include "tests/kit/Shapes.h"

namespace kit {

// A folder of its own that vanishes with the test.
class TemporaryFolder {
public:
  TemporaryFolder();
  ~TemporaryFolder();
  const std::filesystem::path& path() const { return m_path; }
  // Writes a file below it, folders included.
  void put(const std::filesystem::path& name, std::string_view content) const;

private:
  std::filesystem::path m_path;
};

// The content that the build has made.
std::filesystem::path builtResources();

// 1280 x 720; VONDU_FRAME=2400x1080 in the environment plays a test on another screen, and keeps
// its pictures in a folder of that name.
eng::Size usualFrame();

// A number that the environment may set; else 1.
unsigned setting(const char* name);

// What all chance in a test springs from: VONDU_SEED=7 plays it with other luck, and the same seed
// repeats a run.
inline unsigned seed() { return setting("VONDU_SEED"); }

// An application that shows one empty scene: for tests of the engine and of single widgets.
std::unique_ptr<eng::Application> makeEmpty();

class Game {
public:
  explicit Game(const eng::MakeApplication& make = makeEmpty, eng::Size frame = {1280, 720},
                const std::filesystem::path& resources = builtResources());
  ~Game();

  bool launched() const { return m_stepper->launched(); }
  eng::Stepper& stepper() { return *m_stepper; }
  const std::filesystem::path& writable() const { return m_writable.path(); }

  // --- Time
  void step(int frames = 1);
  void run(double seconds);
  // Steps until it holds; false after so many seconds. No faster than the clock on the wall, which
  // real servers go by, unless the server is kept in step.
  bool waitFor(const std::function<bool()>& condition, double seconds = 60);
  // Called after each frame.
  void keepInStep(std::function<void()> server) { m_server = std::move(server); }

  // --- Hands. Names are those of widgets on the stage; a missing one fails the test. Where names
  // repeat, give the path: "MailPanel/close_btn".
  void tap(std::string_view widget);
  void tap(const eng::ui::Widget& widget);
  void tap(eng::Point visible);
  void drag(eng::Point from, eng::Point to, int frames = 5);
  void type(std::string_view text);  // into the field that holds the keyboard
  // More fingers, counted from 1, that stay down until they are lifted.
  void hold(int finger, std::string_view widget);
  void hold(int finger, eng::Point visible);  // one that is down moves there
  void lift(int finger);
  // Keys by their names: "W", "Space", "Escape".
  void press(const std::string& key);
  void release(const std::string& key);
  void hit(const std::string& key);

  // --- Eyes
  // Null when it is not on the stage. Of several the one in reach, else one that is shown.
  eng::ui::Widget* find(std::string_view widget) const;
  bool has(std::string_view widget) const;            // on the stage, enabled and visible
  std::string textOf(std::string_view widget) const;  // of a label, a button or a field
  const std::vector<std::string>& log() const { return m_log; }
  const std::vector<eng::SoundCall>& sounds() const { return m_sounds; }
  void forget();  // the log and the sounds so far
  size_t forgottenLines() const { return m_forgottenLines; }
  // The lines of the whole run that tell of something missing or broken.
  const std::vector<std::string>& complaints() const { return m_complaints; }
  std::string dump() const;
  std::filesystem::path savePicture(std::string_view name);

private:
  TemporaryFolder m_writable;
  std::vector<std::string> m_log;
  size_t m_forgottenLines = 0;
  std::vector<std::string> m_complaints;
  std::vector<eng::SoundCall> m_sounds;
  std::map<int, eng::Point> m_fingers;
  std::function<void()> m_server;
  std::unique_ptr<eng::Stepper> m_stepper;
};

}  // namespace kit
