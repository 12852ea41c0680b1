// How a fighter is hit and healed, and how it dies.

#include <algorithm>

#include "Classes/basic/table/ConstHelper.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/app/Random.h"
#include "engine/base/Log.h"

using namespace eng;
using enum ActionState;
using Loop = Armature::Loop;

namespace {

// In milliseconds, so a minute at most. It also bounds the factor, which keeps the product below
// within 64 bits.
constexpr int64_t kLongestHurtActionCD = 60'000;
constexpr float kFlinchSpeed = 300;
constexpr float kKnockDownSpeed = 400;
constexpr int kEffectZ = 100;
constexpr int kMostEffectsOfAKind = 3;
constexpr int kMostEffectTilt = 30;

// Far stronger attackers never have to wait; far weaker ones ever longer.
uint32_t hurtActionCDAfter(uint32_t milliseconds, int64_t levelsAbove) {
  // The division drops the fraction, so up to 30 levels either way change nothing. At 31 levels
  // above, 403 / -400 is -1 and the factor 0; at 31 below it is 2, turning 500 into 1000. The
  // result is stored and multiplied again at the next hit, and a wait of 0 stays 0.
  const int64_t factor = std::clamp<int64_t>(1 + 13 * levelsAbove / -400, 0, kLongestHurtActionCD);
  return static_cast<uint32_t>(std::min(factor * milliseconds, kLongestHurtActionCD));
}

// Looks at direct children only, which is where showHitEffects() puts them.
int countFigures(const Node& parent, const std::string& name) {
  return static_cast<int>(std::ranges::count_if(parent.children(), [&](const Ref<Node>& child) {
    const auto* const figure = dynamic_cast<const Armature*>(child.get());
    return figure && figure->armatureName() == name;
  }));
}

}  // namespace

// --- Hit points

void CQStageEntity::setHP(uint64_t hp) {
  m_hp = std::min(hp, getMaxHP());
  HPChange();
}

void CQStageEntity::HPChange() {
  CBloodBar* const bar = m_figure.bar();
  // A boss's bar is not set here, even if its figure has one.
  if (!bar || isBoss()) return;
  bar->setPercentage(m_hp > 0 ? 100 * static_cast<float>(m_hp) / static_cast<float>(getMaxHP())
                              : 0);
}

// Harm takes the same way as a hit, so invincibility and an overridden HurtWithDamage() hold for
// buffs too.
void CQStageEntity::AddHP(uint64_t amount, bool heal) {
  if (checkIsDied()) return;
  if (!heal) {
    const Keep kept(this);
    HurtWithDamage(static_cast<float>(amount));
    if (m_hp > getMaxHP()) setHP(getMaxHP());  // a buff has lowered the most
    return;
  }
  // The inner min keeps the unsigned subtraction from wrapping when a buff has lowered the most
  // below m_hp. With 900 of 1000 points an amount of 300 gains, and shows, 100; with 1200 of 1000
  // the gain is 0 and setHP() cuts to 1000.
  const uint64_t gain = std::min(amount, getMaxHP() - std::min(m_hp, getMaxHP()));
  m_signs->ShowBloodNum(gain, true, m_clock);
  setHP(m_hp + gain);
}

// --- Hits

void CQStageEntity::HurtWithDamage(const CHurtDamageObj& hit) {
  if (checkIsDied() || getIsInvincible()) return;
  const Keep kept(this);
  // Set before the damage is dealt, so the wait that this hit starts already has the new length.
  m_hurtActionCD = hurtActionCDAfter(m_hurtActionCD, int64_t{hit.atkLevel} - getLevel());
  // Must come before makeLimitedEffect() is reached, which counts on from this number.
  m_effectsOnStage = hit.aniEffNum;

  const bool wasFlinching = m_state == FLINCHING;
  HurtWithDamage(hit.damage);
  // Only a flinch that this very hit began throws him back. The push has to follow the damage,
  // because Flinch() stops the way.
  if (m_state == FLINCHING && !wasFlinching)
    m_way.dash(hit.hitBack.unit() * kFlinchSpeed, hit.hitBack.length());
  showHitEffects(hit);
  // A hit without damage shows its effect but neither changes a fall nor raises the events below.
  if (hit.damage <= 0) return;

  // DieWithAction() does nothing unless the hit has just killed. A skill's hit ends here and
  // raises no EP event.
  if (hit.skillCfg)
    return DieWithAction(hit.skillCfg->dieaction(), hit.skillPos.x > position().x ? -1 : 1);
  if (hit.bulletPos.x != 0 && hit.bulletPos.y != 0)
    DieWithAction("die_1", hit.bulletPos.x > position().x ? 1 : -1);
  if (getRoleParty() == ROLE_PARTY_ENEMY && hit.atkParty == BULLET_OF_MAIN_HERO)
    raise(HERO_EP_ADD_EVENT);
  if (getRoleParty() == ROLE_PARTY_PLAYER && hit.atkParty == BULLET_OF_ENEMY)
    raise(OPPONENT_EP_ADD_EVENT);
}

void CQStageEntity::HurtWithDamage(float damage) {
  if (damage < 0) log("damage < 0");
  if (checkIsDied() || getIsInvincible()) return;
  uint64_t loss = 0;
  // Compared as floats before the cast, so a huge damage becomes m_hp instead of overflowing.
  // Fractions are dropped: 12.7 costs 12, and 0.5 costs nothing but is still shown as a hit.
  if (damage > 0) loss = damage < static_cast<float>(m_hp) ? static_cast<uint64_t>(damage) : m_hp;
  loseHP(loss, m_hp - std::min(loss, m_hp));
}

// The loss is what is shown, left is what remains. They are passed apart because ServerKept shows
// a whole hit yet keeps the last point.
void CQStageEntity::loseHP(uint64_t loss, uint64_t left) {
  const Keep kept(this);
  m_signs->ShowBloodNum(loss, false, m_clock);
  m_hp = left;
  ShowHurt(loss);
  HPChange();
  // Before Hurt(), which may tint the figure anew.
  m_figure.resetColor();
  if (checkIsDied())
    Die();
  else
    Hurt();
}

// Not a mere question: a true answer starts the next wait. Callers therefore ask it after all
// their other conditions. The wait is in milliseconds and the clock in seconds, so 500 adds 0.5.
bool CQStageEntity::takeHurtAction() {
  if (m_state == FLINCHING || m_clock < m_nextHurtAction) return false;
  m_nextHurtAction = m_clock + m_hurtActionCD / 1000.0;
  return true;
}

void CQStageEntity::Hurt() {
  if (!takeHurtAction()) return;
  m_figure.tint(CToolUtils::parseColorToCC3(static_cast<int>(m_obj.HurtColor)));
  playNamedSound(m_obj.HurtVoice);
  ShowBeatenAnimation(m_obj.HurtAnimation);
}

void CQStageEntity::Flinch() {
  if (!IsActionInterruptable() || !m_figure.has("hurt") || !takeHurtAction()) return;
  // The velocity has to be saved before the way is stopped, or resumeAfterFlinch() would have no
  // direction.
  m_beforeFlinch = {m_state, getVelocity()};
  m_figure.play("hurt", Loop::Once);
  m_way.stop();
  enter(FLINCHING);
}

void CQStageEntity::resumeAfterFlinch() {
  // The methods below test whether he is free to act, so he must leave FLINCHING first. States
  // without a case simply stay idle.
  Idle();
  switch (m_beforeFlinch.state) {
    case WALKING:
      return WalkWithDirection(m_beforeFlinch.direction);
    case ATTACKING:
      return Attack();
    case WALK_ATTACK:
      return AttackWalkWithDirection(m_beforeFlinch.direction);
    case RETREATING:
      return AttackCounterMarchWithDirection(m_beforeFlinch.direction);
    default:
      return;
  }
}

// What stands in the way or never walks is too heavy to be thrown.
bool CQStageEntity::canBeKnockedDown() const {
  return !checkIsDied() && !IsImmune() && m_state != EMERGING && !m_obj.IsBlock &&
         m_obj.WalkSpeed != 0 && m_figure.has("die");
}

void CQStageEntity::KnockDown() {
  if (!canBeKnockedDown()) return;
  // Ends what he was doing before the fall starts. He then plays "die" while alive; the state, not
  // the action, tells the two apart.
  ForceIdle();
  m_figure.play("die", Loop::Once);
  m_way.go({-kKnockDownSpeed * facing(), 0});
  enter(KNOCKED_DOWN);
}

// --- What a hit leaves to be seen

Ref<Armature> CQStageEntity::makeLimitedEffect(const std::string& name) {
  // An effect counts only once it has been made; a failed one uses up nothing and raises no event.
  if (!getArmature() || m_effectsOnStage >= static_cast<int>(ConstHelper(CONST_HIT_EFFECTS)))
    return nullptr;
  const Ref<Armature> effect = FighterFigure::makeEffect(name);
  if (!effect) return nullptr;
  ++m_effectsOnStage;
  raise(ADD_ANI_EFF_EVENT);
  return effect;
}

void CQStageEntity::showHitEffects(const CHurtDamageObj& hit) {
  if (!getArmature()) return;
  // The height of the bullet above the fighter in unscaled units: a bullet at 260, a fighter at
  // 200 and a base scale of 1.5 give 40.
  const Point struck{0, (hit.bulletPos.y - position().y) / getBaseScale()};
  if (countFigures(*getArmature(), hit.hurtRes) < kMostEffectsOfAKind) {
    if (const Ref<Armature> effect = makeLimitedEffect(hit.hurtRes)) {
      effect->setPosition(struck);
      // Undoes the figure's base scale, so the effect keeps its own size.
      effect->setScale(1 / getBaseScale());
      getArmature()->add(effect, kEffectZ);
    }
  }
  if (const Ref<Armature> effect = hit.damage > 0 ? makeLimitedEffect(hit.hitEffRes) : nullptr) {
    effect->setPosition(struck);
    // A whole number of degrees from -30 to 30, so that repeated hits do not look alike.
    effect->setRotation(
        static_cast<float>(eng::random().below(2 * kMostEffectTilt + 1) - kMostEffectTilt));
    add(effect, kEffectZ);
  }
}

// Not counted against the limit of makeLimitedEffect().
void CQStageEntity::ShowBeatenAnimation(const std::string& figure) {
  const Ref<Armature> effect = getArmature() ? FighterFigure::makeEffect(figure) : nullptr;
  if (!effect) return;
  effect->setPosition(0, getCenterToBottom());
  getArmature()->add(effect, kEffectZ);
}

// --- Death

void CQStageEntity::Die() {
  if (m_state == DYING || m_state == DEAD) return;
  const Keep kept(this);
  // Before ForceIdle(), which treats the fallen differently, and needed when Die() is called with
  // points left.
  m_hp = 0;
  ForceIdle();  // of the fallen it only ends the way, the cast and the swelling
  if (const Ref<Armature> effect = makeLimitedEffect(m_obj.DieAnimation)) {
    effect->setPosition(0, getCenterToBottom());
    getArmature()->add(effect, kEffectZ);
  }
  const bool falls = m_figure.play("circle", Loop::Once) || m_figure.play("die", Loop::Once);
  // A figure with neither action stops where it is.
  if (!falls && getArmature()) getArmature()->stopAnimation();
  if (m_isPlayDieVoice) playNamedSound(m_obj.DieVoice);
  m_figure.showShadow(false);
  m_figure.showBar(false);
  enter(DYING);
  // Raised last, so listeners find the fighter already DYING.
  raise(DIE_MOMENT_EVENT);
}

// Another way to fall for one who has just been killed.
void CQStageEntity::DieWithAction(const std::string& action, float facing) {
  if (m_state == DYING && m_figure.play(action, Loop::Once)) face(facing);
}

void CQStageEntity::finishDying() {
  m_way.stop();
  // The state is final before HandleEntityDeath() runs, and Die() does nothing from here on.
  enter(DEAD);
  HandleEntityDeath();
}
