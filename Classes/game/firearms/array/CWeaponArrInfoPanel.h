#pragma once
// Shows the weapon at a place of the array, or the one in hand, and lets the player change it or
// take it out.

#include "Classes/ProtoDescCpp/CSEquipItemMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/CStarProgressBar.h"

class CWeaponArrInfoPanel : public BasePanel {
public:
  CWeaponArrInfoPanel() : BasePanel("ui_v2/weapon_arr_info_ui.ExportJson") {}

  // The place may be CFireArmsObj::kInHand.
  void openFor(const vmsg::CSWeapon& weapon, int place);

private:
  void initUI() override;
  void change();
  void unload();

  uint64_t m_guid = 0;
  int m_place = 0;
  CStarProgressBar m_stars{CStarProgressBar::kWeaponStars, 8};
};
