#include "tests/kit/Game.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cmath>
#include <fstream>
#include <thread>

#include "engine/app/Director.h"
#include "engine/app/Dump.h"
#include "engine/app/Random.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/input/TextInput.h"
#include "engine/input/Touch.h"
#include "engine/ui/Controls.h"
#include "engine/ui/TouchGroup.h"

namespace kit {
namespace {

namespace fs = std::filesystem;
using eng::Node;
using eng::Point;
using eng::ui::Widget;

constexpr int kFinger = 0;

// The build tree that the test program lies in: build/<preset>/bin/<program>.
fs::path buildFolder() { return fs::read_symlink("/proc/self/exe").parent_path().parent_path(); }

class EmptyApplication : public eng::Application {
public:
  bool launched() override {
    eng::director().run(eng::make<eng::Scene>());
    return true;
  }
};

// Nearest level first, as widgets themselves search.
Widget* findBelow(const Node& root, std::string_view name) {
  std::vector<const Node*> level{&root};
  while (!level.empty()) {
    std::vector<const Node*> next;
    for (const Node* node : level) {
      for (const eng::Ref<Node>& child : node->children()) {
        auto* const widget = dynamic_cast<Widget*>(child.get());
        if (widget && widget->name() == name) return widget;
        next.push_back(child);
      }
    }
    level = std::move(next);
  }
  return nullptr;
}

bool isShown(const Node* node) {
  for (; node; node = node->parent()) {
    const auto* const widget = dynamic_cast<const Widget*>(node);
    if (!node->isVisible() || (widget && !widget->isEnabled())) return false;
  }
  return true;
}

Point toWorld(Point visible) { return visible + eng::view().visibleOrigin(); }

}  // namespace

// --- Folders

TemporaryFolder::TemporaryFolder() {
  std::string pattern = (fs::temp_directory_path() / "vondu_XXXXXX").string();
  if (!mkdtemp(pattern.data())) throw std::runtime_error("no temporary folder");
  m_path = pattern;
}

TemporaryFolder::~TemporaryFolder() {
  std::error_code ignored;
  fs::remove_all(m_path, ignored);
}

void TemporaryFolder::put(const fs::path& name, std::string_view content) const {
  fs::create_directories((m_path / name).parent_path());
  std::ofstream(m_path / name, std::ios::binary) << content;
}

fs::path builtResources() { return buildFolder() / "resources"; }

std::unique_ptr<eng::Application> makeEmpty() { return std::make_unique<EmptyApplication>(); }

// --- The game

Game::Game(const eng::MakeApplication& make, eng::Size frame, const fs::path& resources) {
  eng::setLogListener([this](std::string_view line) { m_log.emplace_back(line); });
  eng::sound().setListener([this](const eng::SoundCall& call) { m_sounds.push_back(call); });
  eng::random().seed(1);
  m_stepper = std::make_unique<eng::Stepper>(
      eng::Setup{.title = "test", .frame = frame, .resources = resources, .writable = writable()},
      make);
  step();  // the first scene comes with the first frame
}

Game::~Game() {
  m_stepper.reset();
  eng::sound().setListener({});
  eng::setLogListener({});
}

// --- Time

void Game::step(int frames) {
  for (int i = 0; i < frames; ++i)
    m_stepper->step(static_cast<float>(eng::director().animationInterval()));
}

void Game::run(double seconds) {
  step(static_cast<int>(std::lround(seconds / eng::director().animationInterval())));
}

bool Game::waitFor(const std::function<bool()>& condition, double seconds) {
  using Time = std::chrono::steady_clock;
  const Time::time_point end = Time::now() + std::chrono::duration_cast<Time::duration>(
                                                 std::chrono::duration<double>(seconds));
  while (!condition()) {
    const Time::time_point now = Time::now();
    if (now >= end) return false;
    step();
    const std::chrono::duration<double> interval(eng::director().animationInterval());
    std::this_thread::sleep_until(now + std::chrono::duration_cast<Time::duration>(interval));
  }
  return true;
}

// --- Hands

void Game::tap(std::string_view name) {
  const Widget* const widget = find(name);
  if (!widget) return ADD_FAILURE() << "no widget " << name << " on the stage", void();
  tap(*widget);
}

void Game::tap(const Widget& widget) {
  tap(widget.worldRect().middle() - eng::view().visibleOrigin());
}

void Game::tap(Point visible) {
  eng::touches().began(kFinger, toWorld(visible));
  step();
  eng::touches().ended(kFinger, toWorld(visible));
  step();
}

void Game::drag(Point from, Point to, int frames) {
  eng::touches().began(kFinger, toWorld(from));
  step();
  for (int i = 1; i <= frames; ++i) {
    const float part = static_cast<float>(i) / static_cast<float>(frames);
    eng::touches().moved(kFinger, toWorld(from + (to - from) * part));
    step();
  }
  eng::touches().ended(kFinger, toWorld(to));
  step();
}

void Game::type(std::string_view text) {
  eng::TextReceiver* const receiver = eng::textInput().receiver();
  if (!receiver) return ADD_FAILURE() << "no field holds the keyboard", void();
  receiver->typed(text);
  step();
}

// --- Eyes

Widget* Game::find(std::string_view name) const {
  const eng::Scene* const scene = eng::director().runningScene();
  if (!scene) return nullptr;
  const size_t slash = name.find('/');
  Widget* const first = findBelow(*scene, name.substr(0, slash));
  return first && slash != name.npos ? first->find(name.substr(slash + 1)) : first;
}

bool Game::has(std::string_view name) const {
  const Widget* const widget = find(name);
  return widget && isShown(widget);
}

std::string Game::textOf(std::string_view name) const {
  const Widget* const widget = find(name);
  if (const auto* const label = dynamic_cast<const eng::ui::Label*>(widget)) return label->text();
  if (const auto* const button = dynamic_cast<const eng::ui::Button*>(widget))
    return button->title();
  if (const auto* const field = dynamic_cast<const eng::ui::TextField*>(widget))
    return field->text();
  ADD_FAILURE() << "no widget with a text is called " << name;
  return {};
}

void Game::forget() {
  m_log.clear();
  m_sounds.clear();
}

std::string Game::dump() const {
  const eng::Scene* const scene = eng::director().runningScene();
  return scene ? eng::dumpTree(*scene) : std::string();
}

fs::path Game::savePicture(std::string_view name) {
  const fs::path file = buildFolder() / "pictures" / name;
  fs::create_directories(file.parent_path());
  m_stepper->draw();
  m_stepper->savePicture(file);
  return file;
}

}  // namespace kit
