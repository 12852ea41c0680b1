#pragma once
// Sells the gens before a run of the endless mode, and starts it.

#include "Classes/game/endless/gens/GenPanel.h"

class CStrengthenPanel : public GenPanel {
public:
  CStrengthenPanel() : GenPanel("ui_v2/strengthen_panel_ui.ExportJson") {}

private:
  void initUI() override;
  void updateRandDesc(const std::string& description) override { m_drawn->setText(description); }
  void startFight();

  Child<eng::ui::Label> m_drawn{*this, "desc_txt"};
};
