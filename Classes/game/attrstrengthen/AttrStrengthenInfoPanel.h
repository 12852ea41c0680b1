#pragma once
// The overview of the elements: a carousel of the five attacks and the five defences, whose middle
// one can be strengthened, above a table of what all ten give.

#include <vector>

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/attrstrengthen/AttrCell.h"

class AttrStrengthenInfoPanel : public BasePanel {
public:
  AttrStrengthenInfoPanel();

  // The server has answered.
  void updateUI();

private:
  void initUI() override;
  void onOpen() override;
  void showLevels();
  // Turns the carousel until that cell is in the middle.
  void select(size_t index);
  void updateAttrInfo();
  bool canStrengthen() const;
  void strengthen();

  std::vector<eng::Ref<AttrCell>> m_cells;
  size_t m_selected = 0;

  Child<eng::ui::ScrollView> m_carousel{*this, "attr_scroll"};
  Child<eng::ui::Layout> m_row{*this, "cells_layout"};
  Child<eng::ui::Button> m_previous{*this, "left_flip_btn"};
  Child<eng::ui::Button> m_next{*this, "right_flip_btn"};
  Child<eng::ui::Label> m_name{*this, "attr_name_txt"};
  Child<eng::ui::Image> m_levelWord{*this, "attr_level_img"};
  Child<eng::ui::AtlasLabel> m_level{*this, "attr_level_txt"};
  Child<eng::ui::Label> m_limitWords{*this, "limit_level_txt"};
  Child<eng::ui::Label> m_limit{*this, "limit_level_val_txt"};
  Child<eng::ui::Button> m_strengthen{*this, "strengthen_btn"};
};
