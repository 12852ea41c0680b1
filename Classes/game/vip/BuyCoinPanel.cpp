#include "Classes/game/vip/BuyCoinPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/tips/PromptPayPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/game/vip/VIPControl.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr int kPurchasesLeftText = 804;
constexpr Color kNoneLeft{255, 0, 0};
constexpr char kLuckEffect[] = "ut00086";
constexpr int kLuckZ = 11;

}  // namespace

void BuyCoinPanel::onOpen() {
  query();
  loadEffect(kLuckEffect);
}

void BuyCoinPanel::onClose() { unloadEffect(kLuckEffect); }

void BuyCoinPanel::query() {
  the<VIPControl>().getProxy().sendQueryBuyCoinRqst();
  showLoading();
}

void BuyCoinPanel::updateUI(const vmsg::CSBuyCoinInfo& offer) {
  closeLoading();
  m_offer = offer;
  widget<ui::Label>("gold_num_txt").setText(intToString(offer.nextcostgold()));
  widget<ui::Label>("coin_num_txt").setText(intToString(offer.nextcoin()));
  auto& left = widget<ui::Label>("buy_num_txt");
  left.setText(CVLib::formatText(
      TextStr(kPurchasesLeftText),
      " " + intToString(offer.remaincnt()) + "/" + intToString(offer.maxcnt()) + " "));
  left.setColor(offer.remaincnt() == 0 ? kNoneLeft : kWhite);
}

void BuyCoinPanel::doBuy() {
  TipControl& tips = the<TipControl>();
  if (m_offer.remaincnt() == 0)
    return tips.getPromptPayPanel().openWithVIPModule(vmsg::VIP_BUY_COIN);
  tips.GoldCostTip(m_offer.nextcostgold(), {this, &BuyCoinPanel::onBuyCallback});
}

void BuyCoinPanel::onBuyCallback() {
  the<VIPControl>().getProxy().sendBuyCoinRqst();
  showLoading();
}

void BuyCoinPanel::showMultiEff(uint32_t multiplier) {
  const std::string movement = "fly_" + std::to_string(multiplier);
  const Ref<Armature> known = Armature::find(kLuckEffect);
  if (multiplier < 2 || !known || !known->hasMovement(movement)) return;
  playOnce(*getRootLayout(), kLuckEffect, getRootLayout()->localRect().middle(), kLuckZ, {},
           movement);
}
