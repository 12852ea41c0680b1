#pragma once
// The bullets of a fight, everybody's: fires them, lets them fly, finds whom and what they hit, and
// takes them away when they are spent. The scene passes its fighters' fire events on, and calls
// updateBullets once per frame.

#include "Classes/game/fight/Battlefield.h"

namespace com::cfg::vo {
class BulletCfg;
}
class CBullet;
class CSceneItem;
class EffectBudget;
class Props;
class TargetLine;

class Bullets {
public:
  Bullets(Battlefield& field, EffectBudget& budget, Props& props);
  ~Bullets();

  // One shot of the shooter's weapon.
  void FireABulletEvent(CQStageEntity& shooter);
  void updateBullets(float seconds);
  void clearAllBullet();

  const LiveList<CBullet>& getHeroBullets() const { return m_bullets; }

private:
  CBullet* beamOf(const CQStageEntity& shooter) const;
  void fireSeekers(const com::cfg::vo::BulletCfg& row, CQStageEntity& shooter);
  void fireScattered(const com::cfg::vo::BulletCfg& row, CQStageEntity& shooter);
  eng::Ref<CBullet> load(const com::cfg::vo::BulletCfg& row, CQStageEntity& shooter);
  void launch(CBullet& bullet);
  void remove(CBullet& bullet);

  void hitFighters(CBullet& bullet, const TargetLine& targets, float seconds);
  void hitProps(CBullet& bullet, float seconds);
  void HandleBulletKeyFrameEvent(CBullet& bullet);
  void HandleBulletHitTargetEffect(CBullet& bullet, CQStageEntity& target, float seconds);
  void HandleBulletHitItemEffect(CBullet& bullet, CSceneItem& item, float seconds);

  Battlefield& m_field;
  EffectBudget& m_budget;
  Props& m_props;
  LiveList<CBullet> m_bullets;
  float m_sinceHits = 0;
};
