/*
 * Shows the festival gift's things, filled in once by initUI, and a button that updateInfo enables
 * while the gift can be claimed. The claim's answer goes to CActControl, which compares its
 * package with giftPackage() to decide whether to open HappyNewYearPanel.
 */
#include "Classes/game/act/pages/ActNewYearGiftBagLayout.h"

#include "Classes/CfgMaster/SpringActCfgMaster.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/act/CActControl.h"
#include "Classes/rules/Activities.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr char kGlow[] = "ut00089";
constexpr size_t kMostThings = 4;

}  // namespace

uint32_t ActNewYearGiftBagLayout::giftPackage() {
  const auto* const row = the<SpringActCfgMaster>().getSpringActCfg(rules::kFestivalGiftDay);
  return row ? row->pkgid() : 0;
}

void ActNewYearGiftBagLayout::initUI() {
  whenTapped(*m_button, &ActNewYearGiftBagLayout::greet);
  m_gift.show(thingsOfPackage(giftPackage(), kMostThings));

  loadEffect(kGlow);
  playForever(*m_button, kGlow, {}, 0);
}

void ActNewYearGiftBagLayout::updateInfo(const Act& act) {
  showTexts(act, "act_time_val_txt", "act_intro_val_txt");
  // The gift's window is the first entry, and the test for an empty list must precede reading it.
  const bool isOpen = !act.spring7daystatus().empty() && isOpenNow(act.spring7daystatus(0));
  const bool isClaimed = act.status() != 0;
  m_button->setEnabled(isOpen && !isClaimed);
  // Depends on the claim alone, so the mark also shows outside the window.
  widget<ui::Widget>("claimed_img").setVisible(isClaimed);
}

void ActNewYearGiftBagLayout::greet() {
  the<CActControl>().getProxy().sendClaimSpringPkgRqst(rules::kFestivalGiftDay);
  BasePanel::showLoading();
}
