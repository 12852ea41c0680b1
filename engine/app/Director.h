#pragma once
// Runs the frames and the stack of scenes. A frame: queued input, a pending scene change, the loop
// callback and the change it asks for, actions, per-frame callbacks, timers, armatures, drawing,
// and last the release pool.

#include <functional>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/nodes/Scene.h"

namespace eng {

class Canvas;

class Director {
public:
  // Seconds between two frames.
  void setAnimationInterval(double seconds);
  double animationInterval() const { return m_interval; }

  // One plain function, called once per frame outside all other engine work.
  void setLoopCallback(std::function<void()> callback);

  // --- Scenes. A change takes effect at the start of the next frame: the old scene leaves and is
  // destroyed, then the new one enters.
  void run(Scene* scene);    // the first scene, or replaces the running one
  void push(Scene* scene);   // the running one stays below
  void popTo(size_t count);  // that many scenes stay
  Scene* runningScene() const { return m_running; }

  // While paused only drawing, touches and the loop callback go on.
  void pause();
  void resume();
  bool isPaused() const { return m_paused; }

  // While stopped there is no frame at all.
  void stopAnimation();
  void startAnimation();
  bool isAnimating() const { return m_animating; }

  // Stretches the time of callbacks, timers, actions and armatures; 1 is normal.
  void setTimeScale(float scale) { m_timeScale = scale; }
  float timeScale() const { return m_timeScale; }

  // Logs once a second how many frames came in it.
  void setShowStatistics(bool on) { m_showStatistics = on; }

  // Closes the application after the current frame.
  void end() { m_ended = true; }
  bool hasEnded() const { return m_ended; }
  // Closes it, to be started anew by whoever runs it.
  void restart() { m_ended = m_restarts = true; }
  bool wantsRestart() const { return m_restarts; }

  // What the next frame reports after so many seconds on the clock. The first frames of a scene,
  // the first after startAnimation() and one after a gap of over 0.25 s count as one animation
  // interval: no loading and no phone call may cost a fight.
  float timeStep(double elapsed);
  // One frame that reports exactly so many seconds.
  void frame(float seconds);
  void draw(Canvas& canvas);

  // Lets go of all scenes and returns to the state at the start.
  void reset();

private:
  std::vector<Ref<Scene>>& nextStack();
  void changeScene();
  void countFrame(float seconds);

  double m_interval = 1.0 / 60;
  std::function<void()> m_loopCallback;
  std::vector<Ref<Scene>> m_stack;
  std::vector<Ref<Scene>> m_nextStack;
  Scene* m_running = nullptr;
  bool m_changePending = false;
  bool m_steadyTime = false;
  bool m_paused = false;
  bool m_animating = true;
  bool m_ended = false;
  bool m_restarts = false;
  bool m_showStatistics = false;
  int m_countedFrames = 0;
  float m_countedTime = 0;
  float m_timeScale = 1;
};

Director& director();

}  // namespace eng
