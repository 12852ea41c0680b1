#include "Classes/game/gear/LevelUpTab.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/tips/ItemLackPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "engine/base/Log.h"

namespace {

constexpr int kNothingChosenText = 207;

}  // namespace

LevelUpTab::LevelUpTab(GearStock& stock, const Style& style) : m_stock(stock), m_style(style) {}

void LevelUpTab::initUI() {
  m_cells.bind(*this, rules::kMaterialSlots);
  for (size_t i = 0; i < m_cells.size(); ++i) {
    whenTapped(m_cells.frame(i), [this] {
      if (!isBusy()) openChooser();
    });
  }
  // The panel shows itself anew after each tap: a guide goes on even when one was turned down.
  whenTapped(*m_auto, [this] {
    doAutoSel();
    m_onChanged();
  });
  whenTapped(*m_levelUp, [this] {
    doLvUp();
    m_onChanged();
  });
}

// --- Showing

void LevelUpTab::show(const rules::Gear& gear) {
  m_gear = gear;
  showMissingExp();
  m_auto->setTouchEnabled(!isBusy());
  m_levelUp->setTouchEnabled(!isBusy());
  if (isBusy()) return;
  choice().keepAmong(m_stock.findMat(gear));
  updateCells();
}

void LevelUpTab::updateCells() {
  // One of each: only among a weapon's materials is that told.
  const uint32_t countShown = m_gear.kind == vmsg::THING_WEAPON ? 1 : 0;
  size_t cell = 0;
  for (const Material& material : choice().chosen()) {
    m_cells.showThing(cell++, material.thingType, material.cfgID, countShown);
    if (rules::slotsOf(material.thingType) > 1) m_cells.hide(cell++);  // it is as long as two
  }
  for (; cell < m_cells.size(); ++cell) {
    if (choice().isEmpty())
      m_cells.showEmpty(cell, true);
    else
      showUnusedCell(cell);
  }
  m_exp->setText(std::to_string(choice().exp()));
  m_coins->setText(std::to_string(cost()));
}

void LevelUpTab::showLvUpDoneEff() { m_cells.flyAway(m_onChanged, "fly_d"); }

// --- Taps

bool LevelUpTab::isLvFull() {
  if (!rules::isAtCap(m_gear)) return false;
  refuse(m_gear, TextStr(kAtCapText));
  return true;
}

// Items come first among the materials, and only they count towards what is enough.
void LevelUpTab::doAutoSel() {
  if (isLvFull()) return;
  const std::vector<Material> materials = m_stock.findMat(m_gear);
  const uint64_t enough = rules::expToCap(m_gear);
  if (enough == 0) return eng::log("[warn]%s::doAutoSel, full need exp is 0!", typeName().c_str());
  uint64_t fromItems = 0;
  choice().clear();
  for (const Material& material : materials) {
    if (fromItems >= enough) break;
    if (material.isItem()) {
      if (choice().add(material)) fromItems += material.exp;
    } else if (isCheap(material)) {
      choice().add(material);
    }
  }
  // Other pieces of equipment are never chosen, but they are something.
  const bool isShort = m_gear.kind == vmsg::THING_WEAPON ? choice().isEmpty() : materials.empty();
  if (isShort) the<TipControl>().getItemLackPanel().promptBuyItem(m_style.itemProduct);
}

// For equipment the cap and the coins come before all else, for a weapon after the question.
void LevelUpTab::doLvUp() {
  if (m_gear.kind == vmsg::THING_EQUIPMENT && (isLvFull() || !canPay())) return;
  if (choice().isEmpty()) return refuse(m_gear, TextStr(kNothingChosenText));
  if (!choice().hasGear()) return onConfirmLvUp();
  the<CommonDialog>().ask(TextStr(m_style.eatGearQuestion), {this, &LevelUpTab::onConfirmLvUp});
}

bool LevelUpTab::canPay() const {
  return the<TipControl>().CoinCostTip(static_cast<unsigned>(cost()));
}

void LevelUpTab::onConfirmLvUp() {
  if (choice().isEmpty())
    return eng::log("[trace]%s::onConfiremLvUp, material num is 0 !!!!", typeName().c_str());
  if (BasePanel::getIsInLoading() || isLvFull() || !canPay()) return;
  BasePanel::showLoading();
  send(choice().consumes());
}
