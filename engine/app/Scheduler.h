#pragma once
// Calls objects every frame, every so many seconds, or once. Callbacks go on across scene changes
// and stop with their object; a node's own callbacks (Node::schedule) also rest while it is off the
// stage.
//
//   scheduler().every(1.0f, {this, &NotificationControl::secTimer});

#include "engine/base/Handler.h"

namespace eng {

class Scheduler {
public:
  Scheduler();
  ~Scheduler();

  // Called each frame with the seconds since the last one, in the order of registration.
  void everyFrame(OwnedHandler<float> handler);

  // Called when that many seconds have passed, again and again, with the time since its last call;
  // at most once a frame. Asking again for a handler that is known only changes its interval.
  void every(float seconds, OwnedHandler<float> handler);
  void once(float seconds, OwnedHandler<float> handler);

  bool has(const Handler<float>& handler) const;
  void cancel(const Handler<float>& handler);
  void cancelAll(const Object& target);

  // While paused an object's callbacks keep the time that they have gathered.
  void pause(const Object& target);
  void resume(const Object& target);

  // Runs what is due: the director does it. All per-frame callbacks come before all timers.
  void advance(float seconds);

private:
  enum class Phase { Frame, Timer };
  struct Entry;
  struct Entries;

  void add(Phase phase, Handler<float> handler, float interval, bool once);
  void run(Phase phase, float seconds);

  std::unique_ptr<Entries> m_entries;
};

Scheduler& scheduler();

}  // namespace eng
