#pragma once
// Shows the gift for a player's first top-up and leads to the charge store. The gift itself is
// claimed among the activities.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/tips/AwardRow.h"

class FirstChargePanel : public BasePanel {
public:
  FirstChargePanel() : BasePanel("ui_v2/FirstChargePanelUI.ExportJson", {.isOffer = true}) {}

  bool isMeetAutoOpen() override;
  // Its entry in the city is there, with a mark, as long as the offer holds.
  void updateEntry();

private:
  void initUI() override;
  void onClose() override { updateEntry(); }

  AwardRow m_gift{*this, "awards_layout"};
};
