/*
 * Works out where skills go from plain positions: the turning points of a fan, the scatter of
 * ground strikes, and how far dashes and leaps reach.
 */
#include "Classes/game/fight/rules/SkillPlaces.h"

#include <algorithm>

#include "engine/app/Random.h"

namespace {

constexpr uint32_t kFanDegrees = 60;
constexpr float kFanRadius = 300;
constexpr uint32_t kMostStrikes = 100;
constexpr float kStrikeSideMargin = 75;
constexpr float kStrikeLaneMargin = 25;

float randomBelow(float bound) {
  // The cap keeps a huge range from the tables within what an int32_t can hold.
  return static_cast<float>(eng::random().below(static_cast<int32_t>(std::min(bound, 1e6f))));
}

// A range that comes too near the edge gives way to all the room that there is.
float randomStep(float range, float room) {
  // With 200 of room, a range of 150 exceeds 125, so the step is drawn from the full 200.
  return randomBelow(range > room - kStrikeSideMargin ? room : range);
}

}  // namespace

// Three chasers are 20 degrees apart, at -90, -110 and -50. The division is between whole numbers,
// so more than 60 chasers get a step of 0 and share one point.
eng::Point fanOffset(uint32_t index, uint32_t count) {
  const auto turn = static_cast<float>(index * (kFanDegrees / std::max(count, 1u)));
  const float up = -90;
  return eng::Point::ofAngle(index % 2 == 1 ? up - turn : up + turn) * kFanRadius;
}

std::vector<eng::Point> getSkillAttackPos(eng::Point hero, uint32_t count, uint32_t range,
                                          const eng::Rect& walkArea) {
  if (count == 0) return {};
  count = std::min(count, kMostStrikes);
  const auto reach = static_cast<float>(range);
  std::vector<eng::Point> points{hero};
  for (uint32_t i = 1; i < count; ++i) {
    // Of 4 strikes, one is on the hero, one to his left and two to his right; an odd count splits
    // evenly.
    const bool toLeft = i <= (count - 1) / 2;
    const float x = toLeft ? hero.x - randomStep(reach, hero.x)
                           : hero.x + randomStep(reach, walkArea.right() - hero.x);
    const float y = kStrikeLaneMargin + randomBelow(walkArea.height - 2 * kStrikeLaneMargin);
    points.push_back({x, walkArea.y + y});
  }
  return points;
}

namespace CInstanceSkillUtils {

float GetSkillAtkDis(float front, float facing, float length, const eng::Rect& stage) {
  return std::min(length, facing > 0 ? stage.right() - front : front - stage.x);
}

// Each axis is limited by itself, so the direction can change: a way of (300, 40) with a reach of
// 100 by 100 becomes (100, 40).
eng::Point GetSkillAtPos(eng::Point fighter, eng::Point point, eng::Size reach) {
  const eng::Point way = fighter - point;
  return {std::clamp(way.x, -reach.width, reach.width),
          std::clamp(way.y, -reach.height, reach.height)};
}

}  // namespace CInstanceSkillUtils
