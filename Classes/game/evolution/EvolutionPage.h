#pragma once
// Sixteen steps of the evolution along a winding path.

#include <vector>

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/game/evolution/EvolutionCell.h"

class EvolutionPage : public BaseLayout {
public:
  // Pages count from 0.
  explicit EvolutionPage(uint32_t number);

  void show(uint32_t lastStepTaken);
  // The step must be on this page.
  EvolutionCell& cellOf(uint32_t step) const { return *m_cells.at(step - m_firstStep); }

private:
  void initUI() override;

  const uint32_t m_firstStep;
  std::vector<eng::Ref<EvolutionCell>> m_cells;
};
