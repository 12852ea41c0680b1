#pragma once
// Where a fighter is going: straight on with its velocity, for a certain distance, after a moving
// point, or along a path. It works out each step; the fighter takes it.

#include <optional>
#include <vector>

#include "engine/base/Types.h"

class FighterWay {
public:
  eng::Point velocity() const { return m_velocity; }
  void go(eng::Point velocity);
  // Stands still once the distance is nearly covered.
  void dash(eng::Point velocity, float distance);
  void speedUp(float factor) { m_velocity = m_velocity * factor; }
  // The point moves on with the velocity, and the fighter makes for it until it has caught up.
  void follow(eng::Point point) { m_followed = point; }
  bool isFollowing() const { return m_followed.has_value(); }
  void stop();

  // The next place, going by the velocity.
  eng::Point step(eng::Point from, float seconds);
  bool isDashOver() const { return m_dashLeft && *m_dashLeft <= 0; }

  // The last point is the first to be reached.
  void setPath(std::vector<eng::Point> points);
  void clearPath() { m_path.clear(); }
  bool hasPath() const { return !m_path.empty(); }
  // Turns the velocity to the next way-point.
  void aim(eng::Point from, float speed);
  eng::Point stepOnPath(eng::Point from, float speed, float seconds);

private:
  eng::Point stepAfter(eng::Point from, float seconds);

  eng::Point m_velocity;
  std::optional<float> m_dashLeft;
  std::optional<eng::Point> m_followed;
  std::vector<eng::Point> m_path;
};
