/*
 * Checks at each update whether a panel is open and moves and scales itself between its home and
 * its spot in the strip.
 */
#include "Classes/basic/tips/StandsAside.h"

#include "Classes/basic/panel/UIBoxLayer.h"
#include "engine/app/View.h"

namespace {

constexpr float kMiddleOfStrip = 22;  // below the screen's upper edge

}  // namespace

void StandsAside::onEnter() {
  Node::onEnter();
  scheduleUpdate();
  // Puts the node in place at once, without waiting for the first scheduled update.
  update(0);
}

void StandsAside::update(float) {
  const bool isInTheWay = UIBoxLayer::isAnyPanelOpen();
  const eng::Rect screen = eng::view().visibleRect();
  setPosition(isInTheWay ? eng::Point{screen.x + m_spot.x, screen.top() - kMiddleOfStrip} : m_home);
  setScale(isInTheWay ? m_spot.scale : 1);
}
