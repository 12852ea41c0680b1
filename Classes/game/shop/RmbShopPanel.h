#pragma once
// The charge store: gold and items that the channel is paid for, below the player's way to the next
// VIP level. A tap on a product hands it to UserGoldControl.

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/TabRow.h"

class ImageNumber;

class RmbShopPanel : public BasePanel {
public:
  // A product's TabID.
  enum ShopTab : int { TAB_NONE = 0, TAB_CHARGE = 1, TAB_ITEM = 2 };

  RmbShopPanel();
  ~RmbShopPanel() override;

  // Anything but the two tabs changes nothing.
  void switchTab(int tab);
  void query() override;
  void updateUI(const vmsg::CSQueryRMBStoreRsp& store);

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override { m_tab = TAB_NONE; }
  void showProgress();
  void showTab(int position);

  vmsg::CSQueryRMBStoreRsp m_store;
  int m_tab = TAB_NONE;
  eng::Ref<ImageNumber> m_level;
  TabRow m_tabs{*this,
                {"tab_charge", "tab_item"},
                {this, &RmbShopPanel::showTab},
                TabRow::Titles::GROWING,
                {208, 255, 176}};
  Child<eng::ui::ListView> m_table{*this, "table"};
  Child<eng::ui::LoadingBar> m_bar{*this, "gold_bar"};
};
