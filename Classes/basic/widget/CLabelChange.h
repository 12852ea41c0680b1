#pragma once
// Counts the number that a label shows from one value to another, ticking.

#include "engine/actions/Action.h"

class CLabelChange : public eng::TimedAction {
public:
  CLabelChange(float duration, int from, int to) : TimedAction(duration), m_from(from), m_to(to) {}

  void start(eng::Node& target) override;
  void update(float part) override;
  eng::Ref<eng::Action> copy() const override;

private:
  void show(int value);

  int m_from, m_to;
  int m_updates = 0;
};
