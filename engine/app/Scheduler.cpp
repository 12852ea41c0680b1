/*
 * Keeps per-frame callbacks and timers in one list and runs it twice per advance(), once for each
 * phase. Each entry gathers the time that passes and says when it is due. Callbacks may add,
 * cancel or pause while the list runs: new entries go to the end, cancelled ones are only marked,
 * and the marked ones are erased when both phases are over.
 */
#include "engine/app/Scheduler.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace eng {
namespace {

// Sums of frame times miss an interval by less than this.
constexpr double kTolerance = 1e-6;

}  // namespace

struct Scheduler::Entry {
  Handler<float> handler;
  const Object* target;
  Phase phase;
  double interval;
  double gathered = 0;   // of the running interval
  double sinceCall = 0;  // what the handler is told
  bool once = false;
  bool paused = false;
  bool removed = false;

  // Whether the timer is to be called now.
  bool gather(double seconds) {
    // With an interval of 1 s, a frame of 3.2 s makes one call that is told 3.2, and 0.2 stays
    // gathered for the next.
    gathered += seconds;
    sinceCall += seconds;
    // An interval of 0 is due at each frame.
    if (gathered + kTolerance < interval) return false;
    // The tolerance goes in before the remainder is taken. A sum of 0.9999995 for an interval of 1
    // then wraps to about 0; otherwise it would stay almost full and make the timer due again a
    // frame later.
    gathered = interval > 0 ? std::fmod(gathered + kTolerance, interval) - kTolerance : 0;
    if (std::abs(gathered) <= kTolerance) gathered = 0;
    return true;
  }
};

// Entries keep their place while callbacks run: removed ones are swept out afterwards.
struct Scheduler::Entries {
  std::vector<Entry> all;
  bool running = false;

  // Removed entries are passed over, so a handler cancelled during a callback can be added again
  // as a fresh entry.
  Entry* find(const Handler<float>& handler) {
    const auto found = std::find_if(all.begin(), all.end(), [&](const Entry& entry) {
      return !entry.removed && entry.handler == handler;
    });
    return found == all.end() ? nullptr : &*found;
  }
  void sweep() {
    if (running) return;
    std::erase_if(all, [](const Entry& entry) { return entry.removed; });
  }
  // Marks only the entries that exist now; one added later starts unpaused.
  void setPaused(const Object& target, bool paused) {
    for (Entry& entry : all) {
      if (entry.target == &target) entry.paused = paused;
    }
  }
};

Scheduler::Scheduler() : m_entries(std::make_unique<Entries>()) {}
Scheduler::~Scheduler() = default;

void Scheduler::add(Phase phase, Handler<float> handler, float interval, bool once) {
  if (!handler) return;
  // A known handler keeps its place, its gathered time and its pause; only what is asked for
  // changes.
  if (Entry* const known = m_entries->find(handler)) {
    known->phase = phase;
    known->interval = interval;
    known->once = once;
    return;
  }
  const Object* const target = handler.target();
  m_entries->all.push_back({.handler = std::move(handler),
                            .target = target,
                            .phase = phase,
                            .interval = interval,
                            .once = once});
}

void Scheduler::everyFrame(OwnedHandler<float> handler) {
  add(Phase::Frame, std::move(handler), 0, false);
}
void Scheduler::every(float seconds, OwnedHandler<float> handler) {
  add(Phase::Timer, std::move(handler), seconds, false);
}
void Scheduler::once(float seconds, OwnedHandler<float> handler) {
  add(Phase::Timer, std::move(handler), seconds, true);
}

bool Scheduler::has(const Handler<float>& handler) const { return m_entries->find(handler); }

void Scheduler::cancel(const Handler<float>& handler) {
  if (Entry* const known = m_entries->find(handler)) known->removed = true;
  m_entries->sweep();
}

void Scheduler::cancelAll(const Object& target) {
  for (Entry& entry : m_entries->all) entry.removed |= entry.target == &target;
  m_entries->sweep();
}

void Scheduler::pause(const Object& target) { m_entries->setPaused(target, true); }
void Scheduler::resume(const Object& target) { m_entries->setPaused(target, false); }

void Scheduler::run(Phase phase, float seconds) {
  // By index, and only what was there at the start: callbacks add and remove entries.
  const size_t count = m_entries->all.size();
  for (size_t i = 0; i < count; ++i) {
    Entry& entry = m_entries->all[i];
    if (entry.phase != phase || entry.removed) continue;
    entry.removed = !entry.handler;
    // The order matters: a paused entry must not reach gather(), or its time would go on.
    if (entry.removed || entry.paused || !entry.gather(seconds)) continue;
    // Marked before the call, so that the callback can register the same handler again and keep
    // that new entry.
    entry.removed = entry.once;
    // The callback may add entries and so move the vector. It is called through a copy, and the
    // entry is not touched once the call has begun.
    const Handler<float> handler = entry.handler;
    handler(static_cast<float>(std::exchange(entry.sinceCall, 0)));
  }
}

void Scheduler::advance(float seconds) {
  // A callback that calls advance() itself gets no second round.
  if (m_entries->running) return;
  m_entries->running = true;
  run(Phase::Frame, seconds);
  // Counts the entries anew, so a timer added by a per-frame callback already gathers the seconds
  // of this frame.
  run(Phase::Timer, seconds);
  m_entries->running = false;
  m_entries->sweep();
}

// Never destroyed, like all services: objects that die at exit still leave them.
Scheduler& scheduler() {
  static auto* const instance = new Scheduler;
  return *instance;
}

}  // namespace eng
