/*
 * Joins the weapon's card with its tabs and leaves the common work of a growing item to GearPanel,
 * which is given CFireArmsObj as its source.
 */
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
        {.button = "refit_btn", .layout = "refit_layout", .tab = &m_refit, .isHidden = true},
        {"detail_info_btn", "detail_info_layout", &m_details}});
}

// A weapon that is not owned can't grow, so the ground behind the tabs is hidden for it.
void WeaponInfoPanel::updateWeaponInfo(uint32_t cfgID, uint64_t guid) {
  show({.guid = guid, .cfgID = cfgID});
  m_tabGround->setVisible(guid != 0);
}

void WeaponInfoPanel::playAdvEffect() {
  m_advance.showEff();
  GearPanel::playAdvEffect();
}
