#pragma once
// The daily tasks, the milestones and the main task under three tabs. What is finished stands on
// top and is claimed by a tap.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/TabRow.h"
#include "Classes/basic/widget/ThingSlot.h"

class TaskPanel : public BasePanel {
public:
  TaskPanel() : BasePanel("ui_v2/TaskPanelUI.ExportJson", {.sound = 5}) {}

  // From what TaskControl holds.
  void updateDailyTask();
  void updateMilestone();

private:
  enum Tab { DAILY_TASKS, MILESTONES, MAIN_TASK };

  void initUI() override;
  void onOpen() override;
  void query() override;
  void switchTab(int tab);
  void showTask();
  void markTab(Tab tab, size_t finished);
  void traceTask();

  TabRow m_tabs{*this,
                {"daily_tab_btn", "milestone_tab_btn", "task_tab_btn"},
                {this, &TaskPanel::switchTab},
                TabRow::Titles::LARGE};
  Child<eng::ui::ListView> m_tabList{*this, "tab_list"};
  Child<eng::ui::ListView> m_dailyTasks{*this, "daily_task_list"};
  Child<eng::ui::ListView> m_milestones{*this, "milestone_list"};
  Child<eng::ui::Layout> m_task{*this, "task_layout"};
  ThingSlot m_award{*this, "award_item_img"};
};
