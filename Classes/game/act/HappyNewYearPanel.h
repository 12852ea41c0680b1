/*
 * Has to be opened through openWithPkgID to show awards, as onOpen by itself brings only the
 * light. m_light holds that light from onOpen until onClose.
 */
#pragma once
// Shows what the festival's gift has brought, before a burst of light.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/tips/AwardRow.h"

class HappyNewYearPanel : public BasePanel {
public:
  HappyNewYearPanel() : BasePanel("ui_v2/HappyNewYearPanelUI.ExportJson") {}

  void openWithPkgID(uint32_t packageID);

private:
  void initUI() override { whenTapped("ok_btn", &HappyNewYearPanel::close); }
  void onOpen() override;
  void onClose() override;
  void placeSideBySide(const std::vector<eng::ui::Widget*>& cells);
  void addName(const Thing& thing, const eng::Node& cell);

  AwardRow m_awards{*this, "awards_layout"};
  eng::Ref<eng::Node> m_light;
};
