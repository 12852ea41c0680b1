/*
 * Decides whom an effect is meant for, gathers living fighters around a point, and tests whether a
 * close blow lands. The blow test goes from cheap to costly: the vertical distance, then the two
 * bones, then their boxes. Where a bone has no boxes, the fighters' sizes stand in for them.
 */
#include "Classes/game/fight/rules/Targets.h"

#include <cmath>

#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

// The armature is dereferenced unchecked, so the caller must have made sure that there is one.
const Bone* boneOf(const CQStageEntity& fighter, const char* role, const char* name) {
  Armature& body = *fighter.getArmature();
  const Bone* const bone = body.bone(name);
  if (!bone) {
    logOnce(
        "[CInstanceUtils::DoTwoEntityCollide]::the %s has no %s bone!!!!!!!!, the armature is %s",
        role, name, body.armatureName().c_str());
  }
  return bone;
}

// The offset of the movement's first key frame is added to the bone's rest position, and the
// body's scale applies to the sum, so a mirrored attacker strikes to his other side. Without that
// key frame the rest position alone counts.
BoxPlace placeOfBlow(const CQStageEntity& attacker, const Bone& bone) {
  const Armature& body = *attacker.getArmature();
  const KeyFrame* const first =
      CAnimationUtils::getFrameDataByFrameIdx(body, body.currentMovement(), bone.name(), 0);
  const Point joint = bone.restPosition() + (first ? first->offset : Point{});
  return {attacker.position() + Point{joint.x * body.scaleX(), joint.y * body.scaleY()},
          attacker.figure().scaleOnMap()};
}

}  // namespace

namespace CInstanceUtils {

bool IsTargetType(uint32_t type, uint32_t ownParty, uint32_t targetParty, bool isSelf) {
  switch (type) {
    case SKILL_TARGET_OWN_PARTY:
      return ownParty == targetParty;
    case SKILL_TARGET_OTHER_PARTY:
      return ownParty != targetParty;
    case SKILL_TARGET_SELF:
      return isSelf;
    // An unknown type reaches nobody.
    default:
      return false;
  }
}

// Targets come in the order of the list, not by nearness, and the pointers are borrowed from it.
std::vector<CQStageEntity*> GetSomeTargets(Point point, uint32_t party,
                                           const LiveList<CQStageEntity>& fighters, size_t count,
                                           float radius) {
  std::vector<CQStageEntity*> targets;
  for (CQStageEntity& fighter : fighters) {
    if (fighter.getRoleParty() != party || !fighter.getArmature() || fighter.checkIsDied())
      continue;
    if (fighter.position().distance(point) > radius) continue;
    targets.push_back(&fighter);
    // This is asked after adding, when the size is at least 1, so a count of 0 never matches and
    // the loop runs to the end.
    if (targets.size() == count) break;
  }
  return targets;
}

bool DoTwoEntityCollide(const CQStageEntity& attacker, const CQStageEntity& defender,
                        float yRange) {
  const Point apart = attacker.position() - defender.position();
  if (!attacker.getArmature() || !defender.getArmature() || std::abs(apart.y) > yRange)
    return false;
  const Bone* const blow = boneOf(attacker, "atker", "atk");
  // The defender's bone is sought only once the attacker's is found, so one call reports at most
  // one missing bone.
  const Bone* const body = blow ? boneOf(defender, "defender", "hurt") : nullptr;
  if (!body) return false;

  // One bone without boxes is enough to come here. An attacker 90 wide and a defender 60 wide then
  // meet when less than 45 + 20 = 65 apart, provided the height is within the attacker's damage
  // range as well.
  if (blow->contours().empty() || body->contours().empty()) {
    return std::abs(apart.y) <= attacker.skills().getDamageRange() &&
           std::abs(apart.x) < attacker.size().width / 2 + defender.size().width / 3;
  }
  return DoesContoursCollide(*blow, placeOfBlow(attacker, *blow), *body,
                             {defender.position(), defender.figure().scaleOnMap()});
}

}  // namespace CInstanceUtils
