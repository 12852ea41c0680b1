#pragma once
// The page of the first top-up's gift. Its button leads to the charge store until the player has
// bought gold, and then claims the gift.

#include "Classes/game/act/pages/ActLayout.h"
#include "Classes/game/tips/AwardRow.h"

class CActChargeLayout : public ActLayout {
public:
  CActChargeLayout() : ActLayout("ui_v2/ActChargeLayout.ExportJson") {}

  void updateInfo(const Act& act) override;

private:
  void initUI() override;
  void get();

  AwardRow m_gift{*this, "awards_layout"};
  Child<eng::ui::Button> m_button{*this, "get_btn"};
};
