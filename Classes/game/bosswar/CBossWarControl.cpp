/*
 * Turns the server's answers into steps of the war: it stores the war's data, enters the scene,
 * passes news on and opens the closing panel. Answers can arrive when the scene is gone or the
 * fight is decided, so the handlers that touch the scene ask undecidedWar first and drop what
 * comes too late.
 */
#include "Classes/game/bosswar/CBossWarControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BossChallengeInstanceCfgMaster.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/bosswar/CBossWarFightScene.h"
#include "Classes/game/bosswar/CBossWarOverPanel.h"
#include "Classes/game/bosswar/CBossWarQuitPanel.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/dailyact/DailyActPanel.h"

namespace {

// Null when no war is being fought, or no longer.
CBossWarFightScene* undecidedWar() {
  // The cast gives null for a different running scene.
  auto* const scene = dynamic_cast<CBossWarFightScene*>(BaseScene::running());
  return scene && !scene->isFightOver() ? scene : nullptr;
}

}  // namespace

const vo::BossChallengeCfg& CBossWarControl::costs() {
  const auto* const row =
      the<CBossChallengeInstanceCfgMaster>().GetBossChallengeCfgByType(vmsg::BOSS_CHALLENGE_WORLD);
  // Callers get a reference either way; without a row its fields read their defaults.
  return row ? *row : vo::BossChallengeCfg::default_instance();
}

CBossWarQuitPanel& CBossWarControl::getQuitPanel() { return m_quitPanel.get(); }

void CBossWarControl::leave() {
  BasePanel::closeLoading();
  // Ends the fight as not won before going back. After a decided war this step is skipped.
  if (CBossWarFightScene* const scene = undecidedWar()) scene->doWarOver(false);
  the<CityControl>().returnToCity();
}

void CBossWarControl::doAttendOrLeave(uint32_t attends) {
  // Joining only asks for the war's data; the scene follows in doQueryBossChallenge. Values other
  // than 0 and 1 do nothing.
  if (attends == 1) m_proxy.sendQueryBossChallengeRqst();
  if (attends == 0) leave();
}

void CBossWarControl::doDelegateRsp(uint32_t delegated) {
  the<DailyActControl>().getDailyActPanel().updateWorldBossActItem(delegated);
}

void CBossWarControl::doQueryBossChallenge(const vmsg::CSBossChallengeInfo& war) {
  // Must be stored before the scene is entered, which reads the boss's level, HP and the starting
  // time from it.
  m_war = war;
  BasePanel::closeLoading();
  SceneManager::sharedSceneManager().enterScene(CBossWarFightScene::kSceneID);
}

void CBossWarControl::doReliveRsp() {
  BasePanel::closeLoading();
  if (CBossWarFightScene* const scene = undecidedWar()) scene->onBuyReviveCallBack();
}

void CBossWarControl::doDamageNotify(const vmsg::CSBossChallengeDamageNotification& news) {
  if (CBossWarFightScene* const scene = undecidedWar()) scene->doDamageNotify(news);
}

void CBossWarControl::doStateNotify(const vmsg::CSBossChallengeStateNotification& news) {
  CBossWarFightScene* const scene = undecidedWar();
  if (!scene || news.state() != vmsg::BOSS_CHALLENGE_STAT_OVER) return;
  scene->cleanUI();  // whatever the player was being asked
  // The mere presence of this field counts as a kill, whatever it contains.
  scene->doWarOver(news.has_additionalmsg1());
  m_overPanel.get().open();
  m_overPanel.get().updateUI(news);
}
