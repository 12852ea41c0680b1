#pragma once
// Tells in the city how to grow stronger. It opens by itself, once after a lost fight.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/tips/AwardRow.h"

class BeStrongerPanel : public BasePanel {
public:
  BeStrongerPanel() : BasePanel("ui_v2/BeStrongerPanelUI.ExportJson") {}

  bool isMeetAutoOpen() override;

private:
  void initUI() override;
  void onOpen() override;
  void showVipOffer();
  void enter(unsigned entry);
  void changeFor(BasePanel& next);

  Child<eng::ui::Layout> m_offer{*this, "vip_intro_layout"};
  eng::Ref<ImageNumber> m_nextLevel;
  AwardRow m_package{*this, "awards_layout"};
};
