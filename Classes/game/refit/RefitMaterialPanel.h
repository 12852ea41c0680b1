#pragma once
// One item that a part wants. On the left it is mounted. On the right the player walks down its
// recipe, composes what he can on the way, and ends at the stages that drop a basic material.

#include <vector>

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/game/refit/RefitMaterialCell.h"

namespace com::cfg::vo {
class DotaItemCfg;
}

class RefitMaterialPanel : public BasePanel, public GuideContainer {
public:
  RefitMaterialPanel();

  void openWithItemID(uint32_t part, uint32_t item);
  // The walk begins at the item again.
  void updateUI();

  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void showBonuses();

  // --- The walk
  void stepDown(uint32_t material);
  void stepBackTo(size_t length);
  void showItem();
  void showRecipe(const com::cfg::vo::DotaItemCfg& item);
  void showDrops(uint32_t item);

  void mount();
  void compose();
  void goToStage(eng::ui::ListView& list, int row);

  uint32_t m_part = 0;
  uint32_t m_item = 0;
  std::vector<uint32_t> m_path;  // from the item down to the material that is shown
  eng::Ref<RefitMaterialCell> m_itemCell, m_productCell;

  Child<eng::ui::Label> m_name{*this, "item_name_txt"};
  Child<eng::ui::Label> m_desc{*this, "item_desc_txt"};
  Child<eng::ui::Button> m_mount{*this, "compose_or_mosaic_btn"};
  Child<eng::ui::ListView> m_pathList{*this, "tree_list"};
  Child<eng::ui::Layout> m_recipe{*this, "tree_info_layout"};
  Child<eng::ui::Image> m_branches{*this, "tree_line_img"};
  Child<eng::ui::Layout> m_materials{*this, "nodes_layout"};
  Child<eng::ui::Label> m_countPattern{*this, "item_cnt_txt"};
  Child<eng::ui::Button> m_compose{*this, "compose_btn"};
  Child<eng::ui::Layout> m_drops{*this, "drop_info_layout"};
  Child<eng::ui::ListView> m_stages{*this, "drop_list"};
  Child<eng::ui::Button> m_back{*this, "drop_info_layout/back_btn"};
};
