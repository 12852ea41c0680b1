#pragma once
// Lists the player's equipment, all of it or that of one part. A tap on a piece opens
// EquipLibPanel.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/panel/TabRow.h"

class EquipLibListPanel : public BasePanel, public GuideContainer {
public:
  EquipLibListPanel();

  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  static constexpr int kAllParts = 0;

  void onOpen() override { m_tabs.choose(kAllParts); }
  void filterEquipByPart(int part);

  // A tab's number is that of its part.
  TabRow m_tabs{*this,
                {"btn_tab_all", "btn_tab_ring", "btn_tab_armor", "btn_tab_cloth", "btn_tab_shoe"},
                {this, &EquipLibListPanel::filterEquipByPart},
                TabRow::Titles::GROWING};
  Child<eng::ui::ListView> m_rows{*this, "table"};
  Child<eng::ui::Label> m_none{*this, "empty_txt"};
};
