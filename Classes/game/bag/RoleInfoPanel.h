#pragma once
// The player's hero and what he wears, and beside him the bag or all his values. Opened from the
// city by the portrait's entry.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/game/bag/role/BagLayout.h"
#include "Classes/game/bag/role/DetailInfoLayout.h"
#include "Classes/game/bag/role/RoleCardLayout.h"

class RoleInfoPanel : public BasePanel, public GuideContainer {
public:
  RoleInfoPanel();

  // Shows the newest data of the player and the bag.
  void updateUI();
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void onOpen() override;
  void query() override;
  void onClose() override { m_card.removeHero(); }
  void updateDetailInfo();
  void showBag(bool isBag);
  void openWorn(EquipCell& cell);
  void openWeapon();

  RoleCardLayout m_card;
  BagLayout m_bag;
  DetailInfoLayout m_details;
  Child<eng::ui::Button> m_toggle{*this, "bag_toggle_btn"};
};
