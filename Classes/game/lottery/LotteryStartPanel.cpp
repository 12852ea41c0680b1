/*
 * Offers the draws of one door, driven by a table that ties each type to its widgets. Opening
 * enables the chosen door alone and fills in the prices; a tap hands the type to LotteryControl,
 * which deals with payment.
 */
#include "Classes/game/lottery/LotteryStartPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/rules/Lottery.h"

using namespace eng;

namespace {

// A door with a single and a batch draw stands in two rows, so code that walks the table meets its
// layout twice.
constexpr struct Draw {
  uint32_t type;
  const char* door;
  const char* button;
  const char* price;
} kDraws[] = {
    {vmsg::LOTTERY_COIN_SINGLE, "coin_lottery_layout", "coin_once_lottery_img",
     "once_coin_val_txt"},
    {vmsg::LOTTERY_COIN_BATCH, "coin_lottery_layout", "coin_batch_lottery_img",
     "batch_coin_val_txt"},
    {vmsg::LOTTERY_GOLD_SINGLE, "gold_lottery_layout", "gold_once_lottery_img",
     "once_gold_val_txt"},
    {vmsg::LOTTERY_GOLD_BATCH, "gold_lottery_layout", "gold_batch_lottery_img",
     "batch_gold_val_txt"},
    {vmsg::LOTTERY_VIP, "vip_lottery_layout", "vip_lottery_img", "vip_gold_val_txt"},
};

bool isSingle(uint32_t type) {
  return type == vmsg::LOTTERY_COIN_SINGLE || type == vmsg::LOTTERY_GOLD_SINGLE;
}

}  // namespace

void LotteryStartPanel::initUI() {
  // The handler may keep a reference to its row, since the table lives as long as the program.
  for (const Draw& draw : kDraws)
    whenTapped(draw.button, [&draw] { the<LotteryControl>().lottery(draw.type); });
}

void LotteryStartPanel::openWithLotteryType(uint32_t type, bool isFree) {
  open();
  for (const Draw& draw : kDraws) widget<ui::Layout>(draw.door).setEnabled(false);
  // Must come before the loop below: it writes the full prices, and would overwrite the 0 of a
  // free draw.
  updateUI();
  for (const Draw& draw : kDraws) {
    if (draw.type != type) continue;
    widget<ui::Layout>(draw.door).setEnabled(true);
    // For a batch or a VIP draw isFree has no effect, and the price stays.
    if (isFree && isSingle(type)) widget<ui::Label>(draw.price).setText("0");
  }
}

void LotteryStartPanel::updateUI() {
  closeLoading();
  for (const Draw& draw : kDraws)
    widget<ui::Label>(draw.price).setText(std::to_string(rules::lotteryOffer(draw.type)->price));
  m_goldDrawsToWeapon->setText(intToString(the<LotteryControl>().getGoldLotCertainlyCnt()));
  m_vipDrawsToWeapon->setText(intToString(the<LotteryControl>().getVIPLotCertainlyCnt()));
}
