#include "Classes/game/vip/BuyCoinPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tips/PromptPayPanel.h"
#include "Classes/basic/tips/TipControl.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/utils/Text.h"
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
  showLoading();
  CToolUtils::loadArmatureRGBA4444(CToolUtils::effectFile(kLuckEffect));
}

void BuyCoinPanel::onClose() {
  CToolUtils::removeArmatureFile(CToolUtils::effectFile(kLuckEffect));
}

// The player may be back from the store with a VIP level that allows more.
void BuyCoinPanel::refresh() {
  if (m_offer.remaincnt() == 0) query();
}

void BuyCoinPanel::query() { the<VIPControl>().getProxy().sendQueryBuyCoinRqst(); }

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
  const Ref<Armature> effect = make<Armature>(kLuckEffect);
  if (multiplier < 2 || !effect->hasMovement(movement)) return;
  effect->setPosition(getRootLayout()->localRect().middle());
  effect->onMovement(
      [](Armature& done, MovementEvent, const std::string&) { done.removeFromParent(); });
  getRootLayout()->add(effect, kLuckZ);
  effect->play(movement, Armature::Loop::Once);
}
