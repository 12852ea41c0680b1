#pragma once
// The screen of one weapon, on which it grows. Open it, then name the weapon:
//
//   panel.openInSeq(this);
//   panel.updateWeaponInfo(weapon.cfgid(), weapon.weaponguid());

#include "Classes/game/firearms/info/WeaponInfoOne.h"
#include "Classes/game/firearms/info/WeaponTabs.h"
#include "Classes/game/gear/GearPanel.h"

class WeaponInfoPanel : public GearPanel {
public:
  WeaponInfoPanel();

  // With GUID 0: a weapon that the player does not own.
  void updateWeaponInfo(uint32_t cfgID, uint64_t guid);
  void playAdvEffect() override;

private:
  void initUI() override;
  void onOpen() override { m_card.startBgEff(); }

  WeaponInfoOne m_card;
  WeaponLvUpLayout m_levelUp;
  WeaponAdvanceLayout m_advance;
  WeaponRefitLayout m_refit;
  WeaponDetailInfoLayout m_details;
  Child<eng::ui::Image> m_tabGround{*this, "sub_panel_bg"};
};
