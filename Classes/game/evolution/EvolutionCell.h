#pragma once
// One step on a page of the evolution: a star in the colour of what it raises, or at the page's end
// the skill that it brings. It is lit once the step is taken.

#include "engine/ui/Controls.h"

class EvolutionCell : public eng::ui::Image {
public:
  virtual void show(uint32_t step, bool isTaken) = 0;
};

class EvolutionStarCell : public EvolutionCell {
public:
  void show(uint32_t step, bool isTaken) override;
};

class EvolutionSkillCell : public EvolutionCell {
public:
  bool init() override;
  void show(uint32_t step, bool isTaken) override;

private:
  eng::Ref<eng::ui::Image> m_icon;
};
