#include "Classes/game/lottery/LotteryPanel.h"

#include "Classes/CVLib/CVFormat.h"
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

// A wait may be longer than a day.
std::string clockOf(uint32_t seconds) {
  return CVLib::formatText("%02u:%02u:%02u", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

}  // namespace

LotteryPanel::LotteryPanel()
    : BasePanel("ui_v2/LotteryPanelUI.ExportJson",
                {.clickOutToClose = false, .backgroundImage = true, .moneyBar = true}),
      m_coinDoor{"coin", vmsg::LOTTERY_COIN_SINGLE},
      m_goldDoor{"gold", vmsg::LOTTERY_GOLD_SINGLE} {}

void LotteryPanel::initUI() {
  whenTapped("back_btn", &LotteryPanel::close);
  whenTapped("coin_lottery_layout", [this] { enter(m_coinDoor); });
  whenTapped("gold_lottery_layout", [this] { enter(m_goldDoor); });
  whenTapped("vip_lottery_layout",
             [] { lottery().getLotteryStartPanel().openWithLotteryType(vmsg::LOTTERY_VIP); });
}

void LotteryPanel::onOpen() {
  updateUI();
  showLoading();
  lottery().sendQueryLotteryRqst();
}

void LotteryPanel::onClose() {
  unschedule({this, &LotteryPanel::countDown});
  the<BagControl>().sendQueryBagInfoRqst();
}

void LotteryPanel::updateUI() {
  m_coinDoor.wait = lottery().getCoinLotFreeTime();
  m_goldDoor.wait = lottery().getGoldLotFreeTime();
  unschedule({this, &LotteryPanel::countDown});
  schedule(1, {this, &LotteryPanel::countDown});
  showDoors();
  m_vipDraws->setText(intToString(lottery().getVIPLotTodayCnt()));
  m_vipLevel->setText(intToString(the<UserObj>().info.VIPLv));
  closeLoading();
}

// Counted from the server's answer on, so a door is never free here before it is there.
void LotteryPanel::countDown() {
  for (Door* const door : {&m_coinDoor, &m_goldDoor}) {
    if (door->wait > 0) --door->wait;
  }
  showDoors();
}

void LotteryPanel::showDoors() {
  showDoor(m_coinDoor);
  showDoor(m_goldDoor);
  if (m_coinDoor.wait == 0 && m_goldDoor.wait == 0) unschedule({this, &LotteryPanel::countDown});
}

void LotteryPanel::showDoor(const Door& door) {
  widget<ui::Image>("text_" + door.name + "_free_img").setVisible(door.wait == 0);
  widget<ui::Layout>(door.name + "_price_layout").setVisible(door.wait > 0);
  widget<ui::Label>(door.name + "_free_time_txt").setText(clockOf(door.wait));
  widget<ui::Label>(door.name + "_val_txt")
      .setText(std::to_string(rules::lotteryOffer(door.type)->price));
}

void LotteryPanel::enter(const Door& door) {
  if (door.wait == 0) return lottery().sendLotteryRqst(door.type);
  lottery().getLotteryStartPanel().openWithLotteryType(door.type);
}
