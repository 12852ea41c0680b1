/*
 * Moves one skill effect over the map and leads it from its start to its end. A way to start sets
 * velocity, state and perhaps a destination; advance() then moves the effect, and once the
 * destination is passed, arrive() chooses what follows by the skill's trigger. An effect finishes
 * through end(), which plays a last movement once, or through spend(), and isOver() reports both.
 * The state also decides how the effect is layered and whether it acts on contact.
 */
#include "Classes/game/fight/flight/CSkillEffLayer.h"

#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/fight/rules/KeyFrames.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/base/Log.h"

namespace {

using Loop = eng::Armature::Loop;

constexpr float kChasePull = 20;  // times its speed, per second
constexpr float kFastestChase = 1200;
// What angle() gives for a heading straight up, where a chaser's figure needs no turning.
constexpr float kUp = -90;

}  // namespace

CSkillEffLayer::CSkillEffLayer(const SkillCast& cast, eng::Point place, float lane)
    : CSkillEffLayer(cast, place, lane,
                     isNamed(cast.skill->flyanimation()) ? cast.skill->flyanimation()
                                                         : cast.skill->castanimation()) {}

// Without a "fly" movement the effect is spent from the start. Members are initialised in the
// header's order, so m_figure already exists when m_isSpent asks it.
CSkillEffLayer::CSkillEffLayer(const SkillCast& cast, eng::Point place, float lane,
                               const std::string& figure)
    : m_cast(cast),
      m_figure(eng::make<eng::Armature>(figure)),
      m_speed(static_cast<float>(cast.skill->flyspeed())),
      m_lane(lane),
      m_isSpent(!m_figure->hasMovement("fly")) {
  if (!isNamed(figure)) eng::log("[error]CSkillEffLayer::LoadArmature, resPath is null! ");
  m_figure->setScaleX(cast.facing);
  add(m_figure);
  // This is the size before scaling, which is why stretchTo() and hasLeft() multiply it by
  // kFigureScale themselves.
  setSize(m_figure->size());
  setScale(kFigureScale);
  setPosition(place);
}

eng::Ref<CSkillEffLayer> CSkillEffLayer::Warning(const SkillCast& cast, eng::Point place) {
  const auto warning =
      eng::Ref<CSkillEffLayer>::adopt(new CSkillEffLayer(cast, place, place.y + 1, "warning"));
  warning->playInPlace();
  warning->m_state = FlyState::WARNING;
  return warning;
}

// --- Ways to start

void CSkillEffLayer::playInPlace() { m_figure->play("fly", Loop::Once); }

void CSkillEffLayer::stretchTo(float length) {
  // A width of 0 would be divided by below.
  if (size().width <= 0) return spend();
  // The node's own scale is divided out. If kFigureScale were 0.5, a figure 200 wide would need a
  // factor of 3 to cover 300.
  m_figure->setScaleX(m_cast.facing * length / (size().width * kFigureScale));
}

void CSkillEffLayer::flyAhead() { fly({m_cast.facing, 0}, FlyState::FLYING); }

void CSkillEffLayer::launchTo(eng::Point destination, CQStageEntity* target) {
  m_target = target;
  m_destination = destination;
  fly(destination - position(), FlyState::LAUNCHING);
}

void CSkillEffLayer::chase(CQStageEntity& target) {
  m_target = &target;
  fly(target.GetCenterPos() - position(), FlyState::CHASING);
}

void CSkillEffLayer::throwTo(eng::Point destination) {
  const bool bursts = m_cast.trigger() == SKILL_TRIGGER_THROWN;
  // FLYING lets it burst on whomever it meets on its way; a trap in LAUNCHING touches nobody until
  // it has landed.
  fly({m_cast.facing, 0}, bursts ? FlyState::FLYING : FlyState::LAUNCHING);
  const eng::Point way = destination - position();
  // Leaves before the divisions below, which need a speed and a way that are not 0.
  if (m_isSpent || way.x == 0) return spend();
  const float seconds = 1.2f * way.x / m_speed;  // below 0 to the left
  // The first part brakes, the second bends the path towards the destination's height. For a way
  // of (300, -72) at speed 300, seconds is 1.2 and the acceleration (-100, -100). To the left
  // seconds is negative, so the brake points right, while its square leaves the vertical part as
  // it is.
  m_acceleration = {-0.4f * m_speed / seconds, 2 * way.y / (seconds * seconds)};
  m_destination = destination;
}

void CSkillEffLayer::FlyToPosWithDir(eng::Point point) {
  eng::log("the scale is %f", m_cast.facing);
  const eng::Point way = point - position();
  const auto least = static_cast<float>(m_cast.skill->effectx());
  const auto most = static_cast<float>(m_cast.skill->effecty());
  const float ahead = std::max(way.x * m_cast.facing, least);
  // Facing left from (500, 100) towards (450, 300), with limits of 100 and 80, it flies to (400,
  // 180).
  launchTo(position() + eng::Point{ahead * m_cast.facing, std::clamp(way.y, -most, most)}, nullptr);
  // The figure is already mirrored by its facing, so the velocity is mirrored back before its
  // angle is taken; level flight to the left gives no rotation.
  m_figure->setRotation((m_velocity * m_cast.facing).angle());
}

void CSkillEffLayer::fly(eng::Point direction, FlyState state) {
  if (m_speed == 0) spend();  // it would never get anywhere
  // hasPassedDestination() measures the whole way from here.
  m_origin = position();
  m_velocity = direction.unit() * m_speed;
  m_state = state;
  m_figure->play("fly", Loop::Forever);
}

// --- On its way

void CSkillEffLayer::onKey(eng::Handler<CSkillEffLayer&, std::string_view> handler) {
  m_figure->onFrame({this, [this, handler](eng::Armature&, const eng::FrameEvent& event) {
                       forEachKey(event.text, [&](std::string_view key) { handler(*this, key); });
                     }});
}

void CSkillEffLayer::advance(float seconds) {
  setPosition(position() + m_velocity * seconds);
  if (m_state == FlyState::CHASING) return steer(seconds);
  if (m_state == FlyState::LANDED) m_waited += seconds;
  // Whatever flies straight ahead, stays in place or has landed has no destination and is done
  // here.
  if (!m_destination) return;
  if (hasPassedDestination()) return arrive();
  if (m_acceleration != eng::Point{}) fall(seconds);
}

void CSkillEffLayer::steer(float seconds) {
  const CQStageEntity* target = m_target.get();
  if (!target || target->checkIsDied()) return spend();
  const eng::Point toTarget = (target->GetCenterPos() - position()).unit();
  // The pull grows with the length of the frame: after 0.05 seconds it weighs as much as the
  // present velocity, 20 * 0.05 = 1.
  const eng::Point heading = (m_velocity + toTarget * (m_speed * kChasePull * seconds)).unit();
  // Grows by its own amount per second, cut to a whole number: 400 becomes 420 after 0.05 seconds,
  // but 50 stays 50 after a sixtieth.
  m_speed = std::min(std::trunc(m_speed * (1 + seconds)), kFastestChase);
  m_velocity = heading * m_speed;
  m_figure->setRotation(heading.angle() - kUp);
}

// What is thrown moves a second time in each frame. The distances in the tables count on that.
void CSkillEffLayer::fall(float seconds) {
  setPosition(position() + m_velocity * seconds);
  m_velocity += m_acceleration * seconds;
}

bool CSkillEffLayer::hasPassedDestination() const {
  const eng::Point way = *m_destination - m_origin;
  const eng::Point left = *m_destination - position();
  // On a straight way the product turns negative once the effect is beyond the point, so a long
  // frame that jumps over it still counts.
  if (m_acceleration == eng::Point{}) return way.dot(left) <= 0;
  // An arc that never gets far enough ends where it turns back.
  const bool isFarEnough = way.x * left.x <= 0 || way.x * m_velocity.x <= 0;
  // Both directions must be passed. When thrown at its own height, way.y is 0 and x alone decides.
  return isFarEnough && way.y * left.y <= 0;
}

void CSkillEffLayer::arrive() {
  const bool wasThrown = m_acceleration != eng::Point{};
  // A thrown effect keeps its x, since it comes down beyond the point, and takes only the height.
  // This must come before the reset, which clears the point.
  setPosition(wasThrown ? position().x : m_destination->x, m_destination->y);
  m_destination.reset();
  switch (m_cast.trigger()) {
    case SKILL_TRIGGER_CARRIER:
      playNamedSound(m_cast.skill->atksound());
      return end("spawn", FlyState::IN_PLACE);
    case SKILL_TRIGGER_AIMED:
      return end("spawn", FlyState::LANDED);
    case SKILL_TRIGGER_THROWN:
      return Boom(FlyState::DONE);
    case SKILL_TRIGGER_THROWN_TRAP:
      m_velocity = {};
      m_state = FlyState::LANDED;
      return m_figure->play("wait", Loop::Forever);
    default:
      // It keeps its velocity, and steer() bends it from the next frame on. Without a living
      // target it is spent there.
      m_state = FlyState::CHASING;
  }
}

// Stops for its last movement.
void CSkillEffLayer::end(std::string_view movement, FlyState state) {
  m_velocity = {};
  m_destination.reset();
  m_state = state;
  // Undoes the turning of the flight, so that the last movement plays upright.
  m_figure->setRotation(0);
  if (!m_figure->hasMovement(movement)) return spend();
  // Played once, so that isComplete() can end the effect; the flight itself loops.
  m_figure->play(movement, Loop::Once);
}

bool CSkillEffLayer::isOver() const {
  const auto patience = static_cast<float>(m_cast.skill->skillvalidtime());
  // A trap with a skillvalidtime of 5 is over after five seconds on the ground; with 0 it waits
  // without limit.
  const bool hasWaitedEnough = m_cast.trigger() == SKILL_TRIGGER_THROWN_TRAP &&
                               m_state == FlyState::LANDED && patience > 0 && m_waited >= patience;
  return m_isSpent || m_figure->isComplete() || hasWaitedEnough;
}

bool CSkillEffLayer::hasLeft(const eng::Rect& area) const {
  const eng::Size half = size() * (kFigureScale / 2);
  const bool isLeft = position().x + half.width < area.x;
  const bool isRight = position().x - half.width > area.right();
  // What is cast from beside the area may still come in.
  if (m_state == FlyState::FLYING) return m_velocity.x < 0 ? isLeft : isRight;
  const bool isAboveOrBelow =
      position().y + half.height < area.y || position().y - half.height > area.top();
  // In the other states it must be out at a side and also above or below, so one that only rises
  // over the top stays.
  return (isLeft || isRight) && isAboveOrBelow;
}

bool CSkillEffLayer::IsFollowType() const {
  return m_cast.trigger() == SKILL_TRIGGER_CARRIER || m_cast.trigger() == SKILL_TRIGGER_CHASERS;
}

int CSkillEffLayer::depth() const {
  using CInstanceUtils::GetZOrderByType;
  if (m_state == FlyState::WARNING) return GetZOrderByType(Z_MARKS, m_lane);
  // Shares its target's depth while it chases; once the target is gone, its lane decides.
  if (m_state == FlyState::CHASING && m_target) return m_target.get()->z();
  const bool rises = IsFollowType() && m_state == FlyState::LAUNCHING;
  // Just behind its caster while it rises from him.
  if (rises && m_cast.owner) return m_cast.owner.get()->z() - 1;
  return GetZOrderByType(Z_FIGURES, m_lane);
}

// --- Its touch

bool CSkillEffLayer::IsCollideType() const {
  return m_state == FlyState::CHASING || m_state == FlyState::FLYING ||
         (m_state == FlyState::LANDED && m_cast.trigger() == SKILL_TRIGGER_THROWN_TRAP);
}

eng::Point CSkillEffLayer::boxScale() const {
  // The x is negative when facing left and includes what stretchTo() did, so boxes are mirrored
  // and stretched with the picture.
  return eng::Point{m_figure->scaleX(), m_figure->scaleY()} * kFigureScale;
}

void CSkillEffLayer::PlayHitAnimation() {
  playNamedSound(m_cast.skill->atksound());
  // HITTING is what lets a blast's key frames hurt its whole area.
  end("hit", FlyState::HITTING);
}

// The state given decides whether key frames of the burst still hurt: HITTING for a trap, DONE for
// what has struck already.
void CSkillEffLayer::Boom(FlyState then) { end("boom", then); }
