#pragma once
// The player's own view of the war against the world boss: he is alone with it, tells the server
// twice a second what he has dealt, and hears what is left after everybody's hits. Only the server
// ends the war; a fallen hero stands up again. CBossWarControl passes the news on.

#include "Classes/ProtoDescCpp/CSBossChallengeMsg.pb.h"
#include "Classes/basic/tool/Watched.h"
#include "Classes/game/fight/CBaseFightScene.h"

class CBossWarInfoLayout;
class CDummyBoss;
class CHeroReviveLayer;
class CountdownCover;

class CBossWarFightScene : public CBaseFightScene {
public:
  static constexpr unsigned kSceneID = 100001;

  CBossWarFightScene();
  ~CBossWarFightScene() override;
  void onEntered() override;
  void update(float seconds) override;
  bool isShared() const override { return true; }

  // --- The server's news
  void doDamageNotify(const vmsg::CSBossChallengeDamageNotification& news);
  void onBuyReviveCallBack();
  void doWarOver(bool isBossKilled);

  // The weapon's skill is cast: what was dealt so far is reported without it.
  void beginSkillReport();

private:
  // --- Building
  std::optional<com::cfg::vo::MonsterCfg> monsterRow(const CEnemyData& placement) const override;
  eng::Ref<HeroControl> makeControl() override;
  void initMap() override;
  void initMapUI() override;
  void initMonster() override;

  // --- Running
  void showCover(CountdownCover& cover, int64_t seconds);
  void startUpdate() override;
  void handleEnemyHarmValueEvent(CEnemy&, uint64_t damage) override { m_unreported += damage; }
  void handleEnemyDieMovementEvent(CEnemy&) override {}
  void handleEnemyDieCompleteEvent(CEnemy&) override {}
  void handleHeroKilledEvent() override;
  void handleHeroReviveEvent();
  void handlePauseClick() override;
  void handleGiveUpLogic() override {}
  void doUploadHitMonster();
  void showDamageEff(uint64_t damage);

  const uint32_t m_bossID;  // today's row of NihilityMonsterShowCfg
  eng::Ref<CDummyBoss> m_boss;
  eng::Ref<CBossWarInfoLayout> m_log;
  eng::Ref<CHeroReviveLayer> m_revival;
  Watched<CountdownCover> m_cover;  // the wait for the start, or for the revival
  uint64_t m_shownHP = 0;           // when the last number floated
  uint64_t m_unreported = 0;
  bool m_hasUsedSkill = false;
  float m_sinceReport = 0;
};
