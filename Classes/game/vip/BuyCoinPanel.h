#pragma once
// Coins for gold, a few times a day. With luck a purchase brings them several times over.

#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class BuyCoinPanel : public BasePanel {
public:
  BuyCoinPanel() : BasePanel("ui_v2/buy_coin_ui.ExportJson") {}

  void updateUI(const vmsg::CSBuyCoinInfo& offer);
  // Nothing below 2.
  void showMultiEff(uint32_t multiplier);

private:
  void initUI() override { whenTapped("buy_btn", &BuyCoinPanel::doBuy); }
  void onOpen() override;
  void onClose() override;
  void query() override;
  void doBuy();
  void onBuyCallback();

  vmsg::CSBuyCoinInfo m_offer;
};
