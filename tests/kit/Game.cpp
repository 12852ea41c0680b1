/*
 * Runs a whole game inside a test, with time and input that the test hands out. The constructor
 * attaches listeners for log and sound, seeds chance and then starts the engine. Here frames pass
 * only through step(): taps, drags, keys and waiting all use it, and so does a server that is kept
 * in step. Positions given by tests count from the visible corner and are turned into world
 * positions before they reach the engine. Widgets are looked up by name on the stage at each call,
 * so nothing is remembered between frames.
 */
#include "tests/kit/Game.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <thread>

#include "engine/app/Director.h"
#include "engine/app/Dump.h"
#include "engine/app/Random.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/input/Keys.h"
#include "engine/input/TextInput.h"
#include "engine/input/Touch.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Pointer.h"
#include "tests/kit/Complaint.h"
#include "tests/kit/Proofreader.h"

// What a test has written need not outlive the machine, and waiting for the disk took most of the
// time of those that play against the server.
extern "C" int fsync(int) { return 0; }
extern "C" int fdatasync(int) { return 0; }

namespace kit {
namespace {

namespace fs = std::filesystem;
using eng::Point;
using eng::ui::Widget;

// In the tests' time zone it is noon, whenever and wherever they run: no midnight passes meanwhile,
// and the clocks are never changed. The processes that they start follow it.
[[maybe_unused]] const bool kIsNoon = [] {
  // The hour in UTC. In TZ a positive number lies west and is subtracted: at 15 o'clock UTC the
  // zone is NOON3 and 15 - 3 = 12; at 2 o'clock it is NOON-10 and 2 + 10 = 12. Up to an hour of
  // minutes remains, so midnight is at least eleven hours away.
  const std::time_t hour = std::time(nullptr) / 3600 % 24;
  setenv("TZ", ("NOON" + std::to_string(hour - 12)).c_str(), 1);
  tzset();
  return true;
}();

constexpr int kFinger = 0;
constexpr char kFrameVariable[] = "VONDU_FRAME";

// The build tree that the test program lies in: build/<preset>/bin/<program>.
fs::path buildFolder() { return fs::read_symlink("/proc/self/exe").parent_path().parent_path(); }

class EmptyApplication : public eng::Application {
public:
  bool launched() override {
    eng::director().run(eng::make<eng::Scene>());
    return true;
  }
};

Point toWorld(Point visible) { return visible + eng::view().visibleOrigin(); }

}  // namespace

// --- Folders

TemporaryFolder::TemporaryFolder() {
  std::string pattern = (fs::temp_directory_path() / "vondu_XXXXXX").string();
  // mkdtemp() writes the name it has chosen over the six X, so the pattern must be a changeable
  // string.
  if (!mkdtemp(pattern.data())) throw std::runtime_error("no temporary folder");
  m_path = pattern;
}

TemporaryFolder::~TemporaryFolder() {
  // A destructor must not throw, so a folder that cannot be removed is left behind in silence.
  std::error_code ignored;
  fs::remove_all(m_path, ignored);
}

void TemporaryFolder::put(const fs::path& name, std::string_view content) const {
  fs::create_directories((m_path / name).parent_path());
  std::ofstream(m_path / name, std::ios::binary) << content;
}

fs::path builtResources() { return buildFolder() / "resources"; }

eng::Size usualFrame() {
  eng::Size frame{1280, 720};
  // sscanf() fills in only what it can read: "2400x1080" sets both numbers, "2400" leaves the
  // height at 720, and a word changes nothing.
  if (const char* const wanted = std::getenv(kFrameVariable))
    std::sscanf(wanted, "%fx%f", &frame.width, &frame.height);
  return frame;
}

unsigned setting(const char* name) {
  const char* const value = std::getenv(name);
  // The 1 stands only for a variable that is not set. One without a number in it gives 0.
  return value ? static_cast<unsigned>(std::atoi(value)) : 1;
}

std::unique_ptr<eng::Application> makeEmpty() { return std::make_unique<EmptyApplication>(); }

// --- The game

Game::Game(const eng::MakeApplication& make, eng::Size frame, const fs::path& resources) {
  // The listeners come before the stepper, so that the lines and sounds of the start are caught as
  // well.
  eng::setLogListener([this](std::string_view line) {
    m_log.emplace_back(line);
    if (isComplaint(line)) m_complaints.emplace_back(line);
  });
  eng::sound().setListener([this](const eng::SoundCall& call) { m_sounds.push_back(call); });
  // Seeded before the launch, because chance may already be used there.
  eng::random().seed(seed());
  m_stepper = std::make_unique<eng::Stepper>(
      eng::Setup{.title = "test", .frame = frame, .resources = resources, .writable = writable()},
      make);
  step();  // the first scene comes with the first frame
}

Game::~Game() {
  // The game goes first, while its last lines can still be recorded. The listeners hold this
  // object and must be gone before its members are.
  m_stepper.reset();
  eng::sound().setListener({});
  eng::setLogListener({});
}

// --- Time

void Game::step(int frames) {
  for (int i = 0; i < frames; ++i) {
    // Each frame is told the same length, however long it really took, so a slow machine plays the
    // same game.
    m_stepper->step(static_cast<float>(eng::director().animationInterval()));
    if (m_server) m_server();
  }
}

void Game::run(double seconds) {
  // Rounded to whole frames: at 60 frames a second 1.6 seconds are 96 frames, and a thousandth of
  // a second is none.
  step(static_cast<int>(std::lround(seconds / eng::director().animationInterval())));
}

bool Game::waitFor(const std::function<bool()>& condition, double seconds) {
  // Counts the game's time, not the clock's. The condition is looked at before the first frame and
  // once more after the last, so with 0 seconds it is asked exactly once.
  for (double waited = 0; !condition(); waited += eng::director().animationInterval()) {
    if (waited >= seconds) return false;
    const auto begin = std::chrono::steady_clock::now();
    step();
    // A server called from step() has already had its turn. Any other needs real time to answer,
    // so the frame is stretched to its full length; if it took longer, the sleep ends at once.
    if (m_server) continue;
    std::this_thread::sleep_until(
        begin + std::chrono::duration<double>(eng::director().animationInterval()));
  }
  return true;
}

// --- Hands

void Game::tap(std::string_view name) {
  const Widget* const widget = find(name);
  if (!widget) {
    ADD_FAILURE() << "no widget " << name << " on the stage";
    return;
  }
  tap(*widget);
}

void Game::tap(const Widget& widget) {
  // The origin is taken off because the tap on a point adds it again.
  tap(widget.worldRect().middle() - eng::view().visibleOrigin());
}

void Game::tap(Point visible) {
  eng::touches().began(kFinger, toWorld(visible));
  // A frame between touch and release, so that the game sees the finger down before it goes up.
  step();
  eng::touches().ended(kFinger, toWorld(visible));
  step();
}

void Game::drag(Point from, Point to, int frames) {
  eng::touches().began(kFinger, toWorld(from));
  step();
  for (int i = 1; i <= frames; ++i) {
    // Runs up to exactly 1: with 5 frames the finger moves to 0.2, 0.4, 0.6, 0.8 and 1.0 of the
    // way, and is then lifted where it already is.
    const float part = static_cast<float>(i) / static_cast<float>(frames);
    eng::touches().moved(kFinger, toWorld(from + (to - from) * part));
    step();
  }
  eng::touches().ended(kFinger, toWorld(to));
  step();
}

void Game::type(std::string_view text) {
  eng::TextReceiver* const receiver = eng::textInput().receiver();
  if (!receiver) {
    ADD_FAILURE() << "no field holds the keyboard";
    return;
  }
  receiver->typed(text);
  step();
}

void Game::hold(int finger, std::string_view name) {
  const Widget* const widget = find(name);
  if (!widget) {
    ADD_FAILURE() << "no widget " << name << " on the stage";
    return;
  }
  hold(finger, widget->worldRect().middle() - eng::view().visibleOrigin());
}

void Game::hold(int finger, Point visible) {
  // The second value is true only for a finger that was not yet down. That one begins a touch; a
  // known one has its place overwritten and moves.
  if (m_fingers.insert_or_assign(finger, toWorld(visible)).second)
    eng::touches().began(finger, toWorld(visible));
  else
    eng::touches().moved(finger, toWorld(visible));
  step();
}

void Game::lift(int finger) {
  // Taking the finger out of the map gives the place where it was last held, and the touch ends
  // there. For a finger that is not down only the frame passes.
  if (const auto down = m_fingers.extract(finger)) eng::touches().ended(finger, down.mapped());
  step();
}

void Game::press(const std::string& key) {
  eng::keys().press(key);
  step();
}

void Game::release(const std::string& key) {
  eng::keys().release(key);
  step();
}

void Game::hit(const std::string& key) {
  press(key);
  release(key);
}

// --- Eyes

Widget* Game::find(std::string_view name) const {
  const std::vector<Widget*> all = eng::ui::widgetsOnStage(name);
  // A single match is returned even when it is hidden, so a result from here does not mean that
  // the player can see it; has() tells that. Among several the lowest rank wins, and of equals the
  // first.
  if (all.size() <= 1) return all.empty() ? nullptr : all.front();
  const auto rank = [](const Widget* widget) {
    return eng::ui::isInReach(*widget) ? 0 : eng::ui::isShown(*widget) ? 1 : 2;
  };
  return std::ranges::min(all, {}, rank);
}

bool Game::has(std::string_view name) const {
  return std::ranges::any_of(eng::ui::widgetsOnStage(name),
                             [](const Widget* widget) { return eng::ui::isShown(*widget); });
}

std::string Game::textOf(std::string_view name) const {
  const Widget* const widget = find(name);
  // A cast of null gives null, so a missing widget falls through all three and ends in the same
  // failure as one without a text.
  if (const auto* const label = dynamic_cast<const eng::ui::Label*>(widget)) return label->text();
  if (const auto* const button = dynamic_cast<const eng::ui::Button*>(widget))
    return button->title();
  if (const auto* const field = dynamic_cast<const eng::ui::TextField*>(widget))
    return field->text();
  ADD_FAILURE() << "no widget with a text is called " << name;
  return {};
}

void Game::forget() {
  // The count keeps a line's place in the whole run: this number plus its index in log(). The
  // complaints are kept on purpose.
  m_forgottenLines += m_log.size();
  m_log.clear();
  m_sounds.clear();
}

std::string Game::dump() const {
  const eng::Scene* const scene = eng::director().runningScene();
  return scene ? eng::dumpTree(*scene) : std::string();
}

fs::path Game::savePicture(std::string_view name) {
  const char* const frame = std::getenv(kFrameVariable);
  const fs::path file = buildFolder() / "pictures" / (frame ? frame : "") / name;
  fs::create_directories(file.parent_path());
  m_stepper->draw();
  m_stepper->savePicture(file);
  if (const eng::Scene* const scene = eng::director().runningScene()) {
    // A picture is also a check: each flaw found in the scene fails the test, though the file has
    // been written by then.
    for (const std::string& flaw : proofread(*scene)) ADD_FAILURE() << name << ": " << flaw;
  }
  return file;
}

}  // namespace kit
