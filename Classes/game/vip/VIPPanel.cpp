#include "Classes/game/vip/VIPPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/vip/VIPDetailLayout.h"
#include "Classes/game/vip/VipLine.h"
#include "Classes/game/vip/VipProgress.h"

using namespace eng;

namespace {

constexpr float kGap = 10;
constexpr float kToMiddleOfIcon = 32;

void allow(ui::Button& button, bool on) {
  setUsable(button, on);
  button.setGrey(!on);
}

}  // namespace

VIPPanel::VIPPanel()
    : BasePanel("ui_v2/vip_panel_ui.ExportJson", {.backgroundImage = true, .moneyBar = true}) {}
VIPPanel::~VIPPanel() = default;

void VIPPanel::initUI() {
  whenTapped(*m_left, [this] { showVIPLv(m_page - 1); });
  whenTapped(*m_right, [this] { showVIPLv(m_page + 1); });
  whenTapped("charge_btn", &VIPPanel::charge);
  m_level = VipLine::addLevelNumber(*getRootLayout());
  m_level->setPosition(VipLine::behind(widget<ui::Label>("cur_vip_txt"), kGap));
  m_nextLevel = VipLine::addLevelNumber(*m_goal);
  m_detail = make<VIPDetailLayout>();
  m_detail->initWithLayout(widget<ui::Layout>("vip_detail_layout"));
}

void VIPPanel::onOpen() {
  updateUI();
  the<VIPControl>().getProxy().sendQueryVIPInfoRqst();
  showLoading();
}

void VIPPanel::updateUI() {
  if (isPanelOnTop()) closeLoading();  // else the wait is that of a payment above
  showProgress();
  showVIPLv(std::min(VipProgress::ofPlayer().level, VipProgress::topLevel()));
  m_detail->updateAwardCell();
}

void VIPPanel::showProgress() {
  const VipProgress vip = VipProgress::ofPlayer();
  VipLine::showLevel(*m_level, vip.level);
  widget<ui::LoadingBar>("vip_progress").setPercent(vip.percent());
  widget<ui::Label>("vip_progress_txt").setText(vip.fraction());
  m_goal->setVisible(!vip.isAtTop);

  auto& missing = widget<ui::Label>("charge_val_txt");
  auto& gold = widget<ui::Image>("icon_gold_img");
  auto& words = widget<ui::Label>("levelup_txt");
  missing.setText(std::to_string(vip.missing()));
  gold.setPosition(VipLine::behind(missing, kToMiddleOfIcon));
  words.setPosition(VipLine::behind(gold, kGap));
  m_nextLevel->setPosition(VipLine::behind(words, kGap));
  VipLine::showLevel(*m_nextLevel, vip.level + 1);
}

void VIPPanel::showVIPLv(uint32_t level) {
  if (level > VipProgress::topLevel()) return;
  m_page = level;
  m_detail->updateUI(level);
  allow(*m_left, level > 0);
  allow(*m_right, level < VipProgress::topLevel());
}

void VIPPanel::charge() {
  close();
  the<ShopControl>().getRmbShopPanel().open();
}
