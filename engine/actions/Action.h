#pragma once
// Something that happens to a node over time. The same action object may run again after it ended,
// but on one node at a time. Game code writes its own timed actions by deriving from TimedAction.
//
//   node.run(sequence({make<MoveBy>(0.3f, Point{0, 40}), make<RemoveSelf>()}));

#include "engine/base/Handler.h"
#include "engine/base/Types.h"

namespace eng {

class Node;

class Action : public Object {
public:
  virtual void start(Node& target) { m_target = &target; }
  // Lets so many seconds pass and answers how many were left over; below 0 it goes on.
  virtual float advance(float seconds) = 0;
  virtual void stop() { m_target = nullptr; }

  virtual Ref<Action> copy() const = 0;
  // Null where there is no way back.
  virtual Ref<Action> reversed() const { return nullptr; }

protected:
  Node* target() const { return m_target; }

private:
  Node* m_target = nullptr;
};

// An action of a given length: update() gets the elapsed part from 0 to 1, the last one exactly 1.
class TimedAction : public Action {
public:
  explicit TimedAction(float duration) : m_duration(duration > 0 ? duration : 0) {}

  float duration() const { return m_duration; }
  virtual void update(float part) = 0;

  void start(Node& target) override;
  float advance(float seconds) override;

private:
  float m_duration;
  double m_elapsed = 0;
};

}  // namespace eng
