/*
 * Fits the common gear screen to equipment by binding the card to three tabs, the refit one
 * hidden, and by asking the server for the bag at each opening. Closing also clears the tips.
 */
#include "Classes/game/equiplib/EquipLibPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/equiplib/EquipLibControl.h"

EquipLibPanel::EquipLibPanel()
    : GearPanel("ui_v2/equip_lib_info_panel.ExportJson", 4, GUIDE_UI_EQUIP_LIB,
                the<EquipLibControl>().getEquipLibObj()) {}

void EquipLibPanel::initUI() {
  bind(m_card, "info_layout",
       {{"tab_btn_lv_up", "lv_up_layout", &m_levelUp},
        {"tab_btn_adv", "adv_layout", &m_advance},
        {.button = "tab_btn_mix", .layout = "mix_layout", .tab = &m_mix, .isHidden = true}});
}

void EquipLibPanel::onOpen() { the<BagControl>().sendQueryBagInfoRqst(); }

void EquipLibPanel::onClose() {
  GearPanel::onClose();
  the<CPopTipLayer>().ClearAllTips();
}

void EquipLibPanel::playLvUpEff(uint32_t levels) {
  // Materials may add experience without completing a level; then there is no rise to play.
  if (levels > 0) GearPanel::playLvUpEff(levels);
}

// The card glows no longer than the level-up is shown.
void EquipLibPanel::leaveTab() {
  if (m_levelUp.isVisible()) m_card.resetUI();
  GearPanel::leaveTab();
}
