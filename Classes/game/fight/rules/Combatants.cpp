/*
 * Copies what the damage and collision rules need out of a live fighter into plain values, so that
 * those rules never have to ask him.
 */
#include "Classes/game/fight/rules/Combatants.h"

#include "Classes/game/role/CQStageEntity.h"

CEntityFightInfoBrief CInstanceUtils::BuildEntityFightInfoBrief(const CQStageEntity& attacker) {
  return {.effAtk = attacker.getEffAtk(),
          .atkType = attacker.GetAtkType(),
          .atkMagicType = attacker.GetAtkMagicType(),
          .magicAtkRatio = attacker.GetMagicAtkRatio(attacker.GetAtkMagicType()),
          .level = attacker.getLevel()};
}

// The magic defence is looked up for the attack's own element, so the result fits only attacks of
// that element.
Defence defenceOf(const CQStageEntity& fighter, const CEntityFightInfoBrief& against) {
  return {.effDef = fighter.getEffDef(),
          .armorType = fighter.GetArmorType(),
          .magicDefRatio = fighter.GetMagicDefRatio(against.atkMagicType),
          .level = fighter.getLevel()};
}

HitPart hurtPartOf(const CQStageEntity& fighter) {
  eng::Armature* body = fighter.getArmature();
  if (!body) return {};
  const eng::Bone* bone = body->bone("hurt");
  if (!bone) bone = body->bone(body->currentMovement());
  if (!bone) return {};
  const eng::Point scale = eng::Point{body->scaleX(), body->scaleY()} * fighter.getBaseScale();
  // The place is a copy of where he stands now, while the bone is borrowed from his armature.
  return {bone, {fighter.position() + bone->restPosition(), scale}};
}

// A party that is not the player's, even an unknown one, gets the player's as its opponent.
uint32_t otherParty(uint32_t party) {
  return party == ROLE_PARTY_PLAYER ? ROLE_PARTY_ENEMY : ROLE_PARTY_PLAYER;
}
