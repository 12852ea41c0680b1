/*
 * Lets the player pick a fragment and turn enough of them into a weapon or a piece of equipment.
 * Opening resets the choice and asks for the bag; FragControl calls updateUI with the answer, the
 * tab row calls showTab, and that refills the list and the details. A composition comes back by
 * the same path. m_fragment is the choice that the details, the compose button and the explanation
 * share, with 0 for none.
 */
#include "Classes/game/frag/FragPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/bag/EquipInfoPanel.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/info/WeaponInfoPanel.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/frag/FragListItem.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/TipControl.h"

using namespace eng;

namespace {

constexpr int kTooFewText = 201;

enum Tab { TAB_WEAPONS, TAB_EQUIPMENT };

// Indexed by Tab, so the order must match the enum and the tab buttons in m_tabs.
constexpr struct {
  vmsg::THING_TYPE composeType;
  size_t cellsOfRow;
} kTabs[] = {{vmsg::THING_WEAPON, 2}, {vmsg::THING_EQUIPMENT, 4}};

FragControl& fragments() { return the<FragControl>(); }

// Weapons, unless the player has only fragments of equipment.
Tab firstTab() {
  // Both halves are needed: a player without any fragments still starts with weapons.
  const bool hasOnlyEquipment = fragments().getOwnedList(vmsg::THING_WEAPON).empty() &&
                                !fragments().getOwnedList(vmsg::THING_EQUIPMENT).empty();
  return hasOnlyEquipment ? TAB_EQUIPMENT : TAB_WEAPONS;
}

void addRows(std::vector<FragListItem::Info>& rows, const std::vector<uint32_t>& list,
             size_t cellsOfRow, bool areMissing) {
  for (size_t i = 0; i < list.size(); ++i) {
    // A new row starts at every multiple of cellsOfRow, index 0 included, so rows.back() belongs
    // to this list and missing fragments never fill up a row of owned ones. Five fragments at four
    // a row give rows of 4 and 1.
    if (i % cellsOfRow == 0) rows.push_back({{}, cellsOfRow, areMissing && i == 0});
    rows.back().fragments.push_back(list[i]);
  }
}

}  // namespace

FragPanel::FragPanel()
    : BasePanel("ui_v2/frag_panel_ui.ExportJson", {.backgroundImage = true, .moneyBar = true}) {}

void FragPanel::initUI() {
  whenTapped(*m_compose, &FragPanel::compose);
  whenTapped(*m_to, &FragPanel::explainResult);
  whenTapped("sub_close_btn_img", &FragPanel::close);
}

void FragPanel::onOpen() {
  // With -1 the next answer picks the tab by firstTab, and showTab takes it for a change and
  // scrolls to the top.
  m_listedTab = -1;
  m_list->removeAllItems();
  m_fragment = 0;
  showDetail(false);
  fragments().getProxy().sendQueryDebrisBagRqst();
  showLoading();
}

void FragPanel::updateUI() {
  closeLoading();
  m_tabs.choose(m_listedTab < 0 ? firstTab() : m_listedTab);
}

void FragPanel::showTab(int tab) {
  const auto [composeType, cellsOfRow] = kTabs[tab];
  const std::vector<uint32_t> owned = fragments().getOwnedList(composeType);
  std::vector<FragListItem::Info> rows;
  addRows(rows, owned, cellsOfRow, false);
  addRows(rows, fragments().getMissingList(composeType), cellsOfRow, true);

  refillList<FragListItem>(*m_list, rows, [this](FragListItem& row, const auto& info) {
    row.setInfo(info, {this, &FragPanel::choose});
  });
  // The old tab is compared while the new one is stored, so an answer for the same tab does not
  // jump to the top.
  if (std::exchange(m_listedTab, tab) != tab) m_list->jumpToTop();
  // Only an empty choice is filled, so a change of tab keeps the chosen fragment in the details. A
  // missing fragment is not chosen by itself.
  if (m_fragment == 0 && !owned.empty()) m_fragment = owned.front();
  refresh();
}

void FragPanel::refresh() { showFragInfo(m_fragment); }

void FragPanel::choose(uint32_t fragment) {
  showFragInfo(fragment);
  showDetail(true);
}

void FragPanel::showDetail(bool show) {
  m_detail->setEnabled(show);
  m_hint->setVisible(!show);
}

const vo::DebrisCfg* FragPanel::chosenRow() const {
  return m_fragment != 0 ? the<CDebrisCfgMaster>().GetDebrisCfgByID(m_fragment) : nullptr;
}

void FragPanel::showFragInfo(uint32_t fragment) {
  // This must come before chosenRow, which reads it. With 0 or an unknown fragment the details
  // stay as they were.
  m_fragment = fragment;
  const vo::DebrisCfg* const row = chosenRow();
  if (!row) return;

  const uint32_t count = fragments().getNumByCfgID(fragment);
  // compose relies on this flag, so it has to be set whenever the count is shown anew. Exactly the
  // needed count is enough.
  m_isComplete = count >= row->composeneedcnt();
  m_from.show(vmsg::THING_FRAGMENT, fragment);
  m_fromName->setText(row->debrisname());
  showHeld(*m_count, count, row->composeneedcnt());
  // A weapon's count hangs by its right edge and an equipment's by its middle, to suit the place
  // that IconCell gives for each.
  m_count->setAnchor({row->composetype() == vmsg::THING_WEAPON ? 1 : 0.5f, 0.5f});
  m_count->setPosition((*m_from).position() + IconCell::countPlace(vmsg::THING_FRAGMENT, fragment));
  m_to.show(row->composetype(), row->composecfgid());
  m_toName->setText(ItemUtils::getItemName(row->composetype(), row->composecfgid()));
  showNeed(*m_cost, intToString(row->costcoin()), the<UserObj>().canPayCoin(row->costcoin()));
  // One piece is enough to enable the button; with too few, the tap reaches compose, which tells
  // the player so.
  m_compose->setEnabled(count != 0);
}

// The pieces are checked before the coins, so the player is not asked about a price while
// fragments are lacking. The loading sign stays until updateUI closes it.
void FragPanel::compose() {
  const vo::DebrisCfg* const row = chosenRow();
  if (!row) return;
  if (!m_isComplete) return the<CPopTipLayer>().ShowErrorStr(TextStr(kTooFewText));
  if (!the<TipControl>().CoinCostTip(row->costcoin())) return;
  fragments().getProxy().sendDebrisComposeRqst(m_fragment);
  showLoading();
}

void FragPanel::explainResult() {
  const vo::DebrisCfg* const row = chosenRow();
  if (!row) return;
  if (row->composetype() == vmsg::THING_WEAPON) {
    WeaponInfoPanel& panel = the<CWeaponLibControl>().getWeaponInfoPanel();
    panel.open();
    // The guid is 0 because this is a weapon from the table and not one from the bag.
    panel.updateWeaponInfo(row->composecfgid(), 0);
  } else {
    EquipInfoPanel& panel = the<BagControl>().getEquipInfoPanel();
    panel.open();
    panel.updateSimpleEquipInfo(row->composecfgid());
  }
}
