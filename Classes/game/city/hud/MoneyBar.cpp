/*
 * Shows coins, gold and stamina from the player's data, with a button beside each to get more. The
 * owner calls the update methods when a value changes, and moveTo() when the bar is to hang in
 * another layer.
 */
#include "Classes/game/city/hud/MoneyBar.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/rules/Limits.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr float kAmountWidth = 92;

}  // namespace

bool MoneyBar::init() {
  if (!BaseLayout::init()) return false;
  initLayoutWithUI(m_host);
  buildUI();
  return true;
}

void MoneyBar::initUI() {
  whenTapped("coin_add_btn", [] { the<EntryControl>().enter(ENTRY_BUY_COINS); });
  whenTapped("gold_add_btn", [] { the<EntryControl>().enter(ENTRY_GOLD_STORE); });
  whenTapped(*m_buyManual, [] { the<ManualControl>().offerManual(); });
}

void MoneyBar::moveTo(Node& newParent) {
  // Leaving the old parent gives up that parent's hold on the bar, so the caller must keep a Ref
  // of its own across the move.
  if (parent() != &newParent) {
    removeFromParent();
    newParent.add(this);
  }
  const Rect screen = view().visibleRect();
  // Reckoned on the screen and then converted, so the bar keeps its spot under any parent. On a
  // screen of 1136 x 640 that starts at 0, a bar of 400 x 50 goes to 734, 590.
  setPosition(newParent.toLocal({screen.right() - size().width - 2, screen.top() - size().height}));
}

void MoneyBar::updateCoin() {
  setFittedText(*m_coin, std::to_string(the<UserObj>().info.coin), kAmountWidth);
}

void MoneyBar::updateGold() {
  setFittedText(*m_gold, std::to_string(the<UserObj>().info.gold), kAmountWidth);
}

void MoneyBar::updateManual() {
  const UserInfo& user = the<UserObj>().info;
  // Stamina above the full amount counts as full too and shows "MAX" instead of a countdown.
  const bool isFull = user.manual >= int{rules::kFullStamina};
  setFittedText(*m_manual, std::to_string(user.manual) + "/" + std::to_string(rules::kFullStamina),
                kAmountWidth);
  // Once the time for the next point has passed the difference turns negative; the timer then
  // stands at 0.
  const auto wait = std::max<int64_t>(user.nextManualTime - TimeEx::getTimeVal(), 0);
  m_manualTimer->setText(isFull ? "MAX"
                                : TimeEx::getStringTimeForInt(static_cast<int>(wait), "ms"));

  const vmsg::CSBuyManualInfo& purchases = the<ManualControl>().getBuyManualInfo();
  // Usable while there is room for more and a purchase is left: with 3 of 3 bought it is off, even
  // at low stamina.
  setUsable(*m_buyManual, !isFull && purchases.buycnt() < purchases.maxcnt());
}
