/*
 * Gives MaterialPanel what it needs to offer materials for equipment: a layout, the EquipLibObj to
 * work on, and rows with equipment stars, which it gets through makeRow().
 */
#include "Classes/game/equiplib/EquipSelMatPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

class EquipSelMatItem : public MaterialRow {
public:
  EquipSelMatItem()
      : MaterialRow("ui_v2/equip_sel_mat_panel_item.ExportJson", "bg_cell",
                    CStarProgressBar::kEquipStars) {}
  ~EquipSelMatItem() override { log("destroy EquipSelMatItem"); }

  // The base class is told first; the frame and the tick then follow the same flag, so deselecting
  // hides both.
  void setSelected(bool selected) override {
    MaterialRow::setSelected(selected);
    widget<ui::Image>("sel_bg").setVisible(selected);
    widget<ui::Image>("sel_stat_pic").setVisible(selected);
  }
};

}  // namespace

EquipSelMatPanel::EquipSelMatPanel()
    : MaterialPanel("ui_v2/equip_sel_mat_panel.ExportJson",
                    the<EquipLibControl>().getEquipLibObj()) {}

Ref<MaterialRow> EquipSelMatPanel::makeRow() const { return make<EquipSelMatItem>(); }
