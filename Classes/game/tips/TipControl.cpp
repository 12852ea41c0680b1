/*
 * Decides which tip or offer the player sees, and holds the panels for it. The cost checks compare
 * a price with what the player has and take nothing themselves: they open a dialog or an offer,
 * and the rest follows from the player's tap. Buying stamina runs through GoldCostTip(), so short
 * gold is handled there in one place.
 */
#include "Classes/game/tips/TipControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CostCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/ItemDropTipCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/firearms/CWeaponRefitTipPanel.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/CSweepCardShotPanel.h"
#include "Classes/game/tips/CVipLimitPanel.h"
#include "Classes/game/tips/ItemDropTipListPanel.h"
#include "Classes/game/tips/ItemLackPanel.h"
#include "Classes/game/tips/LevelNotEnoughPanel.h"
#include "Classes/game/tips/PromptPayPanel.h"
#include "Classes/game/vip/BuyCoinPanel.h"
#include "Classes/game/vip/VIPControl.h"

namespace {

constexpr size_t kLongestMessage = 199;

enum TextID {
  TEXT_BUY_COINS = 1103,
  TEXT_SPEND_GOLD = 2001,
  TEXT_STAMINA_LEFT = 2002,
  TEXT_BUY_STAMINA = 2009,
};

}  // namespace

TipControl::TipControl() = default;
TipControl::~TipControl() = default;

// True means that the coins are there and nothing was shown; false means that the player is being
// asked to buy some.
bool TipControl::CoinCostTip(unsigned coins) {
  if (the<UserObj>().canPayCoin(coins)) return true;
  the<CommonDialog>().ask(TextStr(TEXT_BUY_COINS), {this, &TipControl::openBuyCoin});
  return false;
}

void TipControl::openBuyCoin() { the<VIPControl>().getBuyCoinPanel().open(); }

// True means only that the question is on the screen, not that gold was spent; onConfirm is handed
// to the dialog. On false it is dropped, and the player sees the gold offer instead.
bool TipControl::GoldCostTip(unsigned gold, eng::Handler<> onConfirm, const std::string& format,
                             unsigned a, unsigned b) {
  if (!the<UserObj>().canPayGold(gold)) {
    // The offer gets the missing part: a price of 100 with 30 in hand gives 70.
    getPromptPayPanel().openWithDiffGold(gold - the<UserObj>().info.gold);
    return false;
  }
  const std::string text = format.empty() ? TextStr(TEXT_SPEND_GOLD) : format;
  // An a of 0 stands for no extra values, and then b is left out as well, so a format that uses b
  // needs an a above 0.
  const std::string message =
      a == 0 ? CVLib::formatText(text, gold) : CVLib::formatText(text, gold, a, b);
  the<CommonDialog>().askForPrice(CVLib::cutText(message, kLongestMessage), std::move(onConfirm));
  return true;
}

void TipControl::LowManualBuyTip(eng::Handler<> onConfirm) {
  const UserInfo& user = the<UserObj>().info;
  // With all purchases used up, the VIP offer takes the place of the price question.
  if (user.manualBuyCount >= user.manualBuyLimit)
    return getPromptPayPanel().openWithVIPModule(vmsg::VIP_BUY_MANUAL);
  // The price is that of the coming purchase: after 2 of 5 the row for 3 is read, and the text
  // says that 3 are left, this one included.
  const auto* const cost =
      the<CCostCfgMaster>().GetCostCfgByCount(static_cast<unsigned>(user.manualBuyCount + 1));
  if (!cost) return;
  GoldCostTip(cost->buymanualcost(), std::move(onConfirm),
              std::string(TextStr(TEXT_BUY_STAMINA)) + TextStr(TEXT_STAMINA_LEFT),
              the<CGlobalCfg>().row().manual(),
              static_cast<unsigned>(user.manualBuyLimit - user.manualBuyCount));
}

void TipControl::ShowVipLimitTip(const std::string& text) {
  // Opened first and filled afterwards.
  m_vipLimit.get().open();
  m_vipLimit.get().updateUI(text);
}

void TipControl::showItemTipPanel(unsigned thingType, unsigned cfgID, unsigned count,
                                  bool withDropList) {
  // Stamina and genes go straight to the info panel, even when the caller wants the drop list.
  const bool canDrop =
      withDropList && thingType != vmsg::THING_MANUAL && thingType != vmsg::THING_GENE;
  // Looked up here already, because the drop panel closes itself when it finds no row. The lookup
  // takes the id before the type, unlike most calls here.
  if (canDrop &&
      the<ItemDropTipCfgMaster>().GetOneCfg(static_cast<int>(cfgID), static_cast<int>(thingType)))
    return getItemDropTipListPanel().openWithThing(thingType, cfgID);
  CWeaponRefitTipPanel& panel = getItemInfoTipPanel();
  // The count stands between type and id; all three are unsigned, so a mix-up would compile.
  panel.setThing(thingType, count, cfgID);
  panel.open();
}

PromptPayPanel& TipControl::getPromptPayPanel() { return m_promptPay.get(); }
CWeaponRefitTipPanel& TipControl::getItemInfoTipPanel() { return m_itemInfoTip.get(); }
ItemDropTipListPanel& TipControl::getItemDropTipListPanel() { return m_itemDropTipList.get(); }
CSweepCardShotPanel& TipControl::getSweepCardShotPanel() { return m_sweepCardShot.get(); }
ItemLackPanel& TipControl::getItemLackPanel() { return m_itemLack.get(); }
LevelNotEnoughPanel& TipControl::getLevelNotEnoughPanel() { return m_levelNotEnough.get(); }
