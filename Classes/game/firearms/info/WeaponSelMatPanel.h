#pragma once
// The choice of what a weapon is fed: parts from the bag, and free weapons.

#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/game/gear/MaterialPanel.h"

class WeaponSelMatPanel : public MaterialPanel, public GuideContainer {
public:
  WeaponSelMatPanel();

  void updateUI() override;
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  eng::Ref<MaterialRow> makeRow() const override;
  void onOpen() override;
  void onRowTapped(MaterialRow& row, size_t index) override;
};
