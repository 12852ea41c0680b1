/*
 * A bullet takes over its shooter's fight values when it is made, then flies by the rule of its
 * trajectory until it marks itself as spent. The constructor comes first, then setTarget or
 * scatter where needed, then Fly, which gives it its figure; updatePostion moves it once per
 * frame. Its flight, its hits and Fly all report the end through m_shouldClear, and the owner of
 * the list does the removal. Shooter and target may vanish during the flight, so both are fetched
 * anew and checked for null.
 */
#include "Classes/game/fight/flight/CBullet.h"

#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/rules/Combatants.h"
#include "Classes/game/fight/rules/KeyFrames.h"
#include "Classes/game/role/CQStageEntity.h"

namespace {

// Holds besides the weapon's own penetration limit; whichever is reached first counts.
constexpr size_t kMostPierced = 5;
constexpr float kHomingPull = 10;  // times its speed, per second
constexpr float kFastestHoming = 1000;
constexpr float kShortBeamHitsPerSecond = 22.5f;

// Without a name there is no figure, and Fly then marks the bullet as spent.
eng::Ref<eng::Armature> figureOf(const CBullet::Row& row, const CQStageEntity& owner) {
  const std::string& name = owner.IsInThrash() ? row.superani() : row.oridinaryani();
  return isNamed(name) ? eng::make<eng::Armature>(name) : nullptr;
}

}  // namespace

CBullet::CBullet(const Row& row, CQStageEntity& owner, BulletParty party)
    : m_row(row),
      m_owner(&owner),
      m_party(party),
      m_roleType(static_cast<int32_t>(owner.getRoleType())),
      m_hit(owner.getObj().Hit),
      m_attenuation(owner.gun().GetBulletAttenuation()),
      m_maxPenatrate(owner.gun().GetBulletPenatrate()),
      m_attack(CInstanceUtils::BuildEntityFightInfoBrief(owner)),
      m_figure(figureOf(row, owner)),
      m_speed(static_cast<float>(row.flyspeed())),
      m_lane(owner.position().y),
      m_laneReach(static_cast<float>(row.damagezone())) {
  m_attack.effAtk = attackPerBullet(m_attack.effAtk, owner.getObj().ToatlAtkSpeed);
  setPosition(owner.GetFirePosition());
  setScaleX(owner.facing());
  // Where its range ends: fired to the left from 300 with a distance of 500, it is -200.
  m_lastX = position().x + facing() * static_cast<float>(owner.gun().GetBulletShootDistance());
  // A homing bullet starts without a velocity, so its first step heads straight for the target.
  if (getTrail() != TRAJECTORY_HOMING) m_velocity = {facing() * m_speed, 0};
  if (getTrail() == TRAJECTORY_BEAM) {
    // More bullets in a shot make a beam thicker instead of adding beams. The lane it hits widens
    // alike: a depth of 3 turns a reach of 40 into 120.
    setScaleY(static_cast<float>(owner.stats().bulletDepth));
    m_laneReach *= scaleY();
  }
}

void CBullet::scatter(float rise, float degrees) {
  setPosition(position() + eng::Point{0, rise});
  setRotation(-degrees);
  // Multiplied by the facing because the figure is mirrored for a shooter who looks left, so its
  // rotation and its flight stay in line.
  m_velocity = eng::Point::ofAngle(-degrees) * (facing() * m_speed);
}

void CBullet::Fly() {
  // What can not be seen or can not move would stay for ever.
  const bool standsStill = pierces() && m_speed == 0;
  const bool isSeen = m_figure && m_figure->hasMovement("fly") && m_figure->size().width > 0;
  m_shouldClear = standsStill || !isSeen;
  if (m_shouldClear) return;
  add(m_figure);
  setSize(m_figure->size());
  // Anchored at its left end, so that stretching lengthens the beam away from the muzzle and not
  // to both sides.
  if (getTrail() == TRAJECTORY_BEAM) m_figure->setAnchor({0, 0.5f});
  m_body = m_figure->bone("fly");
  // Neither bone has to exist, so m_body may stay empty.
  if (!m_body) m_body = m_figure->bone("body");
  using Loop = eng::Armature::Loop;
  // A cloud plays once because the end of its animation ends its flight, see spread.
  m_figure->play("fly", getTrail() == TRAJECTORY_CLOUD ? Loop::Once : Loop::Forever);
}

bool CBullet::hasKeyFrames() const {
  // The flag has to be asked first: a spent bullet may have no figure at all.
  return !m_shouldClear && !m_figure->movement("fly")->cues.empty();
}

void CBullet::onHitKey(eng::Handler<CBullet&> handler) {
  m_figure->onFrame({this, [this, handler](eng::Armature&, const eng::FrameEvent& event) {
                       if (hasKey(event.text, kHitKey)) handler(*this);
                     }});
}

// --- The flight

void CBullet::updatePostion(float seconds, const eng::Rect& shownArea) {
  if (m_shouldClear) return;
  switch (getTrail()) {
    case TRAJECTORY_BEAM:
    case TRAJECTORY_SHORT_BEAM:
      return straightContinous(shownArea);
    case TRAJECTORY_BENDING:
      return traceForwardTarget(seconds);
    case TRAJECTORY_CLOUD:
      return spread(seconds);
    case TRAJECTORY_HOMING:
      return traceTarget(seconds);
    default:
      return straightLineFly(seconds);
  }
}

void CBullet::straightLineFly(float seconds) {
  // The range is checked before the step, so the last step may lead beyond it and can still hit
  // before the next frame ends the flight.
  m_shouldClear = isOutOfRange();
  if (!m_shouldClear) moveBy(m_velocity * seconds);
}

void CBullet::straightContinous(const eng::Rect& shownArea) {
  const CQStageEntity* owner = m_owner.get();
  // The beam lives only as long as its owner does, keeps shooting and has the same bullet loaded.
  // The null check must come first.
  m_shouldClear = !owner || owner->checkIsDied() || !owner->isShooting() ||
                  owner->gun().GetBulletID() != m_row.bulletid();
  if (m_shouldClear) return;
  setPosition(owner->GetFirePosition());
  enterLaneOf(*owner);
  if (getTrail() == TRAJECTORY_SHORT_BEAM) return setScaleX(owner->facing());
  const float edge = owner->facing() > 0 ? shownArea.right() : shownArea.x;
  // Reaches to the edge of the shown area: looking left from 300 with the edge at 0 gives 300, and
  // a figure 60 wide is scaled by -5. The minimum of 1 keeps it from flipping over when the owner
  // is beyond the edge.
  const float length = std::max((edge - position().x) * owner->facing(), 1.0f);
  setScaleX(owner->facing() * length / size().width);
}

void CBullet::traceForwardTarget(float seconds) {
  const CQStageEntity* target = livingTarget();
  m_shouldClear = !target || isOutOfRange();
  if (m_shouldClear) return;
  const eng::Point way = target->position() - position();
  // With the target 200 ahead and 50 higher, a step of 20 makes a share of 0.2 and a rise of 10.
  // At a distance of 0 the share is 0, which avoids a division by zero.
  const float ahead = m_speed * seconds;
  // Twice as steep as the straight line, so that it arrives level; never beyond the target's
  // height.
  const float share = way.x == 0 ? 0 : std::min(2 * ahead / std::abs(way.x), 1.0f);
  moveBy({facing() * ahead, way.y * share});
  enterLaneOf(*target);
}

void CBullet::spread(float seconds) {
  const CQStageEntity* owner = m_owner.get();
  const float speed = m_speed - (owner ? owner->getVelocity().y : 0);
  // Goes past moveBy, so the untested way does not grow; a cloud is not tested in the rounds.
  setPosition(position() + eng::Point{facing() * speed * seconds, 0});
  m_shouldClear = isOutOfRange() || m_figure->isComplete();
}

void CBullet::traceTarget(float seconds) {
  const CQStageEntity* target = livingTarget();
  // It hits nobody twice, so it would circle for ever around a target that it has gone through.
  m_shouldClear = !target || !canTargetBeAdded(target->id());
  if (m_shouldClear) return;
  const eng::Point toTarget = (target->position() - position()).unit();
  // Adds a pull to the old velocity, so the bullet turns in a curve. In 0.02 seconds the pull is
  // 0.2 of the speed, about 11 degrees for a target at a right angle.
  const eng::Point heading = (m_velocity + toTarget * (m_speed * kHomingPull * seconds)).unit();
  // Raised only after the heading is found, as the old velocity still has the old speed. At 310
  // and 0.02 seconds it grows to 316, cut to a whole number.
  m_speed = std::min(std::trunc(m_speed * (1 + seconds)), kFastestHoming);
  m_velocity = heading * m_speed;
  setRotation((toTarget * facing()).angle());
  moveBy(m_velocity * seconds);
  enterLaneOf(*target);
}

void CBullet::moveBy(eng::Point step) {
  setPosition(position() + step);
  // Frames between two rounds of hits add up here, so the way covers more than the last step.
  m_untestedWay += step.x;
}

void CBullet::enterLaneOf(const CQStageEntity& fighter) {
  m_lane = fighter.position().y;
  if (z() != fighter.z()) setZ(fighter.z());
}

// A dead target counts as none, which ends the flight of the bullets that follow one.
CQStageEntity* CBullet::livingTarget() const {
  CQStageEntity* target = m_target.get();
  return target && !target->checkIsDied() ? target : nullptr;
}

// --- Its hits

uint32_t CBullet::targetParty() const {
  return m_party == BULLET_OF_ENEMY ? ROLE_PARTY_PLAYER : ROLE_PARTY_ENEMY;
}

// Refuses a fighter already pierced, and everybody once either limit is reached.
bool CBullet::canTargetBeAdded(uint64_t fighter) const {
  return m_penatrate < m_maxPenatrate && m_pierced.size() < kMostPierced &&
         std::ranges::count(m_pierced, fighter) == 0;
}

void CBullet::AddTargetToPenatrate(uint64_t fighter) {
  m_pierced.push_back(fighter);
  countPenatration();
}

void CBullet::countPenatration() {
  // With a limit of 3, the third target is still hit and then ends the flight.
  if (++m_penatrate >= m_maxPenatrate) m_shouldClear = true;
}

std::optional<float> CBullet::shareFor(uint64_t target, float seconds) {
  // A round of 0.04 seconds gives 0.9 of a hit, so the damage per second does not depend on the
  // frame rate.
  if (getTrail() == TRAJECTORY_SHORT_BEAM) return seconds * kShortBeamHitsPerSecond;
  if (getTrail() != TRAJECTORY_BEAM) return 1.0f;
  // Each target has a slice of its own, made at the first touch, so several fighters in one beam
  // do not share their timing.
  return m_slices[target].touch(seconds);
}

CHurtDamageObj CBullet::hurtRecord(int64_t damage) const {
  // m_penatrate does not yet count the present target, so the first one is reckoned with 0.
  const float left = pierces() ? penetrationFactor(m_penatrate, m_maxPenatrate, m_attenuation) : 1;
  return {.damage = static_cast<float>(damage) * left,
          .atkLevel = m_attack.level,
          .atkRoleType = m_roleType,
          .hitBack = {facing() * static_cast<float>(m_row.hitbackdist()), 0},
          .hurtRes = m_row.beatanis(),
          .hitEffRes = m_row.papapa(),
          .atkParty = m_party,
          .bulletPos = position()};
}
