/*
 * Styles the four labels of the score box and lets the coin figure count up from the last number
 * set, while an unchanged number leaves the label alone.
 */
#include "Classes/game/endless/view/CFightEndlessScoreUI.h"

#include "Classes/basic/widget/CLabelChange.h"
#include "Classes/basic/widget/NodeColorUtil.h"

using namespace eng;

namespace {
constexpr float kSecondsToCount = 0.5f;
}

void CFightEndlessScoreUI::initUI() {
  setTouchEnabled(false);
  for (ui::Label* const label : {&*m_info, &*m_score, &*m_coins, &*m_packages}) {
    NodeColorUtil::addStroke(*label, 2, kBlack);
    NodeColorUtil::addShadow(*label);
  }
  setInfo(1);
}

void CFightEndlessScoreUI::setCoin(uint32_t coins) {
  const uint32_t before = std::exchange(m_shownCoins, coins);
  if (before == coins) return;
  // A count still under way would go on writing its numbers over the new ones.
  m_coins->stopAllActions();
  if (!onStage()) return m_coins->setText(std::to_string(coins));
  m_coins->run(
      make<CLabelChange>(kSecondsToCount, static_cast<int>(before), static_cast<int>(coins)));
}
