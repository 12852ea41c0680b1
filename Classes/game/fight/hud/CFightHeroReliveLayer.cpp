/*
 * Runs the countdown and ends in one of two events: the revival was granted, or the hero gave up
 * by button or by time. The purchase itself goes through Rescue, which is handed this layer;
 * doReliveDone() closes it. startCountDown() must be called for each showing, as it sets both
 * prices and time.
 */
#include "Classes/game/fight/hud/CFightHeroReliveLayer.h"

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/fight/hud/Rescue.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr int kSeconds = 10;
constexpr unsigned kDigits = 30;
constexpr float kDigitsAboveHint = 100;
constexpr uint8_t kDimming = 112;
constexpr int kWithGoldText = 1419;
constexpr int kWithItemText = 1420;

}  // namespace

void CFightHeroReliveLayer::initUI() {
  setBackground(kBlack, kDimming);
  whenTapped(*m_revive, [this] { Rescue::revival().buy(*this); });
  whenTapped("cancel_btn", &CFightHeroReliveLayer::giveUp);

  m_countdown = make<ImageNumber>(kDigits);
  // Without a layout the countdown still exists, so showRemaining() can set it, but it is not on
  // the screen.
  if (!getRootLayout()) return;
  ui::Layout& prompt = *getRootLayout();
  const Size screen = view().visibleSize();
  prompt.setPosition((screen.width - prompt.size().width) / 2, screen.height / 2);
  const float topOfHint = m_itemHint->position().y + m_itemHint->size().height / 2;
  m_countdown->setAnchor({0.5f, 0});
  m_countdown->setPosition(m_itemHint->position().x, topOfHint + kDigitsAboveHint);
  prompt.add(m_countdown);
}

void CFightHeroReliveLayer::startCountDown() {
  showPrice();
  showRemaining(kSeconds);
  // Otherwise a second start would leave two timers, and the seconds would run twice as fast.
  unscheduleAll();
  schedule(1, {this, &CFightHeroReliveLayer::tick});
}

void CFightHeroReliveLayer::showPrice() {
  const Rescue revival = Rescue::revival();
  const bool withItem = revival.itemCount() > 0;
  // An item goes before gold: only one of the two hints is seen, and the button's title follows
  // it.
  m_itemHint->setVisible(withItem);
  m_gold->setVisible(!withItem);
  m_revive->setTitle(TextStr(withItem ? kWithItemText : kWithGoldText));
  m_price->setText("x" + std::to_string(revival.price()));
  m_itemCount->setText("x" + std::to_string(revival.itemCount()));
}

void CFightHeroReliveLayer::tick() {
  // Ten is shown at once and 1 after nine ticks; the tenth gives up, so 0 never appears.
  if (m_remaining > 1)
    showRemaining(m_remaining - 1);
  else
    giveUp();
}

void CFightHeroReliveLayer::showRemaining(int seconds) {
  m_remaining = seconds;
  m_countdown->setNum(std::to_string(seconds));
}

void CFightHeroReliveLayer::doReliveDone() {
  BasePanel::closeLoading();
  finish(FIGHT_HERO_RELIVE_EVENT);
}
