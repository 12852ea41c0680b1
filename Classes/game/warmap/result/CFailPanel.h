#pragma once
// Ends a lost stage, and tells how to grow stronger. Every way out leads to the city, which then
// opens what the player has chosen here.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/tips/AwardRow.h"

class CFailPanel : public BasePanel {
public:
  CFailPanel() : BasePanel("ui_v2/fail_panel_ui.ExportJson", {.clickOutToClose = false}) {}

  void doGlobalBackClose() override { leave(); }

private:
  void initUI() override;
  void onOpen() override;
  void showVipOffer();
  void leave();
  void leaveFor(unsigned entry);

  Child<eng::ui::Layout> m_offer{*this, "vip_intro_layout"};
  Child<eng::ui::Label> m_become{*this, "become_txt"};
  eng::Ref<ImageNumber> m_nextLevel;
  AwardRow m_package{*this, "elmts_list"};
};
