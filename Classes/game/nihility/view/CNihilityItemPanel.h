#pragma once
// Lists the tickets in the bag with which a climb begins by helicopter. Nothing opens it yet; and
// as no message tells the server of a ticket, it stays in the bag and skips no floor.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ThingSlot.h"

class CNihilityItemLayout : public BaseLayout {
public:
  CNihilityItemLayout() : BaseLayout("ui_v2/nihility_tool_item.ExportJson") {}

  void setItem(uint32_t item);
  uint32_t getItem() const { return m_item; }
  // 0 for none. While another one is chosen, this one takes no taps.
  void showChoice(uint32_t chosenItem);

private:
  uint32_t m_item = 0;
  ThingSlot m_icon{*this, "icon_img"};
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Label> m_count{*this, "num_txt"};
  Child<eng::ui::CheckBox> m_mark{*this, "sel_btn"};
};

class CNihilityItemPanel : public BasePanel {
public:
  CNihilityItemPanel() : BasePanel("ui_v2/nihility_tool_ui.ExportJson") {}

  // The bag has come.
  void updateUI();

private:
  void initUI() override;
  void onOpen() override;
  void tapItem(eng::ui::ListView& list, int row);
  void choose(uint32_t item);

  uint32_t m_chosen = 0;
  Child<eng::ui::ListView> m_list{*this, "item_list"};
  Child<eng::ui::Widget> m_noItems{*this, "no_item_tip"};
  Child<eng::ui::Button> m_enter{*this, "enter_btn"};
};
