/*
 * Turns a boss's hit points into the number of bars left and the filling of the top one, then
 * shows that bar with the next one beneath it.
 */
#include "Classes/game/fight/hud/CFightBossHeadUI.h"

#include "Classes/basic/tool/TableNames.h"
#include "Classes/basic/widget/BarPercent.h"

namespace {

constexpr int kBars = 3;

// Bars count from 1, their pictures from 0.
std::string pictureOf(int bar) { return "fight/fight_boss_hp_" + std::to_string(bar - 1) + ".png"; }

}  // namespace

CFightBossHeadUI::Bars CFightBossHeadUI::barsOf(uint64_t hp, uint64_t max) {
  const uint64_t upper = max / kBars;
  const uint64_t lowest = max - upper * (kBars - 1);
  hp = std::min(hp, max);
  // Also catches a max of 0 to 2, where upper is 0, so the division below is never by zero.
  if (hp <= lowest) return {1, barPercent(hp, lowest)};
  // With max 100 the bars hold 34, 33 and 33. The -1 keeps a full bar on top: 67 gives 2 bars at
  // 33 of 33, and 68 gives 3 at 1 of 33.
  const uint64_t fullUpperBars = (hp - lowest - 1) / upper;
  return {static_cast<int>(fullUpperBars) + 2,
          barPercent(hp - lowest - fullUpperBars * upper, upper)};
}

std::string CFightBossHeadUI::portraitOf(const std::string& head) {
  return "bosshead/" + (isNamed(head) ? head : "defailt_boss") + ".png";
}

void CFightBossHeadUI::setBossType(const std::string& head) {
  m_head->setPicture(portraitOf(head));
  show({kBars, 100});
}

void CFightBossHeadUI::setHPPercent(uint64_t hp, uint64_t max) {
  if (hp == 0)
    setVisible(false);
  else
    show(barsOf(hp, max));
}

void CFightBossHeadUI::show(Bars bars) {
  m_top->setPicture(pictureOf(bars.left));
  m_top->setPercent(bars.percent);
  m_count->setText(":" + std::to_string(bars.left));  // the digits' picture has its "x" there
  m_below->setVisible(bars.left > 1);
  if (bars.left > 1) m_below->setPicture(pictureOf(bars.left - 1));
}
