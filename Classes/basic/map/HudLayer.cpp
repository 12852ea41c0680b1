/*
 * Turns a touch in the screen's lower left into a direction for the delegate. A touch takes hold
 * of the pad, moves it and lets go, while update() eases the knob towards its target and repeats
 * the direction each frame. setIsHeld() is the shared switch for pictures, direction and knob
 * target. The delegate has to be set before the first frame or touch: without it the pad goes
 * inactive, and setDelegate() does not wake it.
 */
#include "Classes/basic/map/HudLayer.h"

#include <algorithm>
#include <cmath>

#include "engine/app/View.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr int kTouchPriority = 98;
constexpr float kHalfSector = 22.5f;  // degrees

Rect lowerLeftCorner() {
  const Size screen = view().visibleSize();
  return {view().visibleOrigin(), {screen.width / 3, screen.height / 2}};
}

}  // namespace

Ref<HudLayer> HudLayer::HudLayerWithCenter(Point centre, float radius, bool followRole) {
  return make<HudLayer>(centre, radius, followRole);
}

HudLayer::HudLayer(Point centre, float radius, bool followRole)
    : m_home(centre), m_radius(radius), m_activeArea(lowerLeftCorner()), m_followRole(followRole) {
  frames().addSheet("ui_v2/city.plist");
  for (Sprite* const sprite : {m_base.get(), m_knob.get()}) {
    sprite->setPosition(centre);
    add(sprite);
  }
  // Gives both sprites their first pictures, so the sheet has to be there by now.
  setIsHeld(false);
  setTouchPriority(kTouchPriority);
  setTouchSwallow(false);
  Active();
}

HudLayer::~HudLayer() {
  if (m_delegateName.empty())
    log("[trace]del HudLayer");
  else
    log("[trace]del HudLayer,delegate %s", m_delegateName.c_str());
}

// The two axes are decided apart, and where their ranges overlap the result is diagonal. A turn of
// 30 degrees is below 67.5 and above 22.5, so both parts are set; at 80 only y is.
Point HudLayer::directionOf(Point offset) {
  const float angle = offset.angle();
  const float turn = std::abs(angle);
  Point direction;
  if (turn < 90 - kHalfSector) direction.x = 1;
  if (turn > 90 + kHalfSector) direction.x = -1;
  if (turn > kHalfSector && turn < 180 - kHalfSector) direction.y = angle > 0 ? -1 : 1;
  return direction;
}

void HudLayer::setDelegate(HudLayerDelegate* delegate) {
  // A delegate that is no Object gives null here and is logged without a name.
  const auto* const object = dynamic_cast<const Object*>(delegate);
  m_delegate = delegate;
  m_delegateName = object ? object->typeName() : "";
  if (!delegate) return log("[trace]HudLayer,setDelegate null");
  log("[trace]HudLayer,setDelegate=%s", m_delegateName.c_str());
}

void HudLayer::setIsFollowRole(bool follow) {
  if (follow == m_followRole) return;
  m_followRole = follow;
  // The ring goes home first, because setIsHeld() takes the knob's target from it.
  m_base->setPosition(m_home);
  m_knob->setPosition(m_home);
  setIsHeld(false);
}

void HudLayer::Active() {
  if (isTouchEnabled()) return;
  scheduleUpdate();
  setTouchEnabled(true);
}

void HudLayer::Inactive() {
  if (!isTouchEnabled()) return;
  setIsHeld(false);
  // No update will come to ease the knob back, so it jumps.
  m_knob->setPosition(baseCentre());
  setTouchEnabled(false);
  unscheduleUpdate();
}

void HudLayer::setIsHeld(bool held) {
  m_isHeld = held;
  m_base->setFrame(held ? "city/bg_rocker_down.png" : "city/bg_rocker_out.png");
  m_knob->setFrame(held ? "city/btn_rocker_down.png" : "city/btn_rocker.png");
  if (held) return;
  m_direction = {};
  // The ring itself is not moved: one that was dragged stays where the finger left it.
  m_knobTarget = baseCentre();
}

bool HudLayer::touchBegan(const Touch& touch) {
  // A second finger is refused while the first holds the pad.
  if (m_isHeld || !m_activeArea.contains(touch.current)) return false;
  if (!m_followRole && touch.current.distance(baseCentre()) > m_radius) return false;
  setIsHeld(true);
  moveKnobTo(touch.current);
  updateDirectionForTouchLocation(touch.current);
  return true;
}

void HudLayer::touchMoved(const Touch& touch) {
  if (!m_isHeld) return;
  updateDirectionForTouchLocation(touch.current);
  // The call above may have made the pad inactive, and then the knob must stay at the centre.
  if (m_isHeld) moveKnobTo(touch.current);
}

void HudLayer::touchEnded(const Touch&) {
  if (!m_isHeld) return;
  setIsHeld(false);
  if (m_delegate)
    m_delegate->simpleDPadTouchEnded(*this);
  else
    Inactive();
}

// The knob never leaves the ring: either it stops at the rim, or it drags the ring along.
void HudLayer::moveKnobTo(Point finger) {
  if (finger.distance(baseCentre()) <= m_radius) {
    m_knobTarget = finger;
    return;
  }
  if (m_followRole) {
    finger = {std::min(finger.x, m_activeArea.right()), std::min(finger.y, m_activeArea.top())};
    // Pulls the ring just so far that the finger lies on its rim. With radius 50, a ring at x 100
    // and a finger at 180 on the same height, the ring moves to 130.
    const Point dragged = finger + (baseCentre() - finger).unit() * m_radius;
    // Home is the lower limit on both axes, so the ring is dragged only to the right and up from
    // there.
    m_base->setPosition(std::max(m_home.x, std::min(dragged.x, m_activeArea.right())),
                        std::max(m_home.y, std::min(dragged.y, m_activeArea.top())));
  }
  m_knobTarget = baseCentre() + (finger - baseCentre()).unit() * m_radius;
}

void HudLayer::updateDirectionForTouchLocation(Point finger) {
  if (!m_delegate) {
    log("[warn]HudLayer::updateDirectionForTouchLocation, delegate is null.");
    return Inactive();
  }
  m_direction = directionOf(finger - baseCentre());
  m_delegate->didChangeDirectionTo(*this, m_direction);
}

void HudLayer::update(float) {
  if (!m_delegate) return Inactive();
  // Halves the remaining distance each frame: 40, 20, 10.
  m_knob->setPosition((m_knob->position() + m_knobTarget) * 0.5f);
  if (m_isHeld) m_delegate->isHoldingDirection(*this, m_direction);
}
