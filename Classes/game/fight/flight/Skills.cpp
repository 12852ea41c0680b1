/*
 * Turns a fighter's cast into a blow, a dash, a volley of ground strikes, or effects on the map.
 * SkillEffCastLogic reads the cast from the caster and picks the way by its trigger; each new
 * effect goes through add, which hooks up its key frames and puts it into m_effects and onto the
 * foreground. From then on updateSkillEffPos moves it, lets it collide and takes it away, while
 * its key frames come back through handleSkillEffEvent and end in m_hits. A leap or an aimed shot
 * uses m_enemySkillPoint, so handleEnemySkillActionEvent has to run before such a cast.
 */
#include "Classes/game/fight/flight/Skills.h"

#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/flight/CSkillEffLayer.h"
#include "Classes/game/fight/rules/Combatants.h"
#include "Classes/game/fight/rules/KeyFrames.h"
#include "Classes/game/fight/rules/SkillPlaces.h"
#include "Classes/game/fight/rules/Targets.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/base/Log.h"

using namespace CInstanceSkillUtils;
using namespace CInstanceUtils;

namespace {

constexpr float kCarrierRise = 200;
constexpr float kMidScreenHeight = 200;

// Only great skills are seen in front of the dark mask.
int depthAsTheOne(const CSkillEffLayer& effect) {
  return isGreatSkill(effect.cast().skill->skillid())
             ? Z_EFFECTS
             : GetZOrderByType(Z_EFFECTS, effect.getZalias());
}

eng::Size effectSize(const SkillCast::Row& skill) {
  return {static_cast<float>(skill.effectx()), static_cast<float>(skill.effecty())};
}

}  // namespace

struct Skills::Volley {
  // Held by value, because the volley outlives the local cast of SkillEffCastLogic.
  SkillCast cast;
  std::vector<eng::Point> points;
  // Index of the first point not yet announced; the volley is over when it equals the number of
  // points.
  size_t next = 0;
  float waited = 0;
};

Skills::Skills(Battlefield& field, EffectBudget& budget, FloorBuffs& floorBuffs)
    : m_field(field), m_hits(field, budget, floorBuffs) {}
// Defined here because the unique_ptr can only destroy a Volley where that type is complete.
Skills::~Skills() = default;

// --- Casting

void Skills::handleEnemySkillActionEvent() { m_enemySkillPoint = m_field.hero().GetFootPos(); }

void Skills::SkillEffCastLogic(CQStageEntity& caster) {
  const auto cast = SkillCast::of(caster);
  if (!cast || m_field.isFightOver()) return;
  const SkillCast::Row& skill = *cast->skill;
  switch (cast->trigger()) {
    case SKILL_TRIGGER_CHASERS:
    case SKILL_TRIGGER_ON_TARGETS:
      return castOnTargets(*cast, caster);
    case SKILL_TRIGGER_BLOW:
      return m_hits.CloseSkillAtkEffect(caster);
    case SKILL_TRIGGER_SELF:
      return m_hits.SkillMakeEffect(caster, caster);
    case SKILL_TRIGGER_DASH:
      return dash(*cast, caster);
    case SKILL_TRIGGER_GROUND_STRIKES:
    case SKILL_TRIGGER_GROUND_STRIKES_TOO:
      return skillRandFlyToGroud(*cast);
    case SKILL_TRIGGER_FOLLOW_UP:
      return caster.AttackWithAction(skill.nextaction(), skill.nextactsound());
    // The leap itself hurts nobody here: its hit comes later, through handleCloseAtkKeyFrameEvent.
    case SKILL_TRIGGER_LEAP:
      return caster.JumpAtkWithAction(
          GetSkillAtPos(caster.position(), m_enemySkillPoint, effectSize(skill)),
          skill.castaction());
    default:
      return castEffect(*cast, caster);
  }
}

void Skills::handleCloseAtkKeyFrameEvent(CQStageEntity& attacker) {
  const CQSkillCell* cell = attacker.GetCurSkillCell();
  if (!cell) return;
  const uint32_t trigger = cell->Cfg.triggertype();
  if (trigger == SKILL_TRIGGER_BLOW || trigger == SKILL_TRIGGER_LEAP)
    m_hits.CloseSkillAtkEffect(attacker);
  if (trigger == SKILL_TRIGGER_SELF) m_hits.SkillMakeEffect(attacker, attacker);
}

std::vector<CQStageEntity*> Skills::targetsOf(const SkillCast& cast, eng::Point around) {
  if (cast.skill->targetcnt() == 0) return {};
  return GetSomeTargets(around, otherParty(cast.party), m_field.fighters(), cast.skill->targetcnt(),
                        static_cast<float>(cast.skill->castdist()));
}

void Skills::castOnTargets(const SkillCast& cast, CQStageEntity& caster) {
  uint32_t index = 0;
  for (CQStageEntity* target : targetsOf(cast, caster.GetCenterPos())) {
    // One less than the target's y, the same offset by which castEffect makes an effect cover its
    // caster.
    const auto effect =
        eng::make<CSkillEffLayer>(cast, caster.GetCenterPos(), target->position().y - 1);
    if (cast.trigger() == SKILL_TRIGGER_CHASERS) {
      // The fan is laid out for the row's count, not for the targets found: with a count of 5 and
      // two enemies in reach, only places 0 and 1 of 5 are taken.
      effect->launchTo(caster.GetTopPos() + fanOffset(index++, cast.skill->targetcnt()), target);
    } else {
      effect->setPosition(target->position());
      effect->playInPlace();
    }
    add(*effect);
  }
}

void Skills::castEffect(const SkillCast& cast, CQStageEntity& caster) {
  const eng::Point feet = caster.GetFootPos();
  const eng::Point gun = feet + caster.GetSkillGunPoint();
  // Signed by the facing: a castdist of 300 gives -300 for a caster who faces left with -1.
  const eng::Point reach{cast.facing * static_cast<float>(cast.skill->castdist()), 0};
  const eng::Rect shown = m_field.shownArea();
  const bool coversCaster =
      cast.trigger() == SKILL_TRIGGER_AURA || cast.trigger() == SKILL_TRIGGER_MUZZLE;
  const auto effect =
      eng::make<CSkillEffLayer>(cast, caster.GetCenterPos(), feet.y + (coversCaster ? -1 : 1));
  // Moved on by half the effect's width: one that is 80 wide starts 40 beyond the gun, on the side
  // the caster faces.
  const eng::Point beforeGun = gun + eng::Point{cast.facing * effect->size().width / 2, 0};
  const auto from = [&](eng::Point place) -> CSkillEffLayer& {
    effect->setPosition(place);
    return *effect;
  };

  switch (cast.trigger()) {
    case SKILL_TRIGGER_AREA:
    case SKILL_TRIGGER_AHEAD:
      from(feet + reach).playInPlace();
      break;
    case SKILL_TRIGGER_BLAST:
    case SKILL_TRIGGER_MISSILE:
      from(beforeGun).flyAhead();
      break;
    case SKILL_TRIGGER_CARRIER:
      // It flies without a target; its spawn key frame sends out the chasers in
      // handleSkillEffSpawnFrame.
      effect->launchTo(caster.GetTopPos() + eng::Point{0, kCarrierRise}, nullptr);
      break;
    case SKILL_TRIGGER_AURA:
      effect->playInPlace();
      break;
    case SKILL_TRIGGER_MUZZLE:
      from(gun).playInPlace();
      break;
    case SKILL_TRIGGER_BEAM:
      from(gun).playInPlace();
      // Reaches from the gun to the screen edge ahead. With 100 to 900 shown and the gun at 700,
      // that is 200 to the right or 600 to the left. A gun at 950 facing right would give -50, so
      // the length is held at 1 or more.
      effect->stretchTo(std::max(cast.facing > 0 ? shown.right() - gun.x : gun.x - shown.x, 1.0f));
      break;
    case SKILL_TRIGGER_THROWN_TRAP:
    case SKILL_TRIGGER_THROWN:
      // Comes down castdist ahead of the gun, but at the height of the feet.
      from(gun).throwTo({gun.x + reach.x, feet.y});
      break;
    case SKILL_TRIGGER_MID_SCREEN:
      from({shown.middle().x, shown.y + kMidScreenHeight}).playInPlace();
      break;
    case SKILL_TRIGGER_AIMED:
      from(beforeGun).FlyToPosWithDir(m_enemySkillPoint);
      break;
    default:
      eng::log("error trigger type ... %u", cast.skill->triggertype());
      effect->playInPlace();
  }
  add(*effect);
}

void Skills::dash(const SkillCast& cast, CQStageEntity& caster) {
  // The edge of the body on the side he faces: at x 400 with 30 to each side, 370 when facing
  // left.
  const float front = caster.position().x + cast.facing * caster.getCenterToSides();
  const float distance =
      GetSkillAtkDis(front, cast.facing, effectSize(*cast.skill).width, m_field.getStageRect());
  if (distance <= 0) return;
  caster.ForwardDash(distance);
  // A second dash may start before updateMoveEntities has dropped the first; listed twice, he
  // would strike twice in each round.
  if (!m_dashing.contains(caster)) m_dashing.add(&caster);
}

// --- Ground strikes

// There is one volley at a time: a new one ends the last.
void Skills::skillRandFlyToGroud(const SkillCast& cast) {
  m_volley = std::make_unique<Volley>(
      Volley{cast, getSkillAttackPos(m_field.hero().GetFootPos(), cast.skill->targetcnt(),
                                     cast.skill->effectx(), m_field.walkArea())});
}

// Announces one strike per call at most. The wait also comes before the first one, and what
// exceeds it is dropped: at 500 ms and frames of 0.2 s, the third frame warns at 0.6 and counting
// starts again from 0.
void Skills::skillStepUpdate(float seconds) {
  if (!m_volley) return;
  Volley& volley = *m_volley;
  // Tested before the points are read, so a volley without points ends here too, and the index
  // stays in range.
  if (volley.next == volley.points.size()) return m_volley.reset();
  volley.waited += seconds;
  if (volley.waited < static_cast<float>(volley.cast.skill->effinter()) / 1000) return;
  volley.waited = 0;
  add(*CSkillEffLayer::Warning(volley.cast, volley.points[volley.next++]));
  AudioManager::playEffect("skill_warning.ogg");
}

// The strike takes over the cast, place and depth of its warning. A warning that ends after the
// fight is followed by nothing.
void Skills::SkillRandOnGround(const CSkillEffLayer& warning) {
  if (m_field.isFightOver()) return;
  const auto strike =
      eng::make<CSkillEffLayer>(warning.cast(), warning.position(), warning.getZalias());
  strike->playInPlace();
  add(*strike);
}

// --- The effects on the map

void Skills::add(CSkillEffLayer& effect) {
  effect.onKey(
      [this](CSkillEffLayer& one, std::string_view key) { handleSkillEffEvent(one, key); });
  m_effects.add(&effect);
  m_field.foreground().add(&effect,
                           m_field.isHeroTheOne() ? depthAsTheOne(effect) : effect.depth());
}

// Loops over m_effects call this, and add as well, so the list must bear changes while it is
// walked. Losing its parent also makes handleSkillEffEvent ignore any later key of the effect.
void Skills::remove(CSkillEffLayer& effect) {
  effect.removeFromParent();
  m_effects.remove(effect);
}

void Skills::updateSkillEffPos(float seconds) {
  // Comes before the early return, or a volley could not begin while the map holds no effects.
  skillStepUpdate(seconds);
  if (m_effects.empty()) return;
  const eng::Rect shownArea = m_field.shownArea(), walkArea = m_field.walkArea();
  for (CSkillEffLayer& effect : m_effects) {
    effect.advance(seconds);
    // An effect that ran out during this very step no longer hits.
    if (!effect.isOver() && effect.IsCollideType()) m_hits.SkillCollides(effect);
    // What flies straight on also meets whoever stands beside the screen.
    const bool isFlying = effect.getFlyState() == CSkillEffLayer::FlyState::FLYING;
    if (effect.isOver() || effect.hasLeft(isFlying ? walkArea : shownArea)) {
      // A warning becomes its strike here, whether it has run out or left the screen.
      if (effect.getFlyState() == CSkillEffLayer::FlyState::WARNING) SkillRandOnGround(effect);
      remove(effect);
    } else if (!m_field.isHeroTheOne() && effect.z() != effect.depth()) {
      // Depth follows the effect as it moves, except while the hero is the One: then the depth
      // given in add stays.
      effect.setZ(effect.depth());
    }
  }
}

// Works only when the cadence is due. Whoever has left the map or finished his dash is dropped in
// that same round, without a hit.
void Skills::updateMoveEntities() {
  if (!m_dashCadence.isDue()) return;
  for (CQStageEntity& fighter : m_dashing) {
    if (fighter.parent() && fighter.IsForwardDashing()) {
      m_hits.DashSkillAtk(fighter);
    } else {
      m_dashing.remove(fighter);
    }
  }
}

void Skills::clearAllSkills() {
  // Without this, the next update would go on announcing strikes. Warnings removed below do not
  // turn into strikes, since only updateSkillEffPos does that.
  m_volley.reset();
  for (CSkillEffLayer& effect : m_effects) remove(effect);
}

// --- Their key frames

void Skills::handleSkillEffEvent(CSkillEffLayer& effect, std::string_view event) {
  if (!effect.parent()) return;
  if (event == kHitKey) {
    handleSkillEffAtkFrame(effect);
  } else if (event == CSkillEffLayer::SPAWN_KEY_FRAME_EVENT) {
    handleSkillEffSpawnFrame(effect);
  } else if (event == CSkillEffLayer::PLAY_SOUND_KEY_FRAME_EVENT) {
    playNamedSound(effect.cast().skill->atksound());
  } else if (event == CSkillEffLayer::SHAKE_SCREEN_KEY_FRAME) {
    m_field.shakeScreen();
  }
}

void Skills::handleSkillEffAtkFrame(CSkillEffLayer& effect) {
  CQStageEntity* owner = effect.cast().owner.get();
  if (m_field.isHeroTheOne() && owner == &m_field.hero()) m_field.lowerTheOneMask();
  // An aura works on its owner alone, and on nobody once the owner is gone; all others hit whoever
  // is in range.
  if (effect.cast().trigger() != SKILL_TRIGGER_AURA) return m_hits.SkillAtkEffect(effect);
  if (owner) m_hits.SkillMakeEffect(effect, *owner);
}

void Skills::handleSkillEffSpawnFrame(const CSkillEffLayer& carrier) {
  const SkillCast& cast = carrier.cast();
  const CQStageEntity* owner = cast.owner.get();
  if (cast.trigger() != SKILL_TRIGGER_CARRIER || !owner || m_field.isFightOver()) return;
  // Targets are sought around the owner as he stands now, yet the chasers start from the carrier.
  for (CQStageEntity* target : targetsOf(cast, owner->GetCenterPos())) {
    const auto chaser = eng::make<CSkillEffLayer>(cast, carrier.position(), target->position().y);
    chaser->chase(*target);
    add(*chaser);
  }
}
