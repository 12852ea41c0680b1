/*
 * Keeps a card and one open tab in step with a single gear. show() stores the gear and settles
 * which tab is open, updateUI() reads it again from the stock and passes it to the card and the
 * tab, and onClose() forgets it. The tabs call updateUI() through their changed handler. The
 * chosen materials live in the stock, so they are emptied here when another gear comes or the
 * panel closes.
 */
#include "Classes/game/gear/GearPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/widget/Badge.h"

using namespace eng;

namespace {

constexpr Point kBadgePlace{0.36f, 0.18f};

}  // namespace

GearPanel::GearPanel(std::string layoutFile, uint32_t sound, GuideUIType guideType,
                     GearStock& stock)
    : BasePanel(std::move(layoutFile), {.sound = sound, .backgroundImage = true, .moneyBar = true}),
      GuideContainer(guideType),
      m_stock(stock) {}

// The first three tabs must be there and in the order of the enum: levelUpTab() and advanceTab()
// cast the first two without a check.
void GearPanel::bind(GearCard& card, const char* cardLayout, std::vector<Tab> tabs) {
  m_card = &card;
  card.initWithLayout(widget<ui::Layout>(cardLayout));
  m_tabs = std::move(tabs);
  for (const Tab& each : m_tabs) {
    each.tab->initWithLayout(widget<ui::Layout>(each.layout));
    each.tab->onChanged({this, &GearPanel::updateUI});
    each.tab->setVisible(false);
  }
  m_buttons.emplace(*this,
                    std::vector<std::string>{m_tabs[LEVEL_UP_TAB].button,
                                             m_tabs[ADVANCE_TAB].button, m_tabs[REFIT_TAB].button},
                    Handler<int>{this, &GearPanel::showChildLayout}, TabRow::Titles::GROWING);
  // Later tabs have no place in the row of buttons, so a tap clears the row's choice and opens the
  // tab directly.
  for (size_t i = REFIT_TAB + 1; i < m_tabs.size(); ++i) {
    whenTapped(buttonOf(m_tabs[i]), [this, i] {
      m_buttons->chooseNone();
      showChildLayout(static_cast<int>(i));
    });
  }
}

// --- Showing

void GearPanel::show(const rules::Gear& gear) {
  buildUI();
  // Things not owned share guid 0, so the ids can't tell two of them apart and each counts as new.
  if (gear.guid != m_gear.guid || gear.guid == 0) {
    leaveTab();
    m_stock.getUpMaterials().clear();
  }
  m_gear = gear;
  const bool isOwned = gear.guid != 0;
  for (const Tab& each : m_tabs) buttonOf(each).setVisible(isOwned && !each.isHidden);
  if (isOwned && !m_shown)
    m_buttons->choose(LEVEL_UP_TAB);
  else
    updateUI();
}

void GearPanel::showChildLayout(int tab) {
  leaveTab();
  m_shown = m_tabs[static_cast<size_t>(tab)].tab;
  m_shown->setVisible(true);
  updateUI();
  m_shown->onChosen();
}

void GearPanel::leaveTab() {
  if (!m_shown) return;
  m_shown->setVisible(false);
  m_shown->resetUI();
  m_shown = nullptr;
}

void GearPanel::updateUI() {
  if (m_gear.cfgID == 0) return;
  // A thing not owned is not found, and keeps the copy it was shown with.
  m_gear = m_stock.find(m_gear.guid).value_or(m_gear);
  m_card->show(m_gear);
  if (!m_shown) return;

  // The tab goes first: an idle level-up tab drops chosen materials that are gone, and the preview
  // below then sums only what is left.
  m_shown->show(m_gear);
  if (m_shown == &levelUpTab()) m_card->preview(m_stock.getUpMaterials().exp());
  showMark(buttonOf(m_tabs[ADVANCE_TAB]), m_stock.canAdvance(m_gear), kBadgePlace);
  if (!m_shown->isBusy() && !getIsInLoading()) guideShown();
}

void GearPanel::onClose() {
  leaveTab();
  m_card->resetUI();
  m_stock.getUpMaterials().clear();
  m_gear = {};
  the<Global>().clearPopEff();
}

// --- The server's answers

void GearPanel::onLevelledUp() {
  // Read before updateUI() replaces m_gear: from level 12 to 15 the card celebrates 3. The
  // comparison below keeps the unsigned difference from wrapping.
  const uint32_t before = m_gear.level;
  closeLoading();
  // Started before the redraw, while the cells still show what was fed; a tab in flight leaves its
  // cells alone until the last has landed.
  if (m_shown == &levelUpTab()) levelUpTab().showLvUpDoneEff();
  updateUI();
  if (m_gear.level >= before) playLvUpEff(m_gear.level - before);
}

void GearPanel::playAdvEffect() {
  onImproved();
  m_card->playAdvEff();
}

// It may have been the last time: then the tab says so, instead of showing zeros without a word.
void GearPanel::onImproved() {
  closeLoading();
  updateUI();
  if (m_shown && !m_shown->isBusy()) m_shown->onChosen();
}

void GearPanel::doRspError() {
  closeLoading();
  if (m_shown) m_shown->resetUI();
  updateUI();
}

Node* GearPanel::getGuideNodeByName(const std::string& name) {
  if (!isOpen()) return nullptr;
  if (name == "tab_level_up_btn") return ifTappable(&buttonOf(m_tabs[LEVEL_UP_TAB]));
  if (name == "tab_advance_btn") return ifTappable(&buttonOf(m_tabs[ADVANCE_TAB]));
  if (name == "material_cell") return ifTappable(levelUpTab().getMaterialCell());
  if (name == "auto_sel_btn") return ifTappable(levelUpTab().getAutoSelBtn());
  if (name == "level_up_btn") return ifTappable(levelUpTab().getLevelUpBtn());
  if (name == "advance_btn") return ifTappable(advanceTab().getAdvanceBtn());
  return name == "back_btn" ? ifTappable(find("close_btn")) : nullptr;
}
