/*
 * Shows the number of hits with a short pulse and measures the time since the last. The clock runs
 * from the moment it enters the stage, so the event also comes if no hit is ever set.
 */
#include "Classes/game/fight/hud/CFightHitLayout.h"

#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr unsigned kDigits = 22;
constexpr float kSunkBy = 5;
constexpr float kLongestRest = 2;  // seconds

}  // namespace

void CFightHitLayout::initUI() {
  setTouchEnabled(false);
  // The label only marks the place, below the number.
  auto& place = widget<ui::Label>("hit_txt");
  place.setVisible(false);
  m_number = make<ImageNumber>(kDigits);
  m_number->setAnchor({0, 0.5f});
  m_number->setPosition(place.position() + Point{0, m_number->size().height - kSunkBy});
  add(m_number, 1);
}

void CFightHitLayout::setHitNum(unsigned hits) {
  // Late hits are dropped until reset(), so the number that timed out stays as it was.
  if (m_isTimedOut) return;
  m_hits = hits;
  m_sinceHit = 0;
  // Ends a pulse still under way; fast hits would otherwise scale the number against each other.
  m_number->stopAllActions();
  m_number->setNum(std::to_string(hits));
  m_number->setScale(1);
  m_number->run(sequence({make<ScaleTo>(0.5f, 1.05f), make<ScaleTo>(0.5f, 1.f)}));
}

void CFightHitLayout::reset() {
  m_hits = 0;
  m_sinceHit = 0;
  m_isTimedOut = false;
}

void CFightHitLayout::onEnter() {
  BaseLayout::onEnter();
  scheduleUpdate();
}

void CFightHitLayout::onLeave() {
  unscheduleUpdate();
  reset();
  BaseLayout::onLeave();
}

void CFightHitLayout::update(float seconds) {
  m_sinceHit += seconds;
  if (m_isTimedOut || m_sinceHit <= kLongestRest) return;
  // Set before the event, so it is raised once, and a listener may call reset() straight away.
  m_isTimedOut = true;
  DispatchEvent(HIT_OUT_TIME_EVENT, this);
}
