/*
 * Sets a weapon's two states side by side after an advance: their pictures, then attack, element
 * attack and level cap.
 */
#include "Classes/game/firearms/info/WeaponAdvDonePanel.h"

#include "Classes/game/firearms/WeaponLook.h"
#include "Classes/game/gear/Comparison.h"

namespace {

// Each entry names the label for the old value, the label for the new one and the function that
// makes both texts, so a further figure needs just one more entry.
constexpr Comparison kComparisons[] = {
    {"atk_val_txt_0", "atk_val_txt_1", WeaponLook::attack},
    {"atk_attr_val_txt_0", "atk_attr_val_txt_1", WeaponLook::elementAttack},
    {"max_lv_txt_0", "max_lv_txt_1", WeaponLook::levelCapText},
};

}  // namespace

WeaponAdvDonePanel::WeaponAdvDonePanel()
    : BasePanel("ui_v2/weapon_lv_up_done_panel.ExportJson"),
      GuideContainer(GUIDE_UI_WEAPON_ADV_DONE) {}

void WeaponAdvDonePanel::show(const rules::Gear& before, const rules::Gear& after) {
  open();
  m_before.show(vmsg::THING_WEAPON, before.cfgID);
  m_after.show(vmsg::THING_WEAPON, after.cfgID);
  showComparisons(*this, kComparisons, before, after);
  guideShown();
}

eng::Node* WeaponAdvDonePanel::getGuideNodeByName(const std::string& name) {
  return name == "do_close_btn" ? ifTappable(find("do_close")) : nullptr;
}
