/*
 * Decides whom a skill reaches and applies its row's effects to them. Effects on the map come in
 * through SkillAtkEffect() for their key frames and SkillCollides() for contact; the caster's own
 * body comes in through CloseSkillAtkEffect() and DashSkillAtk(). Hits pass through a
 * SkillMakeEffect(), which first asks the hit counter, and then apply(), which deals damage or
 * adds buffs. A contact may instead only start a last movement, whose key frames do the hurting.
 * Since a hit can kill and even end the fight, loops that go on after one check their footing
 * again.
 */
#include "Classes/game/fight/flight/SkillHits.h"

#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/flight/CSkillEffLayer.h"
#include "Classes/game/fight/flight/EffectBudget.h"
#include "Classes/game/fight/ground/FloorBuffs.h"
#include "Classes/game/fight/rules/Combatants.h"
#include "Classes/game/fight/rules/Targets.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/base/Log.h"

using namespace CInstanceUtils;

namespace {

using FlyState = CSkillEffLayer::FlyState;

// The search for the nearest enemy starts from this distance, so those at 2000 or more are left
// out.
constexpr float kFarthestBlow = 2000;

bool canBeHit(const CQStageEntity& fighter) {
  return !fighter.checkIsDied() && !fighter.IsImmune();
}

bool isEnemyAtHand(const CQStageEntity& caster, const CQStageEntity& other,
                   const CQSkillCell& cell) {
  return other.getRoleParty() != caster.getRoleParty() && canBeHit(other) &&
         DoTwoEntityCollide(caster, other, static_cast<float>(cell.Cfg.damagezone()));
}

// Whether a box of the effect's figure, as it is posed now, touches the fighter.
bool IsEntityInStraightSkillRange(const CSkillEffLayer& effect, const CQStageEntity& fighter) {
  // A follower passes through everybody but its own target.
  if (effect.IsFollowType() && effect.getTarget() != &fighter) return false;
  const HitPart body = hurtPartOf(fighter);
  if (!body.bone && fighter.getArmature()) {
    eng::logOnce(
        "[CInstanceUtils::IsEntityInStraightSkillRange]::the defender has no hurt bone!!!!!!!!, "
        "the armature is %s",
        fighter.getArmature()->armatureName().c_str());
  }
  const eng::Point scale = effect.boxScale();
  bool touches = false;
  for (const eng::Bone& bone : effect.figure().bones()) {
    // The bone's place in its present pose, scaled like the picture: a tx of 40 at a scale of -0.5
    // lies 20 to the left of the effect.
    const eng::Point joint{bone.transform().tx * scale.x, bone.transform().ty * scale.y};
    HitPart{&bone, {effect.position() + joint, scale}}.forEachBox(
        [&](const eng::Rect& box) { touches = touches || body.touches(box); });
  }
  return touches;
}

bool isInLane(const CSkillEffLayer& effect, const CQStageEntity& fighter) {
  // In a lane of 100 with a damagezone of 30, positions from 70 to 130 count, both ends included.
  return std::abs(fighter.position().y - effect.getZalias()) <=
         static_cast<float>(effect.cast().skill->damagezone());
}

// Whether the fighter stands in the row's area around the effect.
bool IsEntityInVerticalSkillRange(const CSkillEffLayer& effect, const CQStageEntity& fighter) {
  const SkillCast::Row& skill = *effect.cast().skill;
  const eng::Point offset = fighter.position() - effect.position();
  // The circle uses effectx alone, as its radius; the cross and the T also need the thickness.
  const eng::Size area{static_cast<float>(skill.effectx()), static_cast<float>(skill.effecty())};
  const auto thickness = static_cast<float>(skill.damagezone());
  switch (skill.damageareatype()) {
    case SKILL_AREA_CIRCLE:
      return IsEntityInCircle(offset, area.width);
    case SKILL_AREA_RECTANGLE:
      return IsEntityInRect(offset, area);
    case SKILL_AREA_CROSS:
      return IsEntityInCross(offset, area, thickness);
    case SKILL_AREA_T_SHAPE:
      return IsEntityInT(offset, area, thickness, effect.cast().facing);
    default:
      return false;
  }
}

// Whether a key frame of the effect, as it is now, hurts the fighter.
bool IsEntityInSkillEffRange(const CSkillEffLayer& effect, const CQStageEntity& fighter) {
  const FlyState state = effect.getFlyState();
  // Kept as a function so that the boxes are tested only in the cases that need them.
  const auto touches = [&] { return IsEntityInStraightSkillRange(effect, fighter); };
  switch (effect.cast().trigger()) {
    case SKILL_TRIGGER_AREA:
    case SKILL_TRIGGER_MID_SCREEN:
      return IsEntityInVerticalSkillRange(effect, fighter);
    case SKILL_TRIGGER_BLAST:
      // On its way a blast needs contact with its boxes; after PlayHitAnimation() its whole area
      // counts.
      return state == FlyState::HITTING ? IsEntityInVerticalSkillRange(effect, fighter) : touches();
    case SKILL_TRIGGER_AHEAD:
    case SKILL_TRIGGER_ON_TARGETS:
      return touches();
    case SKILL_TRIGGER_MUZZLE:
    case SKILL_TRIGGER_BEAM:
    case SKILL_TRIGGER_GROUND_STRIKES:
    case SKILL_TRIGGER_GROUND_STRIKES_TOO:
      // Boxes show only the side view, so somebody far in front or behind could overlap them; the
      // lane rules him out.
      return isInLane(effect, fighter) && touches();
    case SKILL_TRIGGER_THROWN_TRAP:
      // Key frames of its flight and its waiting hurt nobody, only those of its burst.
      return state == FlyState::HITTING && touches();
    case SKILL_TRIGGER_AIMED:
      return state == FlyState::LANDED && touches();
    default:
      return effect.IsCollideType() && touches();
  }
}

}  // namespace

// --- By an effect on the map

void SkillHits::SkillAtkEffect(CSkillEffLayer& effect) {
  // With so short a cast distance, the key frames of the effect itself hurt nobody.
  if (effect.cast().skill->castdist() <= 1) return;
  // Both parties are tried, because apply() sorts out by each effect's target type whom it is
  // meant for.
  for (CQStageEntity& fighter : m_field.fighters()) {
    if (!effect.parent()) return;  // a kill has ended the fight
    if (canBeHit(fighter) && IsEntityInSkillEffRange(effect, fighter)) {
      SkillMakeEffect(effect, fighter);
    }
  }
}

void SkillHits::SkillCollides(CSkillEffLayer& effect) {
  // Takes the first enemy touched in the list's order, and holds him by reference while he is hit.
  const eng::Ref<CQStageEntity> touched = m_field.fighters().find([&](const auto& fighter) {
    return fighter.getRoleParty() != effect.cast().party && canBeHit(fighter) &&
           IsEntityInStraightSkillRange(effect, fighter);
  });
  if (!touched) return;
  switch (effect.cast().trigger()) {
    case SKILL_TRIGGER_BLAST:
      // No damage yet: it comes from the key frames of the "hit" movement, to everybody in the
      // area.
      return effect.PlayHitAnimation();
    case SKILL_TRIGGER_THROWN_TRAP:
      // HITTING opens the trap's key frames to IsEntityInSkillEffRange().
      return effect.Boom(FlyState::HITTING);
    case SKILL_TRIGGER_THROWN:
      SkillMakeEffect(effect, *touched);
      // The one touched has been hit already, and in DONE the burst hurts nobody more.
      return effect.Boom(FlyState::DONE);
    default:
      SkillMakeEffect(effect, *touched);
      return effect.spend();
  }
}

void SkillHits::SkillMakeEffect(CSkillEffLayer& effect, CQStageEntity& target) {
  const SkillCast& cast = effect.cast();
  // The counts belong to this one effect, so several effects of one cast count their hits on the
  // same target separately.
  if (!effect.hits().take(target.id(), cast.skill->damagecnt())) return;
  // Holds the target through apply(), since his position is still read afterwards.
  const eng::Ref<CQStageEntity> kept = &target;
  // Only somebody for whom an effect was meant shows that he was hit; the floor buff and the sound
  // below do not depend on it.
  if (apply(cast, effect, target)) target.ShowBeatenAnimation(cast.skill->hurtanimation());
  if (cast.skill->floorbuffid() != 0) {
    m_floorBuffs.addFloorBuff(cast.skill->floorbuffid(), cast.party, target.position());
  }
  playNamedSound(cast.skill->hitsound());
}

// --- By the caster's own body

void SkillHits::CloseSkillAtkEffect(CQStageEntity& caster) {
  const CQSkillCell* cell = caster.GetCurSkillCell();
  if (!cell) return;
  CQStageEntity* nearest = nullptr;
  float nearestDistance = kFarthestBlow;
  for (CQStageEntity& other : m_field.fighters()) {
    const float distance = std::abs(other.position().x - caster.position().x);
    // At equal distances the first in the list stays chosen. The cheap comparison comes before the
    // test of the bodies.
    if (distance >= nearestDistance || !isEnemyAtHand(caster, other, *cell)) continue;
    nearest = &other;
    nearestDistance = distance;
  }
  if (nearest) SkillMakeEffect(caster, *nearest);
}

void SkillHits::DashSkillAtk(CQStageEntity& caster) {
  for (CQStageEntity& other : m_field.fighters()) {
    // Asked again for each fighter, because the hit before may have ended the dash or changed the
    // skill.
    const CQSkillCell* cell = caster.GetCurSkillCell();
    if (!cell || cell->Cfg.triggertype() != SKILL_TRIGGER_DASH) return;
    const float distance = std::abs(other.position().x - caster.position().x);
    // Their sides must meet: with 40 and 30 from centre to side, they may stand up to 70 apart.
    if (distance > caster.getCenterToSides() + other.getCenterToSides()) continue;
    if (isEnemyAtHand(caster, other, *cell)) SkillMakeEffect(caster, other);
  }
}

void SkillHits::SkillMakeEffect(CQStageEntity& caster, CQStageEntity& target) {
  const auto cast = SkillCast::of(caster);
  // The caster's counts live in his skill cell, so they carry over from call to call. The cell is
  // there, as of() gives nothing without one.
  if (!cast || !caster.GetCurSkillCell()->hits.take(target.id(), cast->skill->damagecnt())) return;
  // Either of them may leave the fight during apply(), and the target is used after it.
  const eng::Ref<CQStageEntity> kept[] = {&caster, &target};
  apply(*cast, caster, target);
  target.ShowBeatenAnimation(cast->skill->hurtanimation());
}

// --- The row's effects

bool SkillHits::apply(const SkillCast& cast, const eng::Node& source, CQStageEntity& target) {
  const bool isCaster = cast.owner.get() == &target;
  bool isMeant = false;
  for (const auto& effect : cast.skill->effects()) {
    if (!IsTargetType(effect.targettype(), cast.party, target.getRoleParty(), isCaster)) continue;
    // Set before the check for death, so that a blow that kills still counts as meant for him.
    isMeant = true;
    // An effect earlier in the row may have killed him; the rest is then dropped.
    if (target.checkIsDied()) break;
    const uint32_t value = effect.effectval();
    if (effect.effecttype() == SKILL_EFFECT_FIXED_DAMAGE) {
      hurt(cast, source, target, value);
    } else if (effect.effecttype() == SKILL_EFFECT_RATIO_DAMAGE) {
      // The attack is that of the moment of the cast, the defence that of now.
      const int64_t basic = GetBasicDamage(cast.brief, defenceOf(target, cast.brief));
      // A value equal to SYSTEM_RATIO_BASE deals exactly the basic damage, half of it deals half.
      // Reckoning in double keeps the fraction.
      hurt(cast, source, target, static_cast<double>(basic) * value / double{SYSTEM_RATIO_BASE});
    } else if (effect.effecttype() == SKILL_EFFECT_BUFF) {
      // Here the value is the buff's id. The budget is asked only in this branch, so damage uses
      // up no figures.
      target.AddBuff(value, source.id(), m_budget.takeBuffFigure());
    }
  }
  return isMeant;
}

void SkillHits::hurt(const SkillCast& cast, const eng::Node& source, CQStageEntity& target,
                     double damage) {
  // The push follows the direction of the cast, not the side on which the target stands: facing
  // left, a hitbackdist of 30 gives -30.
  target.HurtWithDamage(
      CHurtDamageObj{.damage = static_cast<float>(damage),
                     .atkLevel = cast.brief.level,
                     .atkRoleType = static_cast<int32_t>(cast.roleType),
                     .hitBack = {cast.facing * static_cast<float>(cast.skill->hitbackdist()), 0},
                     .aniEffNum = m_budget.getCurAniTotalNum(),
                     .skillCfg = cast.skill,
                     .skillPos = source.position()});
}
