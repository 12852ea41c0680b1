#pragma once
// The choice of a weapon for a place of the array, or for the hero's hand.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"

class WeaponSelPanel : public BasePanel, public GuideContainer {
public:
  WeaponSelPanel();

  // The place may be CFireArmsObj::kInHand.
  void openFor(int place);
  // The weapons have come.
  void updateUI();
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void onOpen() override;
  void choose(uint64_t guid);

  int m_place = 0;
  Child<eng::ui::ListView> m_rows{*this, "table"};
  Child<eng::ui::Label> m_none{*this, "empty_txt"};
};
