/*
 * Stops the fight, stages the win and calls back once all that was started has ended. A counter
 * holds how many endings are awaited, and the banner and the last monster's death report to the
 * same method in either order.
 */
#include "Classes/game/fight/scene/Victory.h"

#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"

namespace {
constexpr float kSlowMotion = 0.5f;
}

void Victory::celebrate(CEnemy* lastKill, eng::Handler<> then) {
  m_then = std::move(then);
  m_scene.stopFight();
  m_scene.hud().setAttackOpBtnVisible(false);
  m_scene.roster().forceOhterMonstersDie();

  CMainHero& hero = m_scene.getMainHero();
  hero.setIsInvincible(true);
  hero.winAct(true);
  if (CMainHero* const companion = m_scene.roster().getFriend()) companion->ForceIdle();

  CToolUtils::setTimeScale(kSlowMotion);
  AudioManager::stopAllEffects();
  AudioManager::playEffect("MissionComplete.ogg");

  // Set before either listener is attached, so that an ending reported at once is counted too: two
  // with a last kill, one for the banner alone.
  m_running = lastKill ? 2 : 1;
  if (lastKill)
    lastKill->AddEventListener(CEnemy::DIE_COMPLETE_EVENT, {this, &Victory::oneHasEnded});
  m_scene.hud().signs().showVictory({this, &Victory::oneHasEnded});
}

void Victory::oneHasEnded() {
  if (--m_running == 0) m_then();
}
