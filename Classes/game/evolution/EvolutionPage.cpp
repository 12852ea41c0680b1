/*
 * Builds the cells of one page and lights those already taken. With 16 steps to a page, page 0
 * starts at step 1 and page 1 at step 17.
 */
#include "Classes/game/evolution/EvolutionPage.h"

#include "Classes/rules/Evolution.h"

using namespace eng;

EvolutionPage::EvolutionPage(uint32_t number)
    : BaseLayout("ui_v2/StarPageUI.ExportJson"), m_firstStep(number * rules::kStepsOfPage + 1) {
  setName("star_page_" + std::to_string(number));
}

void EvolutionPage::initUI() {
  for (uint32_t i = 0; i < rules::kStepsOfPage; ++i) {
    const Ref<EvolutionCell> cell = rules::isSkillStep(m_firstStep + i)
                                        ? Ref<EvolutionCell>(make<EvolutionSkillCell>())
                                        : Ref<EvolutionCell>(make<EvolutionStarCell>());
    cell->setName("star_cell_" + std::to_string(i));
    // The layout holds a placeholder of the same name, which the cell replaces. Cells are pushed
    // in step order, as cellOf() relies on it.
    widget<ui::Image>(cell->name()).replaceWith(cell);
    m_cells.push_back(cell);
  }
}

void EvolutionPage::show(uint32_t lastStepTaken) {
  for (uint32_t step = m_firstStep; step < m_firstStep + rules::kStepsOfPage; ++step)
    cellOf(step).show(step, step <= lastStepTaken);
}
