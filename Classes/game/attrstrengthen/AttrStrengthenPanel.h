/*
 * Holds the attribute being raised and the widgets that show its level, value and price. openWith
 * picks the attribute and draws it, and the button leads to strengthen.
 */
#pragma once
// Shows what the next level of one elemental attribute costs, and tries to reach it.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/rules/Elements.h"

class AttrStrengthenPanel : public BasePanel {
public:
  AttrStrengthenPanel()
      : BasePanel("ui_v2/AttrStrengthenPanelUI.ExportJson", {.backButton = true}) {}

  void openWith(rules::ElementAttr attr);
  // Draws whatever m_attr holds, so openWith has to come first. AttrStrengthenControl calls it
  // again when levels arrive.
  void updateUI();

private:
  void initUI() override;
  void strengthen();

  rules::ElementAttr m_attr;

  Child<eng::ui::Image> m_icon{*this, "attr_icon_img"};
  Child<eng::ui::Label> m_name{*this, "attr_name_txt"};
  Child<eng::ui::Label> m_level{*this, "attr_level_val_txt"};
  Child<eng::ui::Label> m_value{*this, "attr_add_val_txt"};
  ThingSlot m_coins{*this, "bg_cost_coin_img"};
  ThingSlot m_item{*this, "bg_cost_item_img"};
  Child<eng::ui::Button> m_strengthen{*this, "strengthen_btn"};
};
