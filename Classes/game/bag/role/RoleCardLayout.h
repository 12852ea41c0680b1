#pragma once
// The left half of both role screens: a hero on his stage, with what he carries around him and his
// values below.

#include <array>

#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/basic/widget/CStarProgressBar.h"
#include "Classes/game/bag/role/EquipCell.h"

class RoleCardLayout : public LayoutPart {
public:
  // How much of each value comes from weapon and equipment.
  struct Additions {
    uint32_t hp = 0;
    uint32_t atk = 0;
    uint32_t def = 0;
  };

  // The additions are taken off the values, and stand behind them.
  void updateRoleInfo(const vmsg::CSPlayerInfo& player, const vmsg::CSPlayerDetailInfo& detail,
                      const Additions& additions);
  void updateRole(uint32_t showID, uint32_t weaponCfgID);
  void removeHero();

  EquipCell& weaponCell() { return m_weapon; }
  // By their part of the body, from 1.
  std::array<EquipCell, 4>& equipCells() { return m_equipment; }

private:
  void initUI() override;
  void showValue(const std::string& name, uint32_t value, uint32_t addition);

  EquipCell m_weapon{"share/icon_weapon_default.png"};
  std::array<EquipCell, 4> m_equipment{
      EquipCell("share/icon_amulet_default.png"), EquipCell("share/icon_armor_default.png"),
      EquipCell("share/icon_cloak_default.png"), EquipCell("share/icon_shoes_default.png")};
  CStarProgressBar m_stars{CStarProgressBar::kWeaponStars};
  Child<eng::ui::Layout> m_stage{*this, "role_layout"};
  Child<eng::ui::Image> m_shadow{*this, "role_shadow_img"};
  eng::Ref<eng::Node> m_hero;
};
