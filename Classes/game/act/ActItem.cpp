/*
 * Fills an activity's tab from the configuration row of its type and swaps the background when the
 * tab is chosen or left. setInfo stores the look that selected reads, so it has to run first.
 */
#include "Classes/game/act/ActItem.h"

#include "Classes/CfgMaster/ActCfgMaster.h"

namespace {

constexpr uint32_t kFestiveStyle = 1;

// By look, then by being selected.
constexpr const char* kBackgrounds[2][2] = {
    {"act_ui/act_tab_general_up.png", "act_ui/act_tab_general_down.png"},
    {"act_ui/act_tab_festive_up.png", "act_ui/act_tab_festive_down.png"},
};

}  // namespace

void ActItem::setInfo(const vmsg::CSCouponActStatusItem& act) {
  setName("act_" + std::to_string(act.type()));
  const auto* const row = the<CActCfgMaster>().GetActCfgByType(act.type());
  if (!row) return;
  m_isFestive = row->actstyle() == kFestiveStyle;
  widget<eng::ui::Label>("name_txt").setText(row->name());
  widget<eng::ui::Image>("icon_img").setPicture("icon/" + row->acticon() + ".png");
}

void ActItem::selected(bool isSelected) {
  // Both flags index as 0 or 1: a festive tab that is not selected takes kBackgrounds[1][0].
  widget<eng::ui::Image>("bg_img").setPicture(kBackgrounds[m_isFestive][isSelected]);
}
