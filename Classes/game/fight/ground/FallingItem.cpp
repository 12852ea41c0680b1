/*
 * Waits in update() for the hero, then chases him frame by frame and reports itself picked up.
 * Once begun, the flight goes on even if he walks off again; if he no longer exists, the item
 * stays where it is.
 */
#include "Classes/game/fight/ground/FallingItem.h"

#include <algorithm>
#include <cmath>

#include "Classes/game/role/CMainHero.h"

using namespace eng;

namespace {

constexpr float kNearX = 200;
constexpr float kNearY = 100;
constexpr float kSpeed = 240;  // points per second
constexpr float kInHisHand = 20;

}  // namespace

FallingItem::FallingItem(std::string_view picture, CMainHero& hero,
                         Handler<const FallingItem&> onPickUp)
    : Sprite(picture), m_hero(&hero), m_onPickUp(std::move(onPickUp)) {
  scheduleUpdate();
}

void FallingItem::update(float seconds) {
  const CMainHero* const hero = m_hero.get();
  if (!hero) return;
  const Point way = hero->position() - position();
  if (std::abs(way.x) <= kNearX && std::abs(way.y) <= kNearY) m_isFlying = true;
  if (!m_isFlying) return;
  // The min stops it overshooting: a frame of 0.05 s moves 12 points, or less if he is nearer.
  if (const float distance = way.length(); distance >= kInHisHand)
    return setPosition(position() + way.unit() * std::min(kSpeed * seconds, distance));
  // Leaving the parent may drop the last reference, and the handler still needs the item.
  const Keep kept(this);
  removeFromParent();
  m_onPickUp(*this);
}
