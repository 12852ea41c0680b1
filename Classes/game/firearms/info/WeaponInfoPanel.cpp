#include "Classes/game/firearms/info/WeaponInfoPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/firearms/CFireArmsObj.h"

WeaponInfoPanel::WeaponInfoPanel()
    : GearPanel("ui_v2/weapon_info_panel.ExportJson", 2, GUIDE_UI_WEAPON_INFO,
                the<CFireArmsObj>()) {}

void WeaponInfoPanel::initUI() {
  bind(m_card, "base_info_layout",
       {{"do_up_btn", "lv_up_layout", &m_levelUp},
        {"advance_btn", "advance_layout", &m_advance},
        {"detail_info_btn", "detail_info_layout", &m_details}});
  m_cardX = m_card.position().x;
}

void WeaponInfoPanel::updateWeaponInfo(uint32_t cfgID, uint64_t guid) {
  const bool isOwned = guid != 0;
  show({.guid = guid, .cfgID = cfgID});
  m_tabGround->setVisible(isOwned);

  // Without tabs the card stands in the middle, and has the close button.
  const float middle = (getRootLayout()->size().width - m_card.size().width) / 2;
  m_card.setPosition(isOwned ? m_cardX : middle, m_card.position().y);
  const eng::Node& rightmost = isOwned ? static_cast<eng::Node&>(*m_tabGround) : m_card;
  eng::ui::Widget& close = widget<eng::ui::Widget>("close_btn");
  const float right = rightmost.position().x + rightmost.localRect().right();
  close.setPosition(right - close.size().width / 2, close.position().y);
}

void WeaponInfoPanel::playAdvEffect() {
  m_advance.showEff();
  GearPanel::playAdvEffect();
}
