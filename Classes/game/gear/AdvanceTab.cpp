/*
 * Shows what a gear's next step brings and decides on a tap whether it may be taken. show() keeps
 * the gear that the tap handler works on. doAdvance() goes through level, last step, materials and
 * coins, then hands the guids of the copies to send(), which the derived tab supplies.
 */
#include "Classes/game/gear/AdvanceTab.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/tips/TipControl.h"

void AdvanceTab::initUI() {
  UpgradeTab::initUI();
  whenTapped(*m_button, &AdvanceTab::doAdvance);
}

void AdvanceTab::show(const rules::Gear& gear) {
  m_gear = gear;
  // While the cells fly, the gear is stored but the tab isn't redrawn and the button stays off.
  m_button->setTouchEnabled(!isBusy());
  if (isBusy()) return;
  const std::optional<rules::StarStep> step = rules::starStepOf(gear);
  if (!step || step->nextCfgID == 0) return showNoUpgrade();

  rules::Gear next = gear;
  next.cfgID = step->nextCfgID;
  showUpgrade(next, step->price, step->copies);
}

// Said once: a dialog that closes shows the tab again.
void AdvanceTab::onChosen() {
  const std::optional<rules::StarStep> step = rules::starStepOf(m_gear);
  if (step && step->isLast) refuse(m_gear, TextStr(kLastStepText));
}

// Equipment that has done its last step is still told of a level that is too low, a weapon isn't.
void AdvanceTab::doAdvance() {
  const std::optional<rules::StarStep> step = rules::starStepOf(m_gear);
  if (!step || BasePanel::getIsInLoading()) return;
  const bool isAtTop = step->nextCfgID == 0;
  // The gear must have reached the cap: with a levelCap of 40, level 39 is too low and level 40
  // goes on.
  const bool isTooLow = m_gear.level < step->levelCap;
  if (isTooLow && !(isAtTop && m_gear.kind == vmsg::THING_WEAPON))
    return refuse(m_gear, levelTooLowText(step->levelCap));
  if (isAtTop) return refuse(m_gear, TextStr(kLastStepText));
  if (!m_stock.hasAdvanceMaterials(m_gear, *step))
    return refuse(m_gear, TextStr(kTooLittleMaterialText));
  if (!the<TipControl>().CoinCostTip(step->price.coins)) return;

  std::vector<uint64_t> copies;
  for (const rules::Gear& copy : m_stock.spareCopies(m_gear)) {
    // Takes the first guids up to the number needed: three spare copies for a need of two give the
    // first two.
    if (copies.size() < step->copies) copies.push_back(copy.guid);
  }
  BasePanel::showLoading();
  send(copies);
}
