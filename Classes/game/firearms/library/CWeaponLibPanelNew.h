#pragma once
// The weapon library: a tab for each type, and of the chosen type the weapons that the player owns
// and then those that are still to be had. A tap on one opens WeaponInfoPanel.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/rules/Gear.h"

class CWeaponLibPanelNew : public BasePanel, public GuideContainer {
public:
  CWeaponLibPanelNew();

  // The weapons have come.
  void updateUI();
  void makeWayForGuide(const std::string& name) override;
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override { m_chosenType = 0; }
  void fillTabs();
  void setTypeIdx(int tab);
  void updateWeaponList();
  void addRows(const std::vector<rules::Gear>& weapons);

  std::vector<uint32_t> m_types;  // of the tabs
  uint32_t m_chosenType = 0;
  Child<eng::ui::ListView> m_tabs{*this, "type_btn_list"};
  Child<eng::ui::ListView> m_rows{*this, "table"};
};
