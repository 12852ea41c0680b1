/*
 * Works out where a fighter stands after a time step, without moving it. step() serves a followed
 * point first, then a dash, then plain velocity, while stepOnPath() is called separately and
 * steers by the way-points.
 */
#include "Classes/game/role/parts/FighterWay.h"

#include <algorithm>
#include <cmath>

using namespace eng;

namespace {

constexpr float kDashFallsShort = 20;
constexpr float kWayPointReach = 6;
constexpr float kFollowReach = 1;
constexpr float kNoWayAtAll = 2;

}  // namespace

void FighterWay::go(Point velocity) {
  m_velocity = velocity;
  m_dashLeft.reset();
}

// A distance, not a place: a dash against a wall ends as well.
void FighterWay::dash(Point velocity, float distance) {
  m_velocity = velocity;
  // A distance of 120 leaves 100 to cover. One of 20 or less is over at once.
  m_dashLeft = distance - kDashFallsShort;
}

void FighterWay::stop() {
  go({});
  m_followed.reset();
}

Point FighterWay::step(Point from, float seconds) {
  if (m_followed) return stepAfter(from, seconds);
  if (!m_dashLeft) return from + m_velocity * seconds;
  const float speed = m_velocity.length();
  // Without speed the dash would never end, and the division below would be by zero.
  if (speed == 0) m_dashLeft = 0;
  if (isDashOver()) return from;
  // The last step is cut to what is left: at speed 300, 0.1 seconds would give 30, but with 12
  // left it is 12.
  const float length = std::min(speed * seconds, *m_dashLeft);
  *m_dashLeft -= length;
  return from + m_velocity * (length / speed);
}

Point FighterWay::stepAfter(Point from, float seconds) {
  const Point point = *m_followed + m_velocity * seconds;
  const float length = m_velocity.length() * seconds;
  m_followed = point;
  // The point has already moved on by the same length. Catching up means coming within 1 of it
  // after this step; the fighter then takes its place and later steps go straight on.
  if (from.distance(point) - length >= kFollowReach) return from + (point - from).unit() * length;
  m_followed.reset();
  return point;
}

void FighterWay::setPath(std::vector<Point> points) {
  m_path = std::move(points);
  m_followed.reset();
}

// Needs a path that is not empty. Very close to the way-point the velocity becomes zero, as there
// is hardly a direction left.
void FighterWay::aim(Point from, float speed) {
  const Point way = m_path.back() - from;
  const bool isThere = std::abs(way.x) < kNoWayAtAll && std::abs(way.y) < kNoWayAtAll;
  go(isThere ? Point{} : way.unit() * speed);
}

Point FighterWay::stepOnPath(Point from, float speed, float seconds) {
  aim(from, speed);
  const Point next = m_path.back();
  // At speed 100 and 0.1 seconds, a way-point nearer than 10 + 6 = 16 counts as reached, and the
  // fighter is put right on it.
  if (from.distance(next) - speed * seconds >= kWayPointReach) return from + m_velocity * seconds;
  m_path.pop_back();
  if (hasPath()) aim(next, speed);
  return next;
}
