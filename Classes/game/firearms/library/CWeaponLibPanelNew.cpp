/*
 * Lists the weapons of one type at a time under tabs that are sorted by ownership. Opening asks
 * the server for weapons and bag and shows the loading sign; updateUI takes it away, rebuilds the
 * tabs, restores the chosen type and refills the rows. m_types runs parallel to the tabs, so an
 * index into one is an index into the other. The guide is told last, when the nodes it may ask for
 * exist.
 */
#include "Classes/game/firearms/library/CWeaponLibPanelNew.h"

#include <limits>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponTypeCfgMaster.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/library/CWeaponLibListItem.h"
#include "Classes/game/firearms/library/CWeaponTypeItem.h"

using namespace eng;

namespace {

constexpr std::string_view kWeaponNode = "weapon_cell";

}  // namespace

CWeaponLibPanelNew::CWeaponLibPanelNew()
    : BasePanel("ui_v2/weapon_lib_panel_new.ExportJson", {.sound = 2, .backgroundImage = true}),
      GuideContainer(GUIDE_UI_WEAPON_LIB) {}

void CWeaponLibPanelNew::initUI() {
  m_tabs->onSelect({this, [this](ui::ListView&, int tab) { setTypeIdx(tab); }});
}

void CWeaponLibPanelNew::onOpen() {
  the<CWeaponLibControl>().sendWeaponBagRqst();
  the<BagControl>().sendQueryBagInfoRqst();
  showLoading();
}

void CWeaponLibPanelNew::updateUI() {
  closeLoading();
  fillTabs();
  // The choice is kept as a type and not as an index, because a newly owned weapon can move the
  // tabs. A type that is not found, as after onClose, gives tab 0.
  const auto chosen = std::ranges::find(m_types, m_chosenType);
  setTypeIdx(chosen == m_types.end() ? 0 : static_cast<int>(chosen - m_types.begin()));
  guideShown();
}

// The types of which the player owns something come first.
void CWeaponLibPanelNew::fillTabs() {
  struct Type {
    const vo::WeaponTypeCfg* row;
    size_t owned;
  };
  std::vector<Type> types;
  for (const vo::WeaponTypeCfg& row : the<CWeaponTypeCfgMaster>().rows())
    types.push_back({&row, the<CFireArmsObj>().getWeaponsInBagByType(row.type()).size()});
  // Owned types are ordered by number. The others share the largest key, and the stable sort
  // leaves them in table order: of 1, 2, 3, 4 with 2 and 4 owned it makes 2, 4, 1, 3.
  std::ranges::stable_sort(types, {}, [](const Type& type) {
    return type.owned > 0 ? type.row->type() : std::numeric_limits<uint32_t>::max();
  });

  m_types.clear();
  fillList<CWeaponTypeItem>(*m_tabs, types, [this](CWeaponTypeItem& tab, const Type& type) {
    // The size is read before the push below, so the names count from btn_0 in step with m_types.
    tab.setName("btn_" + std::to_string(m_types.size()));
    tab.setTxt(type.row->desc());
    tab.setNum(type.owned);
    m_types.push_back(type.row->type());
  });
}

void CWeaponLibPanelNew::setTypeIdx(int tab) {
  // This also catches the call with 0 from updateUI when there are no tabs.
  if (tab < 0 || static_cast<size_t>(tab) >= m_types.size()) return;
  m_chosenType = m_types[static_cast<size_t>(tab)];
  for (size_t i = 0; i < m_types.size(); ++i)
    static_cast<CWeaponTypeItem*>(m_tabs->item(i))->setSelected(m_types[i] == m_chosenType);
  updateWeaponList();
}

void CWeaponLibPanelNew::updateWeaponList() {
  std::vector<rules::Gear> owned, lacking;
  for (const vmsg::CSWeapon& weapon : the<CFireArmsObj>().getWeaponsInBagByType(m_chosenType))
    owned.push_back(rules::gearOf(weapon));
  for (const uint32_t cfgID : the<CFireArmsObj>().getWeaponsInCfg(m_chosenType))
    lacking.push_back({.cfgID = cfgID});

  m_rows->removeAllItems();
  addRows(owned);
  addRows(lacking);
  m_rows->layOutItems();
}

void CWeaponLibPanelNew::addRows(const std::vector<rules::Gear>& weapons) {
  for (size_t first = 0; first < weapons.size(); first += CWeaponLibListItem::kWeapons) {
    const Ref<CWeaponLibListItem> row = make<CWeaponLibListItem>();
    // The span runs on to the end of the list, and the row takes its first two. Three weapons make
    // rows from 0 and 2, the second half empty.
    row->setWeaponInfo(std::span(weapons).subspan(first));
    // Owned and lacking weapons come in separate calls, so they never share a row, and the tip
    // stands only on the first lacking row.
    if (first == 0 && weapons[0].guid == 0) row->showNotOwnTip();
    m_rows->addItem(row);
  }
}

void CWeaponLibPanelNew::makeWayForGuide(const std::string& name) {
  if (name != kWeaponNode || !isOpen() || m_types.empty()) return;
  // The first tab has an owned weapon if the player has one of a listed type, and
  // getGuideNodeByName needs one.
  if (m_chosenType != m_types[0]) setTypeIdx(0);
}

Node* CWeaponLibPanelNew::getGuideNodeByName(const std::string& name) {
  if (name == "back_btn") return ifTappable(find("close_btn"));
  if (name != kWeaponNode || !isOpen()) return nullptr;
  // Without an owned weapon the first row would hold a lacking one, which the guide must not point
  // to.
  if (the<CFireArmsObj>().getWeaponsInBagByType(m_chosenType).empty()) return nullptr;
  auto* const row = static_cast<CWeaponLibListItem*>(m_rows->item(0));
  return row ? ifTappable(&row->getFirstItemNode()) : nullptr;
}
