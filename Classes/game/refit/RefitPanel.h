#pragma once
// The refit's screen: a tab for each part of the hero, with the items that its level wants, its
// values, and the button that raises it.

#include <vector>

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/panel/TabRow.h"
#include "Classes/game/refit/RefitMaterialCell.h"

class RefitPanel : public BasePanel, public GuideContainer {
public:
  RefitPanel();

  // The server has answered.
  void updateUI();
  // The part has risen: the items flash, and then the gain is shown.
  void refitDone();

  void refresh() override;
  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;
  uint32_t part() const;
  void showPart();
  void showCells();
  void badgeTabs();
  void chooseCell(RefitMaterialCell& cell);
  void refit();
  void flash(const char* figure, const eng::Node& over, eng::Handler<> onDone = {});

  TabRow m_tabs;
  std::vector<eng::Ref<RefitMaterialCell>> m_cells;

  Child<eng::ui::Image> m_icon{*this, "big_icon_img"};
  Child<eng::ui::Label> m_level{*this, "refit_level_txt"};
  Child<eng::ui::Layout> m_price{*this, "cost_layout"};
  Child<eng::ui::Label> m_cost{*this, "cost_val_txt"};
  Child<eng::ui::Label> m_hint{*this, "hint_txt"};
  Child<eng::ui::Label> m_atTop{*this, "top_level_txt"};
  Child<eng::ui::Button> m_refit{*this, "refit_btn"};
  Child<eng::ui::Layout> m_effects{*this, "effects_layout"};
};
