#pragma once
// The limited store: the same goods for everybody, while their stock lasts, and new ones each day.

#include "Classes/ProtoDescCpp/CSStoreMsg.pb.h"
#include "Classes/game/shop/goods/GoodsPanel.h"

class CRestrictShopPanel : public GoodsPanel {
public:
  CRestrictShopPanel() : GoodsPanel("ui_v2/restrict_shop_ui.ExportJson") {}

  // Without the time the countdown goes on as it is.
  void updateUI(const vmsg::CSPanicBuyingStoreQueryRsp& store, bool withTime);

private:
  void query() override;
  void choose(const Good& good) override;
  GoodInfoPanel& infoPanel() override;
};
