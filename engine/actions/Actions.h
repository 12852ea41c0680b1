#pragma once
// The actions that the engine brings. Durations are seconds. See Action.h for how they run.

#include <initializer_list>
#include <string>
#include <vector>

#include "engine/actions/Values.h"
#include "engine/nodes/TiledFill.h"

namespace eng {

// --- Values that run from where they are (To) or by a difference (By), with the duration first

using MoveTo = ChangeTo<PositionOf>;
using MoveBy = ChangeBy<PositionOf>;
using FadeTo = ChangeTo<OpacityOf>;

// With one factor for both axes, or with one for each.
class ScaleTo : public ChangeTo<ScaleOf> {
public:
  ScaleTo(float duration, float scale) : ScaleTo(duration, scale, scale) {}
  ScaleTo(float duration, float x, float y) : ChangeTo(duration, {x, y}) {}
};
class ScaleBy : public ChangeBy<ScaleOf> {
public:
  ScaleBy(float duration, float factor) : ScaleBy(duration, factor, factor) {}
  ScaleBy(float duration, float x, float y) : ChangeBy(duration, {x, y}) {}
};

// --- Values that run between given ends, whatever they were before

class FadeIn : public ChangeFromTo<OpacityOf> {
public:
  explicit FadeIn(float duration) : ChangeFromTo(duration, 0, 255) {}
};
class FadeOut : public ChangeFromTo<OpacityOf> {
public:
  explicit FadeOut(float duration) : ChangeFromTo(duration, 255, 0) {}
};

// Turns the node like a card around its upright axis: the width is drawn times the angle's cosine.
class CardTurn : public ChangeFromTo<TurnOf> {
public:
  CardTurn(float duration, float fromDegrees, float byDegrees)
      : ChangeFromTo(duration, fromDegrees, fromDegrees + byDegrees) {}
};

// --- Others that take their time

// Ends as visible as it began.
class Blink : public TimedAction {
public:
  Blink(float duration, int times) : TimedAction(duration), m_times(times) {}
  void start(Node& target) override;
  void update(float part) override;
  void stop() override;
  Ref<Action> copy() const override;

private:
  int m_times;
  bool m_wasVisible = true;
};

// Pictures one after the other; a stopped sprite keeps the one it shows.
struct FrameAnimation {
  std::vector<std::string> frames;
  float secondsPerFrame = 0.1f;
};

class Animate : public TimedAction {
public:
  explicit Animate(FrameAnimation animation);
  void start(Node& target) override;
  void update(float part) override;
  Ref<Action> copy() const override;

private:
  FrameAnimation m_animation;
  size_t m_shown = 0;
};

// Lets the one colour of a layout vanish, or appear, tile by tile over a grid.
// The reverse of one toward the bottom left covers the screen from there.
class TileFade : public TimedAction {
public:
  TileFade(float duration, int columns, int rows, TileOrder order, bool appear = false);
  void update(float part) override;
  Ref<Action> copy() const override;
  Ref<Action> reversed() const override;

private:
  int m_columns, m_rows;
  TileOrder m_order;
  bool m_appear;
};

// --- At once

template <bool visible>
class SetVisible : public TimedAction {
public:
  SetVisible() : TimedAction(0) {}
  void update(float) override { target()->setVisible(visible); }
  Ref<Action> copy() const override { return make<SetVisible>(); }
};
using Show = SetVisible<true>;
using Hide = SetVisible<false>;

class RemoveSelf : public TimedAction {
public:
  RemoveSelf() : TimedAction(0) {}
  void update(float part) override;
  Ref<Action> copy() const override;
};

// Calls a handler with the node that the action runs on. To carry an object along, keep a Ref to it
// in a lambda.
class Call : public TimedAction {
public:
  explicit Call(Handler<Node&> handler) : TimedAction(0), m_handler(std::move(handler)) {}
  void update(float part) override;
  Ref<Action> copy() const override;

private:
  Handler<Node&> m_handler;
};

// --- Arrangements. No time is lost between steps: what one leaves over goes into the next.

class Delay : public TimedAction {
public:
  using TimedAction::TimedAction;
  void update(float) override {}
  Ref<Action> copy() const override;
  Ref<Action> reversed() const override { return copy(); }
};

class Sequence : public Action {
public:
  explicit Sequence(std::vector<Ref<Action>> steps);
  void start(Node& target) override;
  float advance(float seconds) override;
  void stop() override;
  Ref<Action> copy() const override;
  Ref<Action> reversed() const override;

private:
  float finishStopped(Node& node, size_t stoppedBy, float left);

  std::vector<Ref<Action>> m_steps;
  size_t m_current = 0;
  uint32_t m_runs = 0;
};

// All at once; ends with the longest.
class Together : public Action {
public:
  explicit Together(std::vector<Ref<Action>> parts);
  void start(Node& target) override;
  float advance(float seconds) override;
  void stop() override;
  Ref<Action> copy() const override;
  Ref<Action> reversed() const override;

private:
  std::vector<Ref<Action>> m_parts;
  std::vector<bool> m_done;
  uint32_t m_runs = 0;
};

class Repeat : public Action {
public:
  static constexpr int kForever = -1;
  Repeat(Action* action, int times) : m_action(action), m_times(times) {}
  void start(Node& target) override;
  float advance(float seconds) override;
  void stop() override;
  Ref<Action> copy() const override;
  Ref<Action> reversed() const override;

private:
  Ref<Action> m_action;
  int m_times;
  int m_left = 0;
  uint32_t m_runs = 0;
};

inline Ref<Action> sequence(std::initializer_list<Ref<Action>> steps) {
  return make<Sequence>(std::vector<Ref<Action>>(steps));
}
inline Ref<Action> together(std::initializer_list<Ref<Action>> parts) {
  return make<Together>(std::vector<Ref<Action>>(parts));
}
inline Ref<Action> repeat(Action* action, int times) { return make<Repeat>(action, times); }
inline Ref<Action> forever(Action* action) { return make<Repeat>(action, Repeat::kForever); }

// --- Easings around a timed action

enum class Ease { In, BackIn, BackOut, ElasticOut };

class Eased : public TimedAction {
public:
  // The rate bends Ease::In only.
  Eased(Ease ease, TimedAction* action, float rate = 2);
  void start(Node& target) override;
  void update(float part) override;
  void stop() override;
  Ref<Action> copy() const override;
  Ref<Action> reversed() const override;

private:
  Ease m_ease;
  float m_rate;
  Ref<TimedAction> m_action;
};

}  // namespace eng
