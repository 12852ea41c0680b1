#pragma once
// The page of the festival's gift, which a greeting claims once.

#include "Classes/game/act/pages/ActLayout.h"
#include "Classes/game/tips/AwardRow.h"

class ActNewYearGiftBagLayout : public ActLayout {
public:
  ActNewYearGiftBagLayout() : ActLayout("ui_v2/ActNewYearGiftBagLayoutUI.ExportJson") {}

  // The gift's row of PackageCfg; 0 when the festival has none.
  static uint32_t giftPackage();

  void updateInfo(const Act& act) override;

private:
  void initUI() override;
  void greet();

  AwardRow m_gift{*this, "awards_layout"};
  Child<eng::ui::Button> m_button{*this, "greeting_btn"};
};
