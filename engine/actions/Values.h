#pragma once
// Actions that run one value of their node: to a goal, by a difference, or between two given ends.
// A new kind needs only a struct that says how its value is read and written.

#include <optional>

#include "engine/actions/Action.h"
#include "engine/nodes/Node.h"

namespace eng {

float between(float from, float to, float part);
Point between(Point from, Point to, float part);
uint8_t between(uint8_t from, uint8_t to, float part);

// --- What can run. "moved" and "back" are for differences: there may be no way back.

struct PositionOf {
  using Value = Point;
  static Point get(const Node& node) { return node.position(); }
  static void set(Node& node, Point position) { node.setPosition(position); }
  static Point moved(Point from, Point by) { return from + by; }
  static Point back(Point by) { return by * -1; }
};

// Its differences are factors.
struct ScaleOf {
  using Value = Point;
  static Point get(const Node& node) { return {node.scaleX(), node.scaleY()}; }
  static void set(Node& node, Point scales);
  static Point moved(Point from, Point by) { return {from.x * by.x, from.y * by.y}; }
  static std::optional<Point> back(Point by);
};

struct OpacityOf {
  using Value = uint8_t;
  static uint8_t get(const Node& node) { return node.opacity(); }
  static void set(Node& node, uint8_t opacity) { node.setOpacity(opacity); }
};

// How far a card is turned around its upright axis, in degrees.
struct TurnOf {
  using Value = float;
  static void set(Node& node, float degrees);
};

// --- How it runs

template <class Property>
class ChangeFromTo : public TimedAction {
public:
  using Value = typename Property::Value;
  ChangeFromTo(float duration, Value from, Value to)
      : TimedAction(duration), m_from(from), m_to(to) {}

  void update(float part) override { Property::set(*target(), between(m_from, m_to, part)); }
  Ref<Action> copy() const override { return make<ChangeFromTo>(duration(), m_from, m_to); }
  Ref<Action> reversed() const override { return make<ChangeFromTo>(duration(), m_to, m_from); }

protected:
  Value m_from, m_to;
};

// From where the node is when it starts.
template <class Property>
class ChangeTo : public ChangeFromTo<Property> {
public:
  using Value = typename Property::Value;
  ChangeTo(float duration, Value to) : ChangeFromTo<Property>(duration, to, to) {}

  void start(Node& target) override {
    TimedAction::start(target);
    this->m_from = Property::get(target);
  }
  Ref<Action> copy() const override { return make<ChangeTo>(this->duration(), this->m_to); }
  Ref<Action> reversed() const override { return nullptr; }
};

template <class Property>
class ChangeBy : public ChangeFromTo<Property> {
public:
  using Value = typename Property::Value;
  ChangeBy(float duration, Value by) : ChangeFromTo<Property>(duration, by, by), m_by(by) {}

  void start(Node& target) override {
    TimedAction::start(target);
    this->m_from = Property::get(target);
    this->m_to = Property::moved(this->m_from, m_by);
  }
  Ref<Action> copy() const override { return make<ChangeBy>(this->duration(), m_by); }
  Ref<Action> reversed() const override {
    const std::optional<Value> back = Property::back(m_by);
    return back ? make<ChangeBy>(this->duration(), *back) : nullptr;
  }

private:
  Value m_by;
};

}  // namespace eng
