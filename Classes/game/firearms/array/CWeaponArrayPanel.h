#pragma once
// The weapon array: the weapon in the hero's hand, four places for more to take into fights, and
// what those add to the hero. A tap on a place leads to its weapon, to the choice of one, or to
// what opens it.

#include "Classes/ProtoDescCpp/CSEquipItemMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/rules/Limits.h"

class CWeaponArrCell : public LayoutPart {
public:
  void setInfo(int place, const vmsg::CSInbattleWeaponElmt& cell);
  eng::ui::Image& getGround() const { return m_ground; }

private:
  void initUI() override { whenTapped(*m_ground, &CWeaponArrCell::openPlace); }
  void openPlace();
  bool isLocked() const;
  bool isEmpty() const { return m_cell.weapon().weaponguid() == 0; }

  int m_place = 0;
  vmsg::CSInbattleWeaponElmt m_cell;
  Child<eng::ui::Image> m_ground{*this, "weapon_bg"};
  Child<eng::ui::Image> m_frame{*this, "frame_bg"};
  Child<eng::ui::Image> m_iconGround{*this, "icon_bg"};
  Child<eng::ui::Image> m_icon{*this, "weapon_icon"};
};

class CWeaponArrayPanel : public BasePanel, public GuideContainer {
public:
  CWeaponArrayPanel();

  // Asks for the array.
  void doUpdateUI();
  // It has come.
  void updateUI();
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void onOpen() override { doUpdateUI(); }
  void query() override { doUpdateUI(); }
  void onClose() override { closeLoading(); }

  Child<eng::ui::Image> m_inHand{*this, "weapon_0/weapon_icon"};
  Child<eng::ui::Label> m_bonus{*this, "add_txt"};
  CWeaponArrCell m_cells[rules::kWeaponArrayPlaces];
};
