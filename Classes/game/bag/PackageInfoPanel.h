#pragma once
// Shows what is in a package of the bag, and opens it.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/tips/AwardRow.h"

class PackageInfoPanel : public BasePanel {
public:
  PackageInfoPanel() : BasePanel("ui_v2/PackageInfoPanelUI.ExportJson") {}

  // Opens the panel.
  void showPackage(uint32_t package);

private:
  void initUI() override { whenTapped("open_btn", &PackageInfoPanel::openPackage); }
  void openPackage();

  uint32_t m_package = 0;  // 0 for one that the table lacks
  AwardRow m_contents{*this, "elmts_list"};
};
