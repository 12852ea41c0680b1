#pragma once
// One bullet or beam on the map. It carries its shooter's values as they were at the shot, flies as
// its row's trail says, and remembers whom it has hit. Bullets fires it and deals its damage.
//
// The ground is seen from the side and from above at once, so a bullet has a lane besides its
// position: the y of the feet of those at whose height it flies.

#include <unordered_map>
#include <vector>

#include "Classes/CfgDescCpp/BulletCfg.pb.h"
#include "Classes/basic/tool/Watched.h"
#include "Classes/game/fight/rules/CHurtDamageObj.h"
#include "Classes/game/fight/rules/Damage.h"
#include "Classes/game/fight/rules/HitPart.h"
#include "Classes/game/fight/rules/Trail.h"

class CQStageEntity;

class CBullet : public eng::Node {
public:
  using Row = com::cfg::vo::BulletCfg;

  // --- The shot
  CBullet(const Row& row, CQStageEntity& owner, BulletParty party);
  // Off the line of fire: by so much at the muzzle, and by an angle up or down.
  void scatter(float rise, float degrees);
  void setTarget(CQStageEntity& target) { m_target = &target; }
  void Fly();
  // Few bullets hurt at key frames, and only those pay for a listener.
  bool hasKeyFrames() const;
  void onHitKey(eng::Handler<CBullet&> handler);

  // --- The flight
  void updatePostion(float seconds, const eng::Rect& shownArea);
  bool getShouldClear() const { return m_shouldClear; }
  const Row& getCfg() const { return m_row; }
  TRAJECTORY_TYPE getTrail() const { return static_cast<TRAJECTORY_TYPE>(m_row.bullettype()); }
  const CQStageEntity* getOwner() const { return m_owner.get(); }
  float facing() const { return scaleX() < 0 ? -1 : 1; }
  float getZalias() const { return m_lane; }

  // --- What it touches
  uint32_t targetParty() const;
  bool reachesLane(float feetY) const { return std::abs(m_lane - feetY) <= m_laneReach; }
  // Its boxes reach back over the way that it has flown since markTested, so that it misses
  // nobody between two slow frames.
  template <class Visit>
  void forEachBox(Visit visit) const;
  void markTested() { m_untestedWay = 0; }

  // --- Its hits
  // Whether it goes through its victims one by one, and is used up by them.
  bool pierces() const { return !isBeam(getTrail()) && getTrail() != TRAJECTORY_CLOUD; }
  bool canTargetBeAdded(uint64_t fighter) const;
  void AddTargetToPenatrate(uint64_t fighter);
  void countPenatration();
  // Which share of its damage is due to this target now; nothing while a beam's slice gathers.
  std::optional<float> shareFor(uint64_t target, float seconds);
  const CEntityFightInfoBrief& attack() const { return m_attack; }
  uint32_t getHit() const { return m_hit; }
  // Weakened by those that it has gone through.
  CHurtDamageObj hurtRecord(int64_t damage) const;

private:
  void straightLineFly(float seconds);
  void straightContinous(const eng::Rect& shownArea);
  void traceForwardTarget(float seconds);
  void spread(float seconds);
  void traceTarget(float seconds);
  void moveBy(eng::Point step);
  void enterLaneOf(const CQStageEntity& fighter);
  CQStageEntity* livingTarget() const;
  bool isOutOfRange() const { return (m_lastX - position().x) * facing() <= 0; }

  const Row& m_row;
  const Watched<CQStageEntity> m_owner;
  const BulletParty m_party;
  const int32_t m_roleType;
  const uint32_t m_hit;
  const uint32_t m_attenuation;
  const uint32_t m_maxPenatrate;
  CEntityFightInfoBrief m_attack;
  const eng::Ref<eng::Armature> m_figure;
  const eng::Bone* m_body = nullptr;

  Watched<CQStageEntity> m_target;
  eng::Point m_velocity;
  float m_speed;
  float m_lastX;
  float m_lane;
  float m_laneReach;
  float m_untestedWay = 0;
  bool m_shouldClear = false;

  uint32_t m_penatrate = 0;
  std::vector<uint64_t> m_pierced;
  std::unordered_map<uint64_t, BeamSlices> m_slices;
};

template <class Visit>
void CBullet::forEachBox(Visit visit) const {
  if (!m_body) return;
  const eng::Point scale{scaleX(), scaleY()};
  const eng::Point joint{m_body->restPosition().x * scale.x, m_body->restPosition().y * scale.y};
  HitPart{m_body, {position() + joint, scale}}.forEachBox([&](eng::Rect box) {
    box.x -= std::max(m_untestedWay, 0.0f);
    box.width += std::abs(m_untestedWay);
    visit(box);
  });
}
