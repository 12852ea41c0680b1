#include "Classes/game/city/WalkNews.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/GameApplication.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/app/Notifications.h"

using namespace eng;

namespace {

constexpr float kTurn = 0.02f;  // less is the rounding of a straight walk
constexpr float kCarried = 30;  // a hit that makes him reel is not worth a word

CityProxy& proxy() { return the<CityControl>().getProxy(); }

// As the pad names a way: its longer side is 1.
Point wayOf(const CMainHero& hero) {
  if (!hero.IsWalking() && hero.getMyState() != ActionState::WALK_ATTACK) return {};
  const Point velocity = hero.getVelocity();
  const float longer = std::max(std::abs(velocity.x), std::abs(velocity.y));
  return longer > 0 ? Point{velocity.x / longer, velocity.y / longer} : Point{};
}

}  // namespace

WalkNews::WalkNews() {
  notifications().observe(GameApplication::BACKGROUND_EVENT, {this, &WalkNews::rest});
}

void WalkNews::look(const CMainHero& hero) {
  m_hero = &hero;
  // A cast or a dodge stops him or carries him on: his way is told anew afterwards. Who has fallen
  // goes nowhere.
  if (!hero.IsActionInterruptable() && !hero.checkIsDied()) return repeat();
  if (!m_place) m_place = hero.position();
  const Point way = wayOf(hero);
  const bool isRepeated = std::exchange(m_isRepeated, false);
  if (way == Point{}) {
    if (m_way != Point{} || hero.position().distance(*m_place) > kCarried) tellStand(hero);
  } else if (isRepeated || way.distance(m_way) > kTurn) {
    m_way = way;
    proxy().sendPlayerMoveRqst(hero, way);
  }
}

void WalkNews::tellStand(const CMainHero& hero) {
  proxy().sendPlayerSetPosRqst(hero, m_way);
  stands(hero);
}

// He stays where he is, and must not be seen to run on.
void WalkNews::rest() {
  const CMainHero* const hero = m_hero.get();
  if (hero && m_way != Point{}) tellStand(*hero);
}

void WalkNews::stands(const CMainHero& hero) {
  m_way = {};
  m_place = hero.position();
}
