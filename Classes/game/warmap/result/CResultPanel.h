#pragma once
// The result of a won stage, from CFightObj: time, experience and coins at once, then the stars one
// by one, then what was found. Its button leads back to the city.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "engine/armature/Armature.h"

class CResultPanel : public BasePanel {
public:
  CResultPanel() : BasePanel("ui_v2/result_panel_ui.ExportJson", {.clickOutToClose = false}) {}

  // Starts the show; the panel is open.
  void updateUI();
  // The scene behind has nothing more to offer: there is no way out but to the city.
  void doGlobalBackClose() override { End(); }

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;

  void raysSpread(eng::Armature& rays);
  void showNextStarEff();
  void starLanded();
  void updateCells();
  void End();

  size_t m_starsShown = 0;

  Child<eng::ui::Layout> m_rays{*this, "rays_layout"};
  Child<eng::ui::Layout> m_starEffects{*this, "stars_layout"};
  Child<eng::ui::Image> m_stars[3]{{*this, "star_0"}, {*this, "star_1"}, {*this, "star_2"}};
  Child<eng::ui::Layout> m_info{*this, "info_layout"};
  Child<eng::ui::Layout> m_dropArea{*this, "drops_layout"};
  ThingSlot m_drops[5]{{*this, "cell_0"},
                       {*this, "cell_1"},
                       {*this, "cell_2"},
                       {*this, "cell_3"},
                       {*this, "cell_4"}};
};
