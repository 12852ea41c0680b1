#pragma once
// The war map: the chapters as pages, on a tab for the normal and one for the elite stages. Below
// them the first shows supplies and the chapter's star box, the second its reset and sweep. Each
// tab asks the server when it is chosen; the answers come to updateUI().

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/panel/TabRow.h"
#include "engine/ui/PageView.h"

class WarMapPanel : public BasePanel, public GuideContainer {
public:
  enum WarTab { TAB_NORMAL, TAB_ELITE };

  WarMapPanel()
      : BasePanel("ui_v2/WarMapPanelUI.ExportJson", {.clickOutToClose = false}),
        GuideContainer(GUIDE_UI_WAR_MAP) {}

  // open() shows the tab that was shown last.
  void openOnTab(WarTab tab);
  // The player follows his task: the next opening shows the normal tab and marks the next stage.
  void matchTask(bool isMatching) { m_matchesTask = isMatching; }
  void updateUI();

  void doGlobalBackClose() override;
  void makeWayForGuide(const std::string& name) override;
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void pinToScreen();
  void onOpen() override;
  void onClose() override;
  void query() override;
  void switchTab(int tab);

  // --- Pages
  eng::ui::PageView& pages() const { return m_tab == TAB_ELITE ? *m_elitePages : *m_normalPages; }
  uint32_t shownChapter() const { return static_cast<uint32_t>(pages().currentPage()) + 1; }
  void showChapter(uint32_t chapter);
  void handlePageTurningLogic();
  void updatePageStat();

  // --- The normal tab
  void updateNormalTab();
  void showSupplies();
  void showStarBox();
  void openStarBox();

  // --- The elite tab
  void queryElite(uint32_t chapter);
  void updateEliteTab();
  void showEliteActions();
  void sweepElite();
  void askToReset();
  void onEliteWarRefreshConfirm();

  WarTab m_tab = TAB_NORMAL;
  bool m_matchesTask = false;
  // Its pages are still those of the last time.
  bool m_awaitsPages = false;

  TabRow m_tabs{*this, {"normal_tab_btn", "elite_tab_btn"}, {this, &WarMapPanel::switchTab}};
  Child<eng::ui::Widget> m_tabList{*this, "tab_list"};
  Child<eng::ui::Button> m_eliteTab{*this, "elite_tab_btn"};
  Child<eng::ui::PageView> m_normalPages{*this, "war_page"};
  Child<eng::ui::PageView> m_elitePages{*this, "elite_war_page"};
  Child<eng::ui::Button> m_previous{*this, "prev_btn"};
  Child<eng::ui::Button> m_next{*this, "next_btn"};
  Child<eng::ui::Button> m_starBox{*this, "star_award_btn"};
};
