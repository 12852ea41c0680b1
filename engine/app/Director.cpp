/*
 * Keeps the stack of scenes and drives the frame: scene changes first, then the loop callback,
 * then actions, scheduler and armatures. Changes are only noted in a second stack, and
 * changeScene() makes them real at fixed points of the frame, so a running scene is not destroyed
 * in the midst of its own call.
 */
#include "engine/app/Director.h"

#include <algorithm>

#include "engine/actions/Runner.h"
#include "engine/app/Scheduler.h"
#include "engine/armature/Armature.h"
#include "engine/base/Log.h"
#include "engine/input/Touch.h"

namespace eng {
namespace {

constexpr double kLongestFrame = 0.25;

}  // namespace

void Director::setAnimationInterval(double seconds) {
  if (seconds > 0) m_interval = seconds;
}

void Director::setLoopCallback(std::function<void()> callback) {
  m_loopCallback = std::move(callback);
}

// --- Scenes

std::vector<Ref<Scene>>& Director::nextStack() {
  // The first request copies the present stack; later ones before the change edit that same copy,
  // so several requests add up.
  if (!std::exchange(m_changePending, true)) m_nextStack = m_stack;
  return m_nextStack;
}

void Director::run(Scene* scene) {
  ENG_ASSERT(scene, "a scene is needed");
  if (!scene) return;
  std::vector<Ref<Scene>>& next = nextStack();
  if (!next.empty()) next.pop_back();
  next.emplace_back(scene);
}

void Director::push(Scene* scene) {
  ENG_ASSERT(scene, "a scene is needed");
  if (scene) nextStack().emplace_back(scene);
}

void Director::popTo(size_t count) {
  std::vector<Ref<Scene>>& next = nextStack();
  if (count < next.size()) next.resize(count);
}

void Director::changeScene() {
  // Cleared up front: what onLeave() or onEnter() asks for becomes a new request and waits for the
  // next call.
  if (!std::exchange(m_changePending, false)) return;
  m_steadyTime = true;
  // The old stack keeps its scenes alive until onLeave() and onCleanUp() have run.
  std::vector<Ref<Scene>> old = std::exchange(m_stack, std::exchange(m_nextStack, {}));
  Scene* const next = m_stack.empty() ? nullptr : m_stack.back().get();
  const bool changes = next != m_running;
  if (changes) touches().cancelAll();
  if (changes && m_running) m_running->onLeave();
  for (const Ref<Scene>& scene : old) {
    // A scene that is merely covered by a pushed one is still on the stack and is not cleaned up.
    if (std::find(m_stack.begin(), m_stack.end(), scene) == m_stack.end()) scene->onCleanUp();
  }
  if (!changes) return;

  // The old scene dies here: its destructor drops panels that the next one makes anew.
  m_running = nullptr;
  // Nothing counts as running while old scenes are destroyed.
  old.clear();
  m_running = next;
  if (!next) return;
  next->onEnter();
  next->onEntered();
}

// --- Time

void Director::pause() { m_paused = true; }
void Director::resume() { m_paused = false; }

void Director::stopAnimation() { m_animating = false; }

void Director::startAnimation() {
  m_animating = true;
  m_steadyTime = true;
}

float Director::timeStep(double elapsed) {
  // The flag is read first so that it is cleared even when a change is pending.
  const bool steady = std::exchange(m_steadyTime, false) || m_changePending;
  // With a longest frame of 0.25, an elapsed 0.3 s counts as one interval.
  return static_cast<float>(steady || elapsed > kLongestFrame ? m_interval : elapsed);
}

void Director::countFrame(float seconds) {
  ++m_countedFrames;
  m_countedTime += seconds;
  if (m_countedTime < 1) return;
  log("[engine]%d frames in %.3f s", m_countedFrames, static_cast<double>(m_countedTime));
  m_countedFrames = 0;
  m_countedTime = 0;
}

void Director::frame(float seconds) {
  if (!m_animating) return;
  if (m_showStatistics) countFrame(seconds);
  changeScene();
  // A copy: the callback may set another one.
  if (const auto callback = m_loopCallback) callback();
  changeScene();  // what the callback asked for: the scene that it left is not drawn again
  // Scene changes and the callback still happen while paused; only time stands still.
  if (m_paused) return;
  const float scaled = seconds * m_timeScale;
  actionRunner().advance(scaled);
  scheduler().advance(scaled);
  advanceArmatures(scaled);
}

void Director::draw(Canvas& canvas) {
  if (m_running) m_running->visit(canvas, Look{});
}

void Director::reset() {
  // The scenes must leave and be cleaned up before the fields are overwritten.
  popTo(0);
  changeScene();
  *this = Director();
}

Director& director() {
  static auto* const instance = new Director;
  return *instance;
}

}  // namespace eng
