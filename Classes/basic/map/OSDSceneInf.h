#pragma once
// What a scene hears of the others who are in it. CityProxy calls the scene that has registered
// there. Players are known by their uin; one who is not shown is ignored.

#include <algorithm>
#include <cstdint>

#include "Classes/ProtoDescCpp/CSSenceOSD.pb.h"
#include "engine/base/Types.h"

// Near enough for whole numbers, whatever another player's client has sent.
inline eng::Point pointOf(const vmsg::CSScenePoint& point) {
  constexpr float kFarthest = 100'000;
  return {std::clamp(static_cast<float>(point.xpos()), -kFarthest, kFarthest),
          std::clamp(static_cast<float>(point.ypos()), -kFarthest, kFarthest)};
}

class OSDSceneInf {
public:
  // A player has come, or was there before us. The scene shows him when it is ready for him, by
  // addRole().
  virtual void addRoleQueue(const vmsg::CSPlayerPosInScene& player) = 0;
  virtual void addRole(const vmsg::CSPlayerCommInScene& player, eng::Point position,
                       eng::Point direction) = 0;
  virtual void removeRole(uint32_t uin) = 0;

  // He has stopped there.
  virtual void setRolePos(uint32_t uin, eng::Point position, eng::Point direction) = 0;
  // He has set out from there.
  virtual void moveRoleByDirection(uint32_t uin, eng::Point position, eng::Point direction) = 0;
  virtual void moveRoleToDestination(uint32_t uin, eng::Point position) = 0;

  // --- Where players fight together
  virtual void setPlayerStartAtkStat(uint32_t /*uin*/, const vmsg::CSPlayerStartAtk&) {}
  virtual void setPlayerStopAtkStat(uint32_t /*uin*/, const vmsg::CSPlayerStopAtk&) {}
  virtual void setPlayerSkillInScene(uint32_t /*uin*/, const vmsg::CSPlayerSkillInScene&) {}
  virtual void addMonster(const vmsg::CSOSDMonstersInfo&) {}

protected:
  ~OSDSceneInf() = default;
};
