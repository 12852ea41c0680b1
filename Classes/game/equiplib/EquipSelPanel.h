#pragma once
// Lists all of the player's equipment, and turns EquipLibPanel to the piece that he taps. Nothing
// opens it yet; a guide may point into it.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/rules/Gear.h"

class EquipSelPanel : public BasePanel, public GuideContainer {
public:
  EquipSelPanel();

  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override { whenTapped("ok_btn", &EquipSelPanel::close); }
  void onOpen() override;
  void choose(const rules::Gear& piece);

  Child<eng::ui::ListView> m_rows{*this, "table"};
  Child<eng::ui::Label> m_none{*this, "empty_txt"};
};
