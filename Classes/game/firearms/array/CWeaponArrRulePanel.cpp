/*
 * Lists the rules of the weapon array in the order of their table, one label for each row.
 */
#include "Classes/game/firearms/array/CWeaponArrRulePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponArrayRuleCfgMaster.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Fonts.h"

using namespace eng;

namespace {

// Goes with the font size of 20 below: a larger font needs shorter lines to keep the same width.
constexpr unsigned kLineLength = 27;
constexpr Color kRuleColor{0, 255, 246};

}  // namespace

void CWeaponArrRulePanel::initUI() {
  for (const vo::WeaponArrayRuleCfg& rule : the<CWeaponArrayRuleCfgMaster>().rows()) {
    const Ref<ui::Label> label =
        make<ui::Label>(CToolUtils::splitUTFStr(rule.desc(), kLineLength), textFont(20));
    label->setColor(kRuleColor);
    label->setAlign(Align::Left);
    widget<ui::ListView>("rule_list").addItem(label);
  }
}
