#include "Classes/game/gear/AdvanceTab.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/tips/TipControl.h"

namespace {

constexpr size_t kCells = 5;
constexpr int kTooLittleMaterialText = 201;
constexpr eng::Size kWeaponCell{188, 100};

}  // namespace

void AdvanceTab::initUI() {
  m_cells.bind(*this, kCells);
  for (size_t i = 0; i < kCells; ++i)
    whenTapped(m_cells.frame(i), [this, i] { explain(m_cells.thing(i)); });
  whenTapped(*m_advance, &AdvanceTab::doAdvance);
}

// --- Showing

void AdvanceTab::show(const rules::Gear& gear) {
  m_gear = gear;
  m_advance->setTouchEnabled(!isBusy());
  if (isBusy()) return;
  const std::optional<rules::StarStep> step = rules::starStepOf(gear);
  if (!step || step->nextCfgID == 0) return showNoStep();

  rules::Gear next = gear;
  next.cfgID = step->nextCfgID;
  showComparisons(*this, m_comparisons, gear, next);
  showNeeds(*step);
  m_coins->setText(std::to_string(step->coins));
}

// Said once: a dialog that closes shows the tab again.
void AdvanceTab::onChosen() {
  const std::optional<rules::StarStep> step = rules::starStepOf(m_gear);
  if (step && step->isLast) refuse(TextStr(kLastStepText));
}

void AdvanceTab::showNoStep() {
  for (const Comparison& each : m_comparisons) {
    widget<eng::ui::Label>(each.before).setText("0");
    widget<eng::ui::Label>(each.after).setText("0");
  }
  for (size_t i = 0; i < kCells; ++i) {
    m_cells.showEmpty(i, false);
    m_cells.frame(i).setVisible(m_gear.kind == vmsg::THING_EQUIPMENT);
  }
  m_coins->setText("0");
}

void AdvanceTab::showNeeds(const rules::StarStep& step) {
  size_t cell = 0;
  if (step.copies > 0) {
    m_cells.showNeed(cell, {m_gear.kind, m_gear.cfgID, step.copies},
                     m_stock.spareCopies(m_gear).size());
    if (m_gear.kind == vmsg::THING_WEAPON) m_cells.frame(cell).setSize(kWeaponCell);
    ++cell;
  }
  for (const rules::Need& need : step.items) {
    if (cell < kCells) m_cells.showNeed(cell++, need, the<BagControl>().getItemCnt(need.cfgID));
  }
  while (cell < kCells) m_cells.hide(cell++);
}

// --- Taps

void AdvanceTab::explain(const IconCell& thing) {
  if (thing.getType() == 0) return;
  const int count = m_gear.kind == vmsg::THING_WEAPON ? thing.getCnt() : 1;
  the<TipControl>().showItemTipPanel(static_cast<unsigned>(thing.getType()),
                                     static_cast<unsigned>(thing.getCfgID()),
                                     static_cast<unsigned>(count), true);
}

// Equipment that has done its last step is still told of a level that is too low, a weapon isn't.
void AdvanceTab::doAdvance() {
  const std::optional<rules::StarStep> step = rules::starStepOf(m_gear);
  if (!step || BasePanel::getIsInLoading()) return;
  const bool isAtTop = step->nextCfgID == 0;
  const bool isTooLow = m_gear.level < step->levelCap;
  if (isTooLow && !(isAtTop && m_gear.kind == vmsg::THING_WEAPON))
    return refuse(levelTooLowText(step->levelCap));
  if (isAtTop) return refuse(TextStr(kLastStepText));
  if (!m_stock.hasAdvanceMaterials(m_gear, *step)) return refuse(TextStr(kTooLittleMaterialText));
  if (!the<TipControl>().CoinCostTip(step->coins)) return;

  std::vector<uint64_t> copies;
  for (const rules::Gear& copy : m_stock.spareCopies(m_gear)) {
    if (copies.size() < step->copies) copies.push_back(copy.guid);
  }
  BasePanel::showLoading();
  send(copies);
}
