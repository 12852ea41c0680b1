#pragma once
// Sells one medicine or ten for coins, when the hero reaches for one and the bag has none.

#include "Classes/game/fight/hud/SupplyPanel.h"

class CBuyMedicalPanel : public SupplyPanel {
public:
  static constexpr char BUY_MEDICAL_SUCCESS_EVENT[] = "buy_medical_success_event";
  static constexpr char CANCEL_BUY_MEDICAL_EVENT[] = "cancel_buy_medical_event";

  CBuyMedicalPanel()
      : SupplyPanel("ui_v2/buy_item_panel_ui.ExportJson", CANCEL_BUY_MEDICAL_EVENT) {}

  // The server has sold it.
  void doBuyMedicalDone() { finish(BUY_MEDICAL_SUCCESS_EVENT); }

private:
  void initUI() override;
  void buy(uint32_t count);
};
