// How a fighter shoots, casts, dodges and leaps, and what the key frames of its figure set off.

#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/fight/rules/KeyFrames.h"
#include "Classes/game/role/CQStageEntity.h"
#include "Classes/game/role/parts/GunFire.h"
#include "engine/base/Log.h"

using namespace eng;
using enum ActionState;
using Loop = Armature::Loop;

namespace {

// ForwardDash() goes at this multiple of walkSpeed: with a walkSpeed of 100 that is 300 a second.
constexpr float kDashTimesWalkSpeed = 3;
constexpr float kSlideSpeed = 240;
// Held from ENLARGE_FRAME until SHRINK_FRAME sets the size back to 1.
constexpr float kEnlargedSize = 1.5f;
constexpr int kEffectZ = 100;

Point scaled(Point point, Point scale) { return {point.x * scale.x, point.y * scale.y}; }

// Null when the figure has neither bone, so callers need a way to go on without one.
const Bone* skillBoneOf(Armature& body) {
  const Bone* const bone = body.bone("skill_gunpoint");
  return bone ? bone : body.bone("firepoint");
}

}  // namespace

// --- Shooting

Point CQStageEntity::GetFirePosition() const {
  // The muzzle is taken where the current pose holds it, so the point moves with the action.
  // Without a figure or a muzzle bone the shot starts at the fighter's centre.
  const Bone* const muzzle = getArmature() ? firePointOf(*getArmature(), m_gun.row()) : nullptr;
  if (!muzzle) return GetCenterPos();
  return position() + scaled(muzzle->transform().apply(Point{}), m_figure.scaleOnMap());
}

// The path is dropped even when the attack is then refused. play() stands last in the condition,
// so a refusal leaves the action, the movement and the state as they were.
void CQStageEntity::Attack() {
  m_way.clearPath();
  if (!IsAttackable() || m_state == KICKING || !m_figure.play("attack", Loop::Once)) return;
  m_way.stop();
  enter(ATTACKING);
}

// May be called again and again while he walks: an action that already plays is not started anew,
// only the speed and the facing follow the new direction. He walks at backSpeed here too, not at
// walkSpeed.
void CQStageEntity::AttackWalkWithDirection(Point direction) {
  if (!IsWalkable()) return;
  if (!m_figure.plays("walk_attack") && !m_figure.play("walk_attack", Loop::Forever)) playRun();
  enter(WALK_ATTACK);
  m_way.go(direction.unit() * static_cast<float>(m_stats.backSpeed));
  face(direction.x);
}

void CQStageEntity::AttackCounterMarchWithDirection(Point direction) {
  m_way.clearPath();
  if (!IsWalkable()) return;
  // He turns his back to the way only when the action starts. While it plays, a new direction
  // changes where he goes but not where he looks.
  if (!m_figure.plays("back_attack")) {
    m_figure.play("back_attack", Loop::Forever);
    face(-direction.x);
  }
  enter(RETREATING);
  m_way.go(direction.unit() * static_cast<float>(m_stats.backSpeed));
}

// Starts only from IDLE. One who is WALKING already is merely given the new speed and facing, and
// in other states the call does nothing.
void CQStageEntity::AttackDashWithDirection(Point direction) {
  if (m_state == IDLE && IsAttackable()) {
    if (!m_figure.play("attakdash", Loop::AsData)) playRun();
    enter(WALKING);
  }
  if (m_state != WALKING) return;
  m_way.go(direction.unit() * static_cast<float>(m_stats.dashSpeed));
  face(direction.x);
}

// Attack() refuses while the state is KICKING, so a kick is not cut short by a shot.
void CQStageEntity::Kick() {
  if (!IsAttackable() || !m_figure.play("kick", Loop::Once)) return;
  m_way.stop();
  enter(KICKING);
}

// --- Skills

// The bone at rest, not where the cast swings it: what is thrown flies at the height of its
// targets.
Point CQStageEntity::GetSkillGunPoint() const {
  const Bone* const bone = getArmature() ? skillBoneOf(*getArmature()) : nullptr;
  // An offset from the fighter, not a place on the map: unlike GetFirePosition() it leaves out
  // position().
  return bone ? scaled(bone->restPosition(), m_figure.scaleOnMap()) : Point{0, getCenterToBottom()};
}

void CQStageEntity::AttackWithSkill(uint32_t skillID) {
  if (const auto index = m_skills.indexOf(skillID)) AttackWithSkillAtIdx(*index);
}

// Takes the first action that the figure has, beginning with the one in the skill's row. A skill
// whose castaction is missing from the figure still shows "skill_attack" or, failing that,
// "attack".
void CQStageEntity::AttackWithSkillAtIdx(size_t index) {
  const CQSkillCell* const cell = m_skills.GetSkillByIdx(index);
  if (!cell || !IsAttackable()) return;
  const std::string_view actions[] = {cell->Cfg.castaction(), "skill_attack", "attack"};
  const auto action = std::ranges::find_if(actions, [&](auto name) { return m_figure.has(name); });
  // beginCast() is asked last, so no cast is begun for a figure that has no action to show it.
  if (action == std::end(actions) || !m_skills.beginCast(index, m_clock)) return;

  m_figure.play(*action, Loop::Once);
  m_way.stop();
  enter(ATTACKING);
  if (getRoleType() == ROLE_HERO) log("the MainHero is playing skill === %u", cell->SkillID);
  raise(HERO_CAST_SKILL_EVENT, cell->SkillID);
  raise(SKILL_CAST_IN_ACTION, 1);
}

// Goes over from the running action to a follow-up. A missing action is logged and leaves the
// state as it was.
void CQStageEntity::AttackWithAction(const std::string& action, const std::string& sound) {
  // The follow-up may hold the very key frame that asks for it.
  if (!isNamed(action) || m_figure.plays(action)) return;
  // During a cast IsAttackable() is not asked, as the follow-up belongs to the action that keeps
  // him busy.
  if (!m_skills.isCasting() && !IsAttackable()) return;
  if (!m_figure.play(action, Loop::Once))
    return log("AttackWithAction Error: there is no %s action", action.c_str());
  playNamedSound(sound);
  enter(ATTACKING);
}

// Needs a figure, since the effect becomes its child.
void CQStageEntity::CastSkillGunAnimation(const CQSkillCell& cell) {
  playNamedSound(cell.Cfg.castsound());
  const Ref<Armature> effect = FighterFigure::makeEffect(cell.Cfg.gunanimation());
  if (!effect) return;
  // The effect's own key frames are handled like those of the body, so they too can set off what
  // HandleSingleEvent() knows and reach the listeners.
  effect->onFrame({this, &CQStageEntity::HandleFrameEvent});
  if (const Bone* const bone = skillBoneOf(*getArmature()))
    effect->setPosition(bone->transform().apply(Point{}));
  // As a child of the figure the effect lies in the figure's coordinates. That is why the bone's
  // point is used without scaled(), which GetFirePosition() needs for the map.
  getArmature()->add(effect, kEffectZ, kSkillGunEffectTag);
}

// --- Dashes and leaps

void CQStageEntity::DashWithDirection(Point direction) {
  // Only steers a dash that is under way; it never enters DASHING itself.
  if (m_state != DASHING) return;
  if (!m_figure.plays("dash") && !m_figure.play("dash", Loop::AsData)) playRun();
  m_way.clearPath();
  m_way.go(direction.unit() * static_cast<float>(m_stats.dashSpeed));
  face(direction.x);
}

void CQStageEntity::Jump() {
  if (m_state == JUMPING || !IsWalkable() || !m_figure.play("jump", Loop::AsData)) return;
  enter(JUMPING);
}

// The way he walks, or backwards when he stands.
void CQStageEntity::BackDash() {
  if (!IsAttackable()) return;
  // The velocity is zero when he stands and has no direction to give, so the facing stands in for
  // it.
  const Point direction = getVelocity() == Point{} ? Point{-facing(), 0} : getVelocity().unit();
  // Walking straight up or down gives a product of 0 and counts as backwards, as does a figure
  // without "walk_dash".
  const bool isForward = direction.x * facing() > 0 && m_figure.has("walk_dash");
  const MovementData* const action = getArmature()->movement(isForward ? "walk_dash" : "back_dash");
  const float seconds = action ? FighterFigure::seconds(*action, action->frames) : 0;
  // A missing or empty action would make the speed below a division by zero.
  if (seconds <= 0) return;

  m_figure.play(action->name, Loop::Once);
  const auto distance = static_cast<float>(m_obj.BackDashDist);
  // The speed is chosen so that the way ends with the action: a BackDashDist of 200 in an action
  // of 0.5 seconds gives 400 a second.
  m_way.dash(direction * (distance / seconds), distance);
  enter(BACK_DASH);
  m_nextBackDash = m_clock + m_obj.BackDashCD;
  if (const auto* const look = the<CHeroCfgMaster>().GetHeroCfgByID(m_obj.ShowID))
    playNamedSound(look->dodgesound());
  raise(SKILL_CAST_IN_ACTION, 1);
}

void CQStageEntity::ForwardDash(float distance) {
  log("CQStageEntity::ForwardDash the dis === %f, the pos ==== %f, and the armature is %s",
      distance, position().x, m_resPath.c_str());
  if (checkIsDied() || m_state == FORWARD_DASH) return;
  // The result is not looked at: a figure without "dash" is moved all the same.
  m_figure.play("dash", Loop::Forever);
  m_way.dash({facing() * kDashTimesWalkSpeed * static_cast<float>(m_stats.walkSpeed), 0}, distance);
  enter(FORWARD_DASH);
}

// The action already plays: the fighter is in the air between two of its key frames.
void CQStageEntity::JumpAtkWithAction(Point offset, const std::string& action) {
  if (checkIsDied() || m_state == JUMP_ATTACK) return;
  if (!m_figure.has(action)) {
    return log("[error::]CQStageEntity::JumpAtkWithAction::the QStageEntity has no %s action",
               action.c_str());
  }
  const Armature& body = *getArmature();
  // The leap lasts from the take-off key frame to the landing one. Without both, or with the
  // landing not after the take-off, he plays the action on the spot.
  const auto* const takeOff = CAnimationUtils::getFrameDataByEvent(body, action, SKILL_CAST_FRAME);
  const auto* const landing =
      CAnimationUtils::getFrameDataByEvent(body, action, JUMP_ATK_END_KET_FRAME);
  if (!takeOff || !landing) return;
  const float seconds =
      FighterFigure::seconds(*body.movement(action), landing->frame - takeOff->frame);
  if (seconds <= 0) return;
  // The sign of offset.x is dropped, as the facing decides the side, and y is turned round. An
  // offset of {-30, 40} with a facing of 1 becomes {30, -40}, 50 long; in 0.5 seconds that is a
  // velocity of {60, -80}.
  const Point leap{facing() * std::abs(offset.x), -offset.y};
  m_way.dash(leap * (1 / seconds), leap.length());
  enter(JUMP_ATTACK);
}

// --- Key frames

void CQStageEntity::HandleFrameEvent(Armature&, const FrameEvent& event) {
  // One key frame may carry several names in its text; each is handled by itself.
  forEachKey(event.text, [this](std::string_view name) { HandleSingleEvent(name); });
}

// The fighter reacts first and raises the event last, so listeners find the slide, the size or the
// effect already set.
void CQStageEntity::HandleSingleEvent(std::string_view event) {
  if (event == DIE_EFF_FRAME && !checkIsDied()) return;
  // The slide goes against the facing and keeps the vertical speed, as does its end below.
  if (event == BEGIN_SLIDE_FRAME) m_way.go({-kSlideSpeed * facing(), getVelocity().y});
  if (event == CEASE_SLIDE_FRAME) m_way.go({0, getVelocity().y});
  if (event == ENLARGE_FRAME) m_figure.growTo(kEnlargedSize);
  if (event == SHRINK_FRAME) m_figure.growTo(1);
  if (event == DIE_EFF_SOUND_EVENT && m_isPlayDieVoice) playNamedSound(m_obj.DieVoice);
  // Outside a cast there is no current skill, and the key frame is only passed on.
  if (event == GUN_POINT_EFF_KEY_FRAME && GetCurSkillCell())
    CastSkillGunAnimation(*GetCurSkillCell());
  raise(event);
}
