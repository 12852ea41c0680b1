#pragma once
// One dungeon in the list of DailyInstancePanel, with a sign when it is open today.

#include "Classes/basic/panel/BaseLayout.h"

class DailyInstanceListItem : public BaseLayout {
public:
  // The effect of the sign. Who makes rows must load it first.
  static constexpr char kOpenSign[] = "ut00090";

  DailyInstanceListItem() : BaseLayout("ui_v2/DailyInstanceItem.ExportJson") {}

  void setCfgKey(int key);
  void setSelected(bool isSelected) { m_mark->setVisible(isSelected); }

private:
  Child<eng::ui::Widget> m_mark{*this, "bg_sel"};
};
