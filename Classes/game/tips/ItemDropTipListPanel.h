#pragma once
// Tells where a thing can be had: the stages that drop it, or a text. Opened by TipControl.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ThingSlot.h"

class ItemDropTipListPanel : public BasePanel {
public:
  ItemDropTipListPanel() : BasePanel("ui_v2/drop_way_panel_ui.ExportJson") {}

  void openWithThing(unsigned thingType, unsigned cfgID);
  // Opens the entry panel of a normal stage, or says that the player has not come that far.
  static void goToStage(unsigned warType, unsigned stage);

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;
  void showThing();
  void enterStage(eng::ui::ListView& list, int row);

  unsigned m_type = 0;
  unsigned m_cfgID = 0;
  Child<eng::ui::Label> m_name{*this, "item_txt"};
  Child<eng::ui::Label> m_desc{*this, "item_layout/desc_txt"};
  ThingSlot m_thing{*this, "icon_bg"};
  Child<eng::ui::ListView> m_stages{*this, "drop_list"};
  Child<eng::ui::Label> m_tip{*this, "tip_txt"};
};
