/*
 * Goes through the stage's fighters, removes the dead and hands the living to the hero or the
 * monster AI by their party and kind.
 */
#include "Classes/game/fight/ai/CInstanceAI.h"

#include "Classes/game/role/CMainHero.h"

namespace {

constexpr float kSecondsPerThought = 0.2f;

}  // namespace

void CInstanceAI::UpdateInstanceByAI() {
  // HeroAI uses the main hero without checking for null, so nobody thinks while there is none.
  if (!m_stage.getMainHero()) return;
  for (CQStageEntity& fighter : m_stage.getStageEntities()) {
    if (!fighter.GetIsControlledByAI() || fighter.mind.FAiTime < kSecondsPerThought) continue;
    fighter.mind.FAiTime = 0;
    // The player's own hero stays: he may be revived.
    if (fighter.getMyState() == ActionState::DEAD && &fighter != m_stage.getMainHero())
      m_stage.removeFighter(fighter);
    else if (!fighter.checkIsDied() && fighter.getArmature() && !fighter.isPaused())
      think(fighter);
  }
}

void CInstanceAI::think(CQStageEntity& fighter) {
  auto* const hero = dynamic_cast<CMainHero*>(&fighter);
  // On the enemy's side both kinds are steered, on the player's side only heroes.
  if (fighter.getRoleParty() == ROLE_PARTY_ENEMY) {
    if (hero)
      m_heroes.UpdateHostilePlayerByAI(*hero);
    else
      m_monsters.UpdateMonsterByAI(fighter);
  } else if (fighter.getRoleParty() == ROLE_PARTY_PLAYER && hero)
    m_heroes.UpdateFriendByAI(*hero);
}
