/*
 * Shows the waiting time at the coin and gold doors and decides what a tap on them does. Opening
 * fills the panel from the state already known and asks for a new one, whose arrival calls
 * updateUI() again and ends the loading. Between answers each door's countdown runs by itself and
 * turns the door free at zero, all through showWait().
 */
#include "Classes/game/lottery/LotteryPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/lottery/LotteryStartPanel.h"
#include "Classes/rules/Lottery.h"

using namespace eng;

namespace {

LotteryControl& lottery() { return the<LotteryControl>(); }

}  // namespace

// When a countdown ends it calls showWait() with 0, so the door changes to free without a word
// from the server.
LotteryPanel::LotteryPanel()
    : BasePanel("ui_v2/LotteryPanelUI.ExportJson",
                {.clickOutToClose = false, .backgroundImage = true, .moneyBar = true}),
      m_coinDoor{"coin",
                 vmsg::LOTTERY_COIN_SINGLE,
                 {*this, "coin_free_time_txt", {this, [this] { showWait(m_coinDoor, 0); }}}},
      m_goldDoor{"gold",
                 vmsg::LOTTERY_GOLD_SINGLE,
                 {*this, "gold_free_time_txt", {this, [this] { showWait(m_goldDoor, 0); }}}} {}

void LotteryPanel::initUI() {
  whenTapped("back_btn", &LotteryPanel::close);
  whenTapped("coin_lottery_layout", [this] { enter(m_coinDoor); });
  whenTapped("gold_lottery_layout", [this] { enter(m_goldDoor); });
  whenTapped("vip_lottery_layout",
             [] { lottery().getLotteryStartPanel().openWithLotteryType(vmsg::LOTTERY_VIP); });
}

void LotteryPanel::onOpen() {
  updateUI();
  query();
}

void LotteryPanel::query() {
  lottery().sendQueryLotteryRqst();
  showLoading();
}

void LotteryPanel::onClose() {
  // The countdowns would otherwise run on behind a closed panel; the next opening starts them
  // again from the state.
  for (Door* const door : {&m_coinDoor, &m_goldDoor}) door->untilFree.stop();
  the<BagControl>().sendQueryBagInfoRqst();
}

void LotteryPanel::updateUI() {
  showWait(m_coinDoor, lottery().getCoinLotFreeTime());
  showWait(m_goldDoor, lottery().getGoldLotFreeTime());
  m_vipDraws->setText(intToString(lottery().getVIPLotTodayCnt()));
  m_vipLevel->setText(intToString(the<UserObj>().info.VIPLv));
  closeLoading();
}

// Counted from the server's answer on, so a door is never free here before it is there.
void LotteryPanel::showWait(Door& door, uint32_t seconds) {
  door.isFree = seconds == 0;
  if (door.isFree)
    door.untilFree.stop();
  else
    door.untilFree.start(seconds);
  // The door's name is set into those of its widgets: "coin" gives text_coin_free_img,
  // coin_price_layout and coin_val_txt.
  widget<ui::Image>("text_" + door.name + "_free_img").setVisible(door.isFree);
  widget<ui::Layout>(door.name + "_price_layout").setVisible(!door.isFree);
  // The offer is used without a check, so the type of a door must be one that the rules know.
  widget<ui::Label>(door.name + "_val_txt")
      .setText(std::to_string(rules::lotteryOffer(door.type)->price));
}

// Free once, whenever the new state comes: a second tap would be a paid draw.
void LotteryPanel::enter(Door& door) {
  // A free draw goes past lottery(), and with it past the price and the question. If the server
  // refuses it, the proxy asks for the state, and updateUI() can make the door free again.
  if (std::exchange(door.isFree, false)) return lottery().sendLotteryRqst(door.type);
  lottery().getLotteryStartPanel().openWithLotteryType(door.type);
}
