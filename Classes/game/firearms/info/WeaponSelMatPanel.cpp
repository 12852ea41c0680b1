/*
 * Lets the player choose weapons to use up as material. Opening asks for the bag of items and
 * waits; updateUI() ends the wait and has MaterialPanel build the rows through makeRow(). While
 * the guide is on this panel, it limits which row may be tapped.
 */
#include "Classes/game/firearms/info/WeaponSelMatPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/guide/GuideControl.h"

using namespace eng;

namespace {

// What no longer fits has no box to tick.
class WeaponSelMatItem : public MaterialRow {
public:
  WeaponSelMatItem()
      : MaterialRow("ui_v2/weapon_sel_mat_item.ExportJson", "cell_bg",
                    CStarProgressBar::kWeaponStars) {}

  // The base call keeps the row's own state in step with the box, here and in setSelected().
  void setIsEnable(bool enabled) override {
    MaterialRow::setIsEnable(enabled);
    m_box->setVisible(enabled);
  }
  void setSelected(bool selected) override {
    MaterialRow::setSelected(selected);
    m_box->setSelected(selected);
  }

private:
  Child<ui::CheckBox> m_box{*this, "sel_btn"};
};

}  // namespace

WeaponSelMatPanel::WeaponSelMatPanel()
    : MaterialPanel("ui_v2/weapon_sel_mat_panel.ExportJson", the<CFireArmsObj>()),
      GuideContainer(GUIDE_UI_WEAPON_SEL_MAT) {}

Ref<MaterialRow> WeaponSelMatPanel::makeRow() const { return make<WeaponSelMatItem>(); }

void WeaponSelMatPanel::onOpen() {
  the<BagControl>().sendQueryBagInfoRqst();
  showLoading();
}

void WeaponSelMatPanel::updateUI() {
  closeLoading();
  MaterialPanel::updateUI();
  guideShown();
}

void WeaponSelMatPanel::onRowTapped(MaterialRow& row, size_t index) {
  GuideControl& guide = the<GuideControl>();
  // In the guide, a tap on a row other than the guided one ends here, before the guide or the
  // selection hears of it.
  if (guide.isGuideContainer(GUIDE_UI_WEAPON_SEL_MAT) && !guide.isGuideNode(&row))
    return log("[warn]WeaponSelMatPanel,in guide,can't click other item,%zu", index);
  guide.nodeTapped(&row);
  MaterialPanel::onRowTapped(row, index);
  guideShown();
}

// Only the first row has a name of its own here; other names go on to GuideContainer.
Node* WeaponSelMatPanel::getGuideNodeByName(const std::string& name) {
  return name == "first_material_item" ? rowAt(0) : GuideContainer::getGuideNodeByName(name);
}
