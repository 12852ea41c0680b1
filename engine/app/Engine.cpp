/*
 * Starts the services in the constructor, passes frames and drawing on to the director, and takes
 * the services down again in the destructor. The application is made by launch() and lives until
 * the destructor.
 */
#include "engine/app/Engine.h"

#include <malloc.h>

#include <csignal>

#include "engine/app/Clock.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/armature/ArmatureData.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/graphics/Canvas.h"
#include "engine/graphics/Frames.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Keys.h"
#include "engine/input/Touch.h"
#include "engine/platform/Java.h"
#include "engine/sound/Sound.h"

namespace eng {

Engine::Engine(const Setup& setup, bool silent) {
  std::signal(SIGPIPE, SIG_IGN);  // writing to a closed connection must not end the process
#ifdef M_ARENA_MAX
  mallopt(M_ARENA_MAX, 1);  // or each thread that has unpacked pictures would keep their room
#endif
  files().start(setup.resources, setup.writable);
  settings().drop();
  // Both sizes start alike, which gives a scale of 1 until another design size is set.
  view().setFrameSize(setup.frame);
  view().setDesignSize(setup.frame);
  sound().start(silent);
}

// Scenes and the objects waiting in the release pool go before the stores of armatures, frames and
// textures are emptied.
Engine::~Engine() {
  m_application.reset();
  director().reset();
  emptyReleasePool();
  armatures().unloadAll();
  frames().removeAll();
  textures().removeAll();
  sound().end();
  clock().followSystem();
}

// Ending the director on failure also stops callers that look only at hasEnded().
bool Engine::launch(const MakeApplication& make) {
  m_application = make();
  if (m_application && m_application->launched()) return true;
  director().end();
  return false;
}

void Engine::step(float seconds) {
  keys().beginFrame();
  java().runQueued();
  director().frame(seconds);
}

void Engine::draw(Canvas& canvas) {
  canvas.begin();
  director().draw(canvas);
  canvas.end();
}

// Repeated calls with the same value do nothing, so a window may report its state at every event.
void Engine::setInBackground(bool background) {
  if (background == m_inBackground || !m_application) return;
  m_inBackground = background;
  if (!background) return m_application->toForeground();
  touches().cancelAll();
  m_application->toBackground();
}

}  // namespace eng
