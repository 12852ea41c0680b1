/*
 * Shows the charge store one tab at a time, along with the player's VIP progress. An opening shows
 * what the last answer left in m_store and asks for a new one; updateUI keeps that and redraws.
 * Choosing a tab leads through m_tabs to showTab, which sorts the kept products into rows.
 */
#include "Classes/game/shop/RmbShopPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/shop/RmbShopListItem.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/vip/VIPPanel.h"
#include "Classes/game/vip/VipLine.h"
#include "Classes/game/vip/VipProgress.h"

using namespace eng;

namespace {

constexpr float kGap = 5;  // between the words about the next level

}  // namespace

RmbShopPanel::RmbShopPanel()
    : BasePanel("ui_v2/rmb_shop_panel.ExportJson", {.backgroundImage = true, .moneyBar = true}) {}
RmbShopPanel::~RmbShopPanel() = default;

void RmbShopPanel::initUI() {
  whenTapped("vip_btn", [] { the<VIPControl>().getVIPPanel().open(); });
  m_level = VipLine::addLevelNumber(*getRootLayout());
  m_level->setAnchor({1, 0.5f});
  // The anchor is at the right middle, so the number ends 30 to the left of the bar. A bar 200
  // wide with its centre at x 300 puts that end at 170.
  m_level->setPosition(m_bar->position() + Point{-m_bar->size().width / 2 - 30, 10});
}

void RmbShopPanel::onOpen() {
  showProgress();
  // A tab chosen before the opening is kept; without one the charge tab is shown.
  switchTab(m_tab == TAB_NONE ? TAB_CHARGE : m_tab);
  query();
}

void RmbShopPanel::query() {
  the<UserGoldControl>().getProxy().sendQueryRMBStoreRqst();
  showLoading();
}

void RmbShopPanel::updateUI(const vmsg::CSQueryRMBStoreRsp& store) {
  // An answer that comes after closing is dropped and m_store stays as it was.
  if (!isOpen()) return;
  closeLoading();
  m_store = store;
  showProgress();
  switchTab(m_tab);
}

void RmbShopPanel::showProgress() {
  const VipProgress vip = VipProgress::ofPlayer();
  VipLine::showLevel(*m_level, vip.level);
  m_bar->setPercent(vip.percent());
  widget<ui::Widget>("progress_layout").setVisible(!vip.isAtTop);

  auto& missing = widget<ui::Label>("remain_gold_txt");
  auto& words = widget<ui::Label>("gold_tip_txt");
  auto& next = widget<ui::Label>("next_vip_txt");
  // Each text is set before the next label is placed behind it, because that place depends on how
  // long the text is.
  missing.setText(std::to_string(vip.missing()));
  words.setPosition(VipLine::behind(missing, kGap));
  next.setText("vip" + std::to_string(vip.level + 1));
  next.setPosition(VipLine::behind(words, kGap));
  widget<ui::Label>("gold_bar_val_txt").setText(vip.fraction());
}

void RmbShopPanel::switchTab(int tab) {
  // The row of tabs counts from 0: TAB_ITEM, 2, becomes position 1, and showTab adds TAB_CHARGE
  // back.
  if (tab == TAB_CHARGE || tab == TAB_ITEM) m_tabs.choose(tab - TAB_CHARGE);
}

void RmbShopPanel::showTab(int position) {
  const int before = std::exchange(m_tab, TAB_CHARGE + position);
  std::vector<RmbShopListItem::Offers> rows;
  for (const vmsg::CSRMBStoreProductInfo& product : m_store.products()) {
    if (product.tabid() != static_cast<uint32_t>(m_tab)) continue;
    // A new row starts when there is none or the last is full, so five products make rows of 2, 2
    // and 1.
    if (rows.empty() || rows.back().size() == RmbShopListItem::kHalves) rows.emplace_back();
    rows.back().push_back({product, std::ranges::count(m_store.boughtids(), product.id()) > 0});
  }
  // The same tab shown again, as after an answer, refills its list; another tab fills it anew.
  if (m_tab == before)
    refillList<RmbShopListItem>(*m_table, rows, &RmbShopListItem::setInfo);
  else
    fillList<RmbShopListItem>(*m_table, rows, &RmbShopListItem::setInfo);
}
