#pragma once
// What a sweep has brought, as CLevelObj keeps it. The rounds are listed one after the other, as if
// they were being fought; the close button comes with the last.

#include <deque>

#include "Classes/basic/panel/BasePanel.h"

class SweepListPanel : public BasePanel {
public:
  explicit SweepListPanel(std::string layoutFile)
      : BasePanel(std::move(layoutFile), {.clickOutToClose = false}) {}

protected:
  void onOpen() override;
  void onClose() override;
  // The first row comes when a row's time has passed, unless it is added at once.
  void list(std::deque<eng::Ref<BaseLayout>> rows, bool wasBagFull);
  void addNextRow();

private:
  std::deque<eng::Ref<BaseLayout>> m_waitingRows;
  bool m_wasBagFull = false;

  Child<eng::ui::ListView> m_list{*this, "sweep_info_list"};
  Child<eng::ui::Label> m_bagFull{*this, "bag_full_tip_txt"};
  Child<eng::ui::Button> m_close{*this, "close_btn"};
};

// Of a normal stage. It opens with the request, and leads back to the stage's entry panel.
class CSweepInfoPanel : public SweepListPanel {
public:
  CSweepInfoPanel() : SweepListPanel("ui_v2/SweepInfoPanelUI.ExportJson") {}

  void updateUI();
  void doGlobalBackClose() override;

private:
  void initUI() override { whenTapped("close_btn", &CSweepInfoPanel::doGlobalBackClose); }
  void onOpen() override;
  void onClose() override;
};

// Of the rest of an elite chapter.
class WarSweepInfoPanel : public SweepListPanel {
public:
  WarSweepInfoPanel() : SweepListPanel("ui_v2/EliteSweepInfoPanelUI.ExportJson") {}

  void updateUI();
};
