/*
 * Carries a bullet from the fire event to its removal. FireABulletEvent chooses by trajectory how
 * many bullets to load and how to aim them, and launch puts them on the map and into m_bullets.
 * Each frame updateBullets moves them all, but tests for hits only in rounds, at which fighters
 * come before props. Key frames in a bullet's animation cause hits of their own between the
 * rounds. A bullet marks itself as spent, and updateBullets then takes it away; a hit may also end
 * the fight and clear the list in the middle of a round.
 */
#include "Classes/game/fight/flight/Bullets.h"

#include <utility>

#include "Classes/CfgDescCpp/WeaponCfg.pb.h"
#include "Classes/CfgMaster/BulletCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/flight/CBullet.h"
#include "Classes/game/fight/flight/EffectBudget.h"
#include "Classes/game/fight/flight/TargetLine.h"
#include "Classes/game/fight/ground/CSceneItem.h"
#include "Classes/game/fight/ground/Props.h"
#include "Classes/game/fight/rules/Combatants.h"
#include "Classes/game/fight/rules/Targets.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/app/Random.h"

using namespace CInstanceUtils;

namespace {

// At 60 frames per second two frames make 0.033 seconds, so every second frame has a round of
// hits.
constexpr double kSecondsBetweenHits = 0.03;
constexpr float kBarrelDistance = 20;
constexpr float kDegreesPerBurstStep = 2.5f;
constexpr uint32_t kMostBulletsInShot = 32;  // whatever buffs have been piled up

uint32_t bulletsInShot(const CQStageEntity& shooter) {
  return std::min(shooter.stats().bulletDepth, kMostBulletsInShot);
}

// One of so many directions, evenly around the line of fire.
float randomBurstAngle(uint32_t burstCount) {
  // At least 1, so that a count of 0 means straight ahead. Five directions give -5, -2.5, 0, 2.5
  // and 5 degrees; an even number has none straight ahead.
  const int directions = std::max(static_cast<int>(burstCount), 1);
  const auto step = static_cast<float>(eng::random().below(directions));
  return (step - static_cast<float>(directions - 1) / 2) * kDegreesPerBurstStep;
}

int64_t shareOf(int64_t damage, float share) {
  return std::llround(static_cast<double>(damage) * share);
}

}  // namespace

Bullets::Bullets(Battlefield& field, EffectBudget& budget, Props& props)
    : m_field(field), m_budget(budget), m_props(props) {}
Bullets::~Bullets() = default;

// --- Firing

void Bullets::FireABulletEvent(CQStageEntity& shooter) {
  if (m_field.isFightOver()) return;
  if (shooter.gun().isEmpty()) {
    // The shooter may still be holding the trigger, which would keep the beam alive with an empty
    // gun.
    if (CBullet* beam = beamOf(shooter)) remove(*beam);
    return m_field.handleBulletOut();
  }
  const auto* row = the<CBulletCfgMaster>().GetBulletCfgByID(shooter.gun().GetBulletID());
  if (!row) return;
  const auto trail = static_cast<TRAJECTORY_TYPE>(row->bullettype());
  // A beam lasts as long as its owner keeps shooting, so further fire events must not put a second
  // one on top, nor play the sound again.
  if (isBeam(trail) && beamOf(shooter)) return;

  if (seeksTarget(trail)) {
    fireSeekers(*row, shooter);
  } else if (isBeam(trail) || trail == TRAJECTORY_CLOUD) {
    launch(*load(*row, shooter));
  } else {
    fireScattered(*row, shooter);
  }
  const auto* weapon = shooter.gun().row();
  if (weapon && weapon->firesoundtype() == FIRE_SOUND_PER_BULLET)
    playNamedSound(weapon->firesound());
}

// The bullet's id has to match as well: after a change of weapon the old beam does not stop the
// new one from being fired.
CBullet* Bullets::beamOf(const CQStageEntity& shooter) const {
  return m_bullets.find([&](const CBullet& bullet) {
    return isBeam(bullet.getTrail()) && bullet.getOwner() == &shooter &&
           bullet.getCfg().bulletid() == shooter.gun().GetBulletID();
  });
}

void Bullets::fireSeekers(const CBullet::Row& row, CQStageEntity& shooter) {
  const uint32_t count = bulletsInShot(shooter);
  const auto targets = GetSomeTargets(shooter.GetFirePosition(), otherParty(shooter.getRoleParty()),
                                      m_field.fighters(), count,
                                      static_cast<float>(shooter.gun().GetBulletShootDistance()));
  if (targets.empty()) return;
  // Bullets left over go to the first target: five bullets for three targets fly to 0, 1, 2, 0 and
  // 0.
  for (size_t i = 0; i < count; ++i) {
    const auto bullet = load(row, shooter);
    bullet->setTarget(*targets[i < targets.size() ? i : 0]);
    launch(*bullet);
  }
}

void Bullets::fireScattered(const CBullet::Row& row, CQStageEntity& shooter) {
  const int count = static_cast<int>(bulletsInShot(shooter));
  // Whole-number division keeps one bullet on the barrel's line: three start at -20, 0 and 20,
  // four at -20, 0, 20 and 40. Each draws its own burst angle.
  const int middle = (count - 1) / 2;
  for (int i = 0; i < count; ++i) {
    const auto bullet = load(row, shooter);
    bullet->scatter(kBarrelDistance * static_cast<float>(i - middle),
                    randomBurstAngle(row.burstcnt()));
    launch(*bullet);
  }
}

eng::Ref<CBullet> Bullets::load(const CBullet::Row& row, CQStageEntity& shooter) {
  // The hero is compared by address first, since his companions share his party.
  const BulletParty party = &shooter == &m_field.hero()                   ? BULLET_OF_MAIN_HERO
                            : shooter.getRoleParty() == ROLE_PARTY_PLAYER ? BULLET_OF_FRIEND
                                                                          : BULLET_OF_ENEMY;
  return eng::make<CBullet>(row, shooter, party);
}

void Bullets::launch(CBullet& bullet) {
  // Has to come first: it decides whether the bullet has a figure to play, and hasKeyFrames relies
  // on that. A bullet that it marks as spent is still listed here and goes at the next update,
  // without a hit.
  bullet.Fly();
  if (bullet.hasKeyFrames()) {
    bullet.onHitKey([this](CBullet& flying) { HandleBulletKeyFrameEvent(flying); });
  }
  m_bullets.add(&bullet);
  const float behind = bullet.getZalias() + static_cast<float>(bullet.getCfg().damagezone());
  m_field.foreground().add(&bullet, GetZOrderByType(Z_FIGURES, behind));
}

// --- The frame

void Bullets::updateBullets(float seconds) {
  m_sinceHits += seconds;
  // The time is reset even when no bullet flies. Otherwise the first beam after a quiet spell
  // would be charged for all of it.
  const bool hitsAreDue = m_sinceHits > kSecondsBetweenHits;
  // Beams are paid for all the time since the last round of hits, whatever the frame rate.
  const float round = hitsAreDue ? std::exchange(m_sinceHits, 0.0f) : 0;
  if (m_bullets.empty()) return;

  const eng::Rect shownArea = m_field.shownArea();
  std::optional<TargetLine> targets;
  // One line-up of targets serves all bullets of the round, and frames without a round do not pay
  // for it.
  if (hitsAreDue) targets.emplace(m_field);
  for (CBullet& bullet : m_bullets) {
    bullet.updatePostion(seconds, shownArea);
    // A cloud takes no part in the rounds; it hits only at the key frames of its animation.
    if (targets && !bullet.getShouldClear() && bullet.getTrail() != TRAJECTORY_CLOUD) {
      hitFighters(bullet, *targets, round);
      hitProps(bullet, round);
      bullet.markTested();
    }
    // Bullets leave the list while the loop runs over it, here and in clearAllBullet, so the list
    // has to be of a kind that allows this.
    if (bullet.getShouldClear()) remove(bullet);
  }
}

void Bullets::remove(CBullet& bullet) {
  bullet.removeFromParent();
  m_bullets.remove(bullet);
}

void Bullets::clearAllBullet() {
  for (CBullet& bullet : m_bullets) remove(bullet);
}

// --- Hits

void Bullets::HandleBulletKeyFrameEvent(CBullet& bullet) {
  // Builds its own line of targets, since a key frame may come between two rounds. No time is
  // charged, so shareFor gives a plain bullet its full damage.
  hitFighters(bullet, TargetLine(m_field), 0);
  hitProps(bullet, 0);
}

// The callback returns true to go on to the next fighter and false to stop.
void Bullets::hitFighters(CBullet& bullet, const TargetLine& targets, float seconds) {
  targets.forEachTouched(bullet, [&](CQStageEntity& target) {
    // An earlier kill may have taken other fighters off the map.
    if (!target.parent() || target.checkIsDied()) return true;
    if (bullet.pierces() && !bullet.canTargetBeAdded(target.id())) return true;
    HandleBulletHitTargetEffect(bullet, target, seconds);
    // Only after the hit, because hurtRecord weakens the damage by the number of targets pierced
    // before this one.
    if (bullet.pierces()) bullet.AddTargetToPenatrate(target.id());
    // A kill may have ended the fight, and taken the bullet off, too.
    return bullet.parent() && !bullet.getShouldClear();
  });
}

void Bullets::hitProps(CBullet& bullet, float seconds) {
  for (CSceneItem& item : m_props.getSceneItems()) {
    // The hits on fighters just before, or on the last prop, may have taken the bullet off the
    // map.
    if (!bullet.parent()) return;
    if (!bullet.reachesLane(item.position().y)) continue;
    bool touches = false;
    bullet.forEachBox([&](const eng::Rect& box) { touches = touches || item.touches(box); });
    if (!touches) continue;
    HandleBulletHitItemEffect(bullet, item, seconds);
    // A prop uses up one penetration like a fighter, but is not entered among the pierced ones.
    if (bullet.pierces()) bullet.countPenatration();
    if (bullet.getShouldClear()) return;
  }
}

void Bullets::HandleBulletHitTargetEffect(CBullet& bullet, CQStageEntity& target, float seconds) {
  // No share means that no hit is due on this target now. Otherwise it scales the damage, for
  // beams by time.
  const std::optional<float> share = bullet.shareFor(target.id(), seconds);
  if (!share) return;
  const CEntityFightInfoBrief& attack = bullet.attack();
  auto damage = CalBulletDamage(attack, defenceOf(target, attack), bullet.getCfg().evtcnt());
  if (!damage) return;
  if (!IsCanHit(bullet.getHit(), attack.level, target.getLevel())) {
    target.ShowMiss();
    damage = 0;
  }
  CHurtDamageObj hit = bullet.hurtRecord(shareOf(*damage, *share));
  // Added after the share and the loss by piercing, so this bonus is not reduced by either.
  hit.damage += static_cast<float>(target.stats().bulletDamageAdj);
  hit.aniEffNum = m_budget.getCurAniTotalNum();
  target.HurtWithDamage(hit);

  // The dead get no buffs.
  if (target.checkIsDied()) return;
  for (const auto& extra : bullet.getCfg().additionaleffs()) {
    // The draw runs from 0 to one below SYSTEM_RATIO_BASE: a prob of 0 never succeeds, one equal
    // to the base always does.
    if (static_cast<uint32_t>(eng::random().below(SYSTEM_RATIO_BASE)) >= extra.prob()) continue;
    if (extra.efftype() != SKILL_EFFECT_BUFF) continue;
    target.AddBuff(extra.effval(), bullet.id(), m_budget.takeBuffFigure());
  }
}

// Props are hit without a roll for a miss and without the loss by piercing. A share that rounds to
// 0, such as 0.4 of a point, does nothing.
void Bullets::HandleBulletHitItemEffect(CBullet& bullet, CSceneItem& item, float seconds) {
  const std::optional<float> share = bullet.shareFor(item.id(), seconds);
  if (!share) return;
  const CEntityFightInfoBrief& attack = bullet.attack();
  const auto damage = CalBulletDamage(attack, propDefenceAgainst(attack), bullet.getCfg().evtcnt());
  const int64_t due = shareOf(damage.value_or(0), *share);
  if (due > 0) item.hurtWithDemage(due);
}
