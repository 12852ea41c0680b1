#pragma once
// The way from a cleared section to the next. The hero is taken out of the player's hands and walks
// off to the right; tiles cover the screen while the mode moves on; then he stands at the start of
// the new view bounds, and is the player's again.
//
//   m_walk.walkToNextStage({this, [this] { m_walk.nextStage(moveOn, beginSection); }});
//   m_walk.checkArrivedEdge();  // every frame

#include "engine/base/Handler.h"
#include "engine/nodes/Node.h"

class CBaseFightScene;
class CNextStageTipLayer;

class SectionWalk : public eng::Object {
public:
  explicit SectionWalk(CBaseFightScene& scene);
  ~SectionWalk() override;

  // Clears the ground and the air. Calls back when he has reached the edge, or taken too long.
  void walkToNextStage(eng::Handler<> onArrived);
  void checkArrivedEdge();
  // Calls the first behind the tiles, to set the next view bounds, and the second when they are
  // gone.
  void nextStage(eng::Handler<> onCovered, eng::Handler<> onShown);
  // For a walk that no next section follows.
  void removeStageTip();

  // From the first step until the tiles are gone.
  bool isWalking() const { return m_isWalking; }

private:
  eng::Point exit() const;
  void setNextStagePos();

  CBaseFightScene& m_scene;
  eng::Ref<CNextStageTipLayer> m_tip;
  eng::Handler<> m_onArrived;
  float m_startTime = 0;
  bool m_isWalking = false;
};
