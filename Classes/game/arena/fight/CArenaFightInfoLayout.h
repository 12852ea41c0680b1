#pragma once
// The two plates at the top of an arena fight: the bosses that have fallen, and the opponent, grey
// and with the time until he comes back while he is dead.

#include "Classes/basic/panel/BaseLayout.h"

class CArenaFightInfoLayout : public BaseLayout {
public:
  CArenaFightInfoLayout() : BaseLayout("ui_v2/pvp_info_ui.ExportJson") {}

  void setDefNum(size_t killed, size_t total);
  // 0 while he fights.
  void setTime(int seconds);

private:
  Child<eng::ui::Label> m_bosses{*this, "def_info_txt"};
  Child<eng::ui::Image> m_opponent{*this, "op_info_bg"};
  Child<eng::ui::Label> m_time{*this, "op_info_txt"};
  Child<eng::ui::Label> m_fights{*this, "op_fights_txt"};
  int m_seconds = 0;
};
