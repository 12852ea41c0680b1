#pragma once
// Sells the gens before a new climb of the tower, and starts it.

#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/widget/ScrollMark.h"
#include "Classes/game/endless/gens/GenPanel.h"

class CNihilityGenPanel : public GenPanel, public GuideContainer {
public:
  CNihilityGenPanel()
      : GenPanel("ui_v2/nihility_gen_panel_ui.ExportJson"), GuideContainer(GUIDE_UI_NIHILITY_GEN) {}

  void updateUI() override;

private:
  void initUI() override;
  void updateRandDesc(const std::string& description) override;

  Child<eng::ui::Image> m_drawnBox{*this, "rand_bg"};
  Child<eng::ui::Label> m_drawn{*this, "rand_bg/rand_txt"};
  ScrollMark m_mark{*this, "item_list", "slider_img"};
};
