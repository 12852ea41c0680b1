#pragma once
// The black market: goods of the player's own, which are renewed every few hours, or sooner for
// gold.

#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/game/shop/goods/GoodsPanel.h"

class BlackShopPanel : public GoodsPanel {
public:
  BlackShopPanel() : GoodsPanel("ui_v2/black_shop_ui.ExportJson") {}

  void updateUI(const vmsg::CSBlackMarketInfo& market);

private:
  void initUI() override;
  void onOpen() override;
  void query() override;
  void choose(const Good& good) override;
  GoodInfoPanel& infoPanel() override;
  void offerRefresh();
  void refreshFun();

  uint32_t m_resetCost = 0;
  uint32_t m_resetsLeft = 0;
};
