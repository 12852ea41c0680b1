// A fighter's making, its frame, and its standing and walking. Attacks are in FighterAttacks.cpp,
// hurt and death in FighterHurt.cpp.

#include "Classes/game/role/CQStageEntity.h"

#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/rules/Footing.h"
#include "Classes/game/fight/rules/HitGeometry.h"

using namespace eng;
using enum ActionState;
using Loop = Armature::Loop;

namespace {

constexpr int kTheOneZ = 3000;
constexpr float kRollBackMargin = 10;
// For so long after letting go of the fire button, he still turns the way he walks.
constexpr double kTurnAfterFireSeconds = 0.14;

template <class... States>
bool isOneOf(ActionState state, States... states) {
  return ((state == states) || ...);
}

// Visits the node first and then everything under it. Through the member pointer the overrides are
// called, so a hero's own pause runs too.
void withAllBelow(Node& node, void (Node::*step)()) {
  (node.*step)();
  for (const Ref<Node>& child : node.children()) withAllBelow(*child, step);
}

float broughtInside(float value, float low, float high) {
  // Sets a stray 10 inside the border rather than on it: for 0 to 500, -3 becomes 10, 504 becomes
  // 490 and 200 stays.
  return value < low ? low + kRollBackMargin : value > high ? high - kRollBackMargin : value;
}

}  // namespace

// --- Making

CQStageEntity::CQStageEntity(const CQStageEntityObj& record, std::string resPath, float baseScale)
    : m_obj(record),
      m_resPath(std::move(resPath)),
      m_stats(record),
      m_hp(record.HP),
      m_hurtActionCD(record.HurtActionCD) {
  Node::setScale(baseScale);
  m_gun.take(record.WeaponCfgID, record.RoleAtkSpeed);
  m_skills.InitSkills(record.Skills);
  scheduleUpdate();
}

bool CQStageEntity::LoadActionRes(bool emerge) {
  // The bar and the shadow belong to the figure, and both ways of starting play a movement, so
  // without a body nothing more is done.
  if (!loadBody(m_resPath)) return false;
  m_figure.addBarAndShadow();
  m_figure.showBar(!isBoss() && getRoleType() != ROLE_HERO && getRoleType() != ROLE_NPC);
  if (emerge)
    Emerge();
  else
    Idle();
  return true;
}

bool CQStageEntity::loadBody(const std::string& resPath) {
  if (!m_figure.setBody(resPath, m_obj.InitScale == 1)) return false;
  // Each body brings its own armature, so the callbacks are bound anew, also after a change of
  // weapon. LoadOtherRes follows because subclasses work on that armature's bones.
  getArmature()->onMovement({this, &CQStageEntity::MovementCallback});
  getArmature()->onFrame({this, &CQStageEntity::HandleFrameEvent});
  LoadOtherRes();
  return true;
}

void CQStageEntity::Emerge() {
  if (m_figure.play(m_obj.EmergeAct, Loop::Once))
    enter(EMERGING);
  else
    Idle();
  playNamedSound(m_obj.EmergeVoice);
}

void CQStageEntity::raise(std::string_view event, uint64_t number) {
  // Listeners get the number as decimal text, 25 as "25".
  DispatchEvent(event, make<Text>(std::to_string(number)));
}

// --- Values

void CQStageEntity::setObj(const CQStageEntityObj& record) {
  // Compared before the record is overwritten; afterwards both ids would be the same.
  if (record.WeaponCfgID != m_obj.WeaponCfgID) m_gun.take(record.WeaponCfgID, record.RoleAtkSpeed);
  m_obj = record;
  refreshStats();
}

void CQStageEntity::refreshStats() {
  // Starts from the bare record each time and puts the running buffs on top. The old values are
  // kept only to compare.
  const FighterStats old = std::exchange(m_stats, m_buffs.appliedTo(FighterStats(m_obj)));
  const auto speed =
      isOneOf(m_state, BACK_DASH, DASHING) ? &FighterStats::dashSpeed : &FighterStats::walkSpeed;
  // A walk or dash under way changes pace at once: from 200 to 100 the factor is 0.5. An old speed
  // of 0 gives no factor, so the movement is left as it is.
  if (old.*speed > 0)
    m_way.speedUp(static_cast<float>(m_stats.*speed) / static_cast<float>(old.*speed));
  if (m_stats.maxHP != old.maxHP) HPChange();
}

uint32_t CQStageEntity::GetMagicAtkRatio(uint32_t element) const {
  // An element outside the table counts as 1.
  return element < m_stats.magicAtk.size() ? m_stats.magicAtk[element] : 1;
}

uint32_t CQStageEntity::GetMagicDefRatio(uint32_t element) const {
  return element < m_stats.magicDef.size() ? m_stats.magicDef[element] : 1;
}

Size CQStageEntity::getBlockSize() const {
  if (!m_obj.IsBlock || !getArmature()) return {};
  return CAnimationUtils::getBlockRect(*getArmature(), "block").size();
}

// --- What it may do

void CQStageEntity::enter(ActionState state) {
  // Any way out of EMERGING counts, a forced one too, but entering it again does not. The state is
  // set before EmergeComplete, so that whatever this starts already sees the new one.
  const bool hasEmerged = m_state == EMERGING && state != EMERGING;
  m_state = state;
  if (hasEmerged) EmergeComplete();
}

bool CQStageEntity::isResting() const { return isOneOf(m_state, IDLE, DIZZY, IMMOBILE, BLIND); }

bool CQStageEntity::isStriding() const { return isOneOf(m_state, WALKING, WANDERING, ON_PATH); }

bool CQStageEntity::IsActionInterruptable() const {
  // The holds are missing here on purpose, for each forbids something else: DIZZY both walking and
  // attacking, IMMOBILE only walking, BLIND only attacking, and that not to heroes.
  return !checkIsDied() && !m_skills.isCasting() &&
         !isOneOf(m_state, EMERGING, BACK_DASH, FORWARD_DASH, JUMP_ATTACK, WINNING);
}

bool CQStageEntity::IsWalkable() const {
  return IsActionInterruptable() && getArmature() && !isOneOf(m_state, DIZZY, IMMOBILE);
}

// A hero is aimed by his player, whom nothing blinds.
bool CQStageEntity::IsAttackable() const {
  const bool sees = m_state != BLIND || getRoleType() == ROLE_HERO;
  return IsActionInterruptable() && getArmature() && m_state != DIZZY && sees;
}

bool CQStageEntity::IsWalking() const { return isOneOf(m_state, WALKING, RETREATING, ON_PATH); }

bool CQStageEntity::IsImmune() const {
  return isOneOf(m_state, DYING, BACK_DASH, WINNING) || getIsInvincible();
}

// --- Standing

void CQStageEntity::Idle() {
  // The path goes even when the rest is refused, so that nobody walks on after a cast.
  m_way.clearPath();
  if (!IsActionInterruptable()) return;
  // A shot that is under way is played to its end.
  if (!m_figure.playsAny("attack") && !m_figure.playsAny("stand")) playStand();
  m_way.stop();
  enter(IDLE);
}

void CQStageEntity::ForceIdle() {
  // Unlike Idle it asks no leave and breaks off emerging, dodges and casts. The dead keep their
  // state and movement, but lose path and cast as well.
  m_way.clearPath();
  m_way.stop();
  m_figure.growTo(1);  // the key frame that would shrink it may not come
  const bool wasDodging = m_state == BACK_DASH;
  if (!checkIsDied()) {
    if (!m_figure.playsAny("stand")) playStand();
    enter(IDLE);
  }
  // endCast stands first because it has to run in either case; the other way round, a dodge would
  // skip it.
  if (m_skills.endCast() || wasDodging) raise(SKILL_CAST_IN_ACTION, 0);
}

void CQStageEntity::Dizzy() {
  // Emerging is not interruptable, yet dizziness may end it. ForceIdle leaves EMERGING first, so
  // EmergeComplete is still called.
  if (m_state != EMERGING && !IsActionInterruptable()) return;
  ForceIdle();
  enter(DIZZY);
}

void CQStageEntity::Immobilize() { stopIn(IMMOBILE); }

void CQStageEntity::Blind() { stopIn(BLIND); }

void CQStageEntity::stopIn(ActionState hold) {
  // These two are forced to an end, since the next check would refuse them. A cast or a back dash
  // is not, and the hold then has no effect.
  if (isOneOf(m_state, EMERGING, FORWARD_DASH)) ForceIdle();
  if (!IsActionInterruptable()) return;
  Idle();
  enter(hold);
}

// --- Walking

// Also at the end of each stride, since a buff may have changed the pace.
void CQStageEntity::playRun() {
  // Only the pace is set when he already runs; playing it again would start the stride over.
  if (m_figure.plays("run")) return getArmature()->setSpeed(runAnimationSpeed());
  m_figure.play("run", Loop::Forever, runAnimationSpeed());
}

// Out of fire on the move he goes on shooting to the end of the stride: a tap is a short burst.
void CQStageEntity::WalkWithDirection(Point direction) {
  if (!IsWalkable()) return;
  // With a path still before him the direction is ignored. This brings the AI's hero back to plain
  // walking after he has shot on his way.
  if (followsPath() && m_way.hasPath()) return enter(ON_PATH);
  if (isOneOf(m_state, WALK_ATTACK, RETREATING))
    m_lastWalkingShot = m_clock;
  else if (m_state != WALKING)
    playRun();
  enter(WALKING);
  m_way.go(direction.unit() * static_cast<float>(m_stats.walkSpeed));
  // While a shot is still being played he turns only for a moment: after firing on the move at
  // 5.00 he does at 5.10, but no longer at 5.20.
  if (!m_figure.playsAny("attack") || m_clock - m_lastWalkingShot < kTurnAfterFireSeconds)
    face(direction.x);
}

void CQStageEntity::WanderWithDirection(Point direction) {
  if (!IsWalkable()) return;
  m_way.clearPath();
  // Passing as WALKING keeps WalkWithDirection from starting the run again. It sets WALKING
  // itself, so WANDERING has to be entered after it.
  if (isOneOf(m_state, WANDERING, ON_PATH)) enter(WALKING);
  WalkWithDirection(direction);
  enter(WANDERING);
}

void CQStageEntity::ForceWalk() {
  playRun();
  face(getVelocity().x);
}

void CQStageEntity::CounterMarchWithDirection(Point direction) {
  if (!IsWalkable()) return;
  if (!IsWalking()) playRun();
  enter(RETREATING);
  m_way.clearPath();
  m_way.go(direction.unit() * static_cast<float>(m_stats.backSpeed));
  // He looks against his march: with x -1 he faces the positive side.
  face(-direction.x);
}

void CQStageEntity::WalkTo(Point target) { WalkByPath({target}); }

void CQStageEntity::WalkByPath(std::vector<Point> path) {
  if (path.empty() || !IsWalkable()) return;
  m_way.setPath(std::move(path));
  m_way.aim(position(), static_cast<float>(m_stats.walkSpeed));
  face(getVelocity().x);
  // Who already follows a path, perhaps shooting, only gets the new points and keeps his movement
  // and state.
  if (followsPath()) return;
  playRun();
  enter(ON_PATH);
}

void CQStageEntity::setFollowDstPos(Point point) {
  if (m_state == ON_PATH) Idle();
  m_way.follow(point);
}

void CQStageEntity::RollBackPosition(bool idle) {
  // Back to where the current frame began, which undoes one step.
  setPosition(m_previousPosition);
  if (idle && isStriding()) Idle();
}

void CQStageEntity::CheckRollBack(const Rect& area) {
  if (area.contains(position())) return;
  setPosition(broughtInside(position().x, area.x, area.right()),
              broughtInside(position().y, area.y, area.top()));
  ForceIdle();
}

void CQStageEntity::checkWalk() {
  // A rectangle never set means no bounds.
  if (m_walkableRect == Rect{}) return;
  const Point place = keptInside(m_walkableRect, position(), getCenterToSides());
  if (place != position()) SetEnityPosition(place);
}

// --- Time

void CQStageEntity::Pause() { withAllBelow(*this, &Node::pause); }

void CQStageEntity::Resume() { withAllBelow(*this, &Node::resume); }

void CQStageEntity::Stop() {
  Resume();
  if (getArmature()) getArmature()->stopAnimation();
}

void CQStageEntity::onEnter() {
  // A rollback before the first update then leaves it where it was put.
  m_previousPosition = position();
  Node::onEnter();
}

void CQStageEntity::update(float seconds) {
  // The clock also runs without a body, since shots and cooldowns are measured on it.
  m_clock += seconds;
  mind.FAiTime += seconds;
  if (!getArmature()) return;
  const Keep kept(this);
  // Saved before the step, as rolling back and facing both need the place before it. The depth
  // below is taken from the place after it.
  m_previousPosition = position();
  if (m_isPlayingMovement) updatePosition(seconds);
  const int line = CInstanceUtils::GetZOrderByType(Z_FIGURES, position().y);
  setZ(m_isTheOne ? kTheOneZ : line + (m_isInFront ? 1 : 0));
  m_figure.update(seconds);
  m_signs->update(seconds);
  m_buffs.RefreshBuffs();
  if (m_state == DYING && !getArmature()->isPlaying()) finishDying();  // it has no such movement
}

// The AI's heroes shoot on their way.
bool CQStageEntity::followsPath() const {
  return m_state == ON_PATH || (m_state == WALK_ATTACK && m_isControlledByAI);
}

// Who kicks has stopped, but a key frame may let him slide.
bool CQStageEntity::movesFreely() const {
  return isOneOf(m_state, WALKING, WANDERING, WALK_ATTACK, RETREATING, KICKING, DASHING, JUMPING,
                 BACK_DASH, FORWARD_DASH, JUMP_ATTACK, FLINCHING, KNOCKED_DOWN, DYING);
}

void CQStageEntity::updatePosition(float seconds) {
  if (followsPath()) return stepOnPath(seconds);
  if (!movesFreely()) return;
  setPosition(m_way.step(position(), seconds));
  if (m_way.isFollowing() && m_state == WALKING) face(position().x - m_previousPosition.x);
  // A forward dash ends by its distance and not with its movement. The event comes while the state
  // is still FORWARD_DASH.
  if (m_state != FORWARD_DASH || !m_way.isDashOver()) return;
  raise(DASH_COMPLETE_EVENT);
  ForceIdle();
}

void CQStageEntity::stepOnPath(float seconds) {
  if (m_way.hasPath()) {
    setPosition(m_way.stepOnPath(position(), static_cast<float>(m_stats.walkSpeed), seconds));
    face(getVelocity().x);
  }
  // Asked again because the step may have used up the last point.
  if (m_way.hasPath()) return;
  WalkToDstDoneCallback();
  if (followsPath() && !m_way.hasPath()) ForceIdle();  // unless a listener has sent it on
}

// --- The ends of movements

void CQStageEntity::MovementCallback(Armature&, MovementEvent event, const std::string& movement) {
  // A run or a burst that goes round and round ends with its turn once he stands.
  const bool isLastTurn = isResting() && !m_figure.playsAny("stand");
  if (event == MovementEvent::Complete || isLastTurn) {
    const Keep kept(this);
    // The state is settled first, so a hero who holds fire opens it again from the state he has
    // come to rest in.
    movementCompleted(movement);
    return HandleMovementEvent(movement);
  }
  if (isStriding()) ForceWalk();
}

void CQStageEntity::movementCompleted(const std::string& movement) {
  if (isResting() && movement.starts_with("stand")) return RandStand();
  if (isResting()) return playStand();
  if (isStriding()) return ForceWalk();
  switch (m_state) {
    case ATTACKING:
      // A burst is one attack after another for as long as the state stays ATTACKING. Letting go
      // sets IDLE, and the turn then ends above in standing. A cast is played once.
      if (m_skills.isCasting() || !IsAttackable()) return ForceIdle();
      return Attack();
    case FORWARD_DASH:
      return;  // ends with its distance
    case BACK_DASH:
      raise(HERO_DASH_COMPLETE_EVENT);
      return ForceIdle();
    case FLINCHING:
      return resumeAfterFlinch();
    case WINNING:
      return raise(WIN_COMPLETE_EVENT);
    case DYING:
      // Dying may have two parts: after "circle" comes "die". It is over when "die" ends, or at
      // once if there is none.
      if (movement != "circle" || !m_figure.play("die", Loop::Once)) finishDying();
      return;
    default:
      return ForceIdle();
  }
}
