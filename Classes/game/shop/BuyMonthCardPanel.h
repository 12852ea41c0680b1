#pragma once
// Offers the month card to a player who has none that runs. The city pops it up.

#include <optional>

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class BuyMonthCardPanel : public BasePanel {
public:
  BuyMonthCardPanel() : BasePanel("ui_v2/BuyMonthCardPanelUI.ExportJson", {.isOffer = true}) {}

  static bool hasMonthCard();
  bool isMeetAutoOpen() override;

  void updateProductInfo(const vmsg::CSRMBStoreProductInfo& product);

private:
  void initUI() override { whenTapped("buy_btn", &BuyMonthCardPanel::buy); }
  void onOpen() override;
  void buy();

  std::optional<vmsg::CSRMBStoreProductInfo> m_product;
};
