/*
 * Turns a finished touch into a tap for the one listener that the layer holds. Touches are
 * accepted only between onEnter() and onLeave().
 */
#include "Classes/basic/scene/GameLayer.h"

#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr float kLongestTap = 5;

// Where the direction stick lies.
Rect stickZone() {
  // A visible area of 960 by 640 gives a zone of 340 by 340 from its origin.
  const Size screen = view().visibleSize();
  return {view().visibleOrigin(), {screen.width / 3 + 20, screen.height / 2 + 20}};
}

}  // namespace

void GameLayer::onEnter() {
  setTouchEnabled(true);
  Layer::onEnter();
}

void GameLayer::onLeave() {
  Layer::onLeave();
  setTouchEnabled(false);
}

void GameLayer::touchEnded(const Touch& touch) {
  const Rect stick = stickZone();
  if (stick.contains(touch.start) || stick.contains(touch.current)) return;
  // A finger that moved 3 across and 4 up has gone exactly 5, which already counts as a drag.
  if (touch.start.distance(touch.current) >= kLongestTap) return;
  m_onHit(*this, toLocal(touch.current));
}
