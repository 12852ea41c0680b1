#pragma once
// Lists the daily activities. It asks for their states when it opens, and follows the server's
// news.

#include "Classes/basic/panel/BasePanel.h"

class DailyActListItem;

class DailyActPanel : public BasePanel {
public:
  DailyActPanel() : BasePanel("ui_v2/daily_act_ui.ExportJson") {}

  void updateUI();
  void updateOneItem(uint32_t activity, uint32_t state);
  void updateWorldBossActItem(uint32_t delegated);

private:
  void onOpen() override { query(); }
  void query() override;
  void onClose() override;
  // Null when it is not listed.
  DailyActListItem* rowOf(uint32_t activity) const;

  Child<eng::ui::ListView> m_list{*this, "act_list"};
};
