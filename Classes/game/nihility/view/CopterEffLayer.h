#pragma once
// A helicopter crosses two pictures of sky and brings down every monster that it passes. They are
// only figures: nothing is counted. The layer removes itself when the helicopter has left the sky.

#include <string>
#include <vector>

#include "Classes/event/CQEventDispatcher.h"
#include "engine/armature/Armature.h"

class CopterEffLayer : public eng::Node, public CQEventDispatcher {
public:
  static constexpr char COPTER_FLY_OUT_EVENT[] = "copter_fly_out_event";

  struct Target {
    std::string avatar;
    eng::Point fromTopLeft;
  };
  // Whom the level map puts into the sky; nobody when it is missing.
  static std::vector<Target> analyseInfo();

  CopterEffLayer(const char* skyPicture, const char* copterFigure);
  void start() { scheduleUpdate(); }
  void update(float seconds) override;

private:
  void initMonsters();
  void setViewpointCenter();
  void checkMonsterDie();
  void checkCopterOut();

  const eng::Ref<eng::Node> m_sky = eng::make<eng::Node>();
  const eng::Ref<eng::Armature> m_copter;
  std::vector<eng::Ref<eng::Armature>> m_monsters;  // that are still flying
};
