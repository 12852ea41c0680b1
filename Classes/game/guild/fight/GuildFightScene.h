#pragma once
// The guild's two fights: one screen of monsters that stand still, and come back to their places
// after they have died. The player deals what damage he can until the time is up, is told how much
// that was, and goes back to the city; the server hears nothing of it. The two differ only in their
// row of GuildActCfg.

#include <vector>

#include "Classes/game/fight/CBaseFightScene.h"

class BaseLayout;

class GuildFightScene : public CBaseFightScene {
public:
  ~GuildFightScene() override;

  std::optional<com::cfg::vo::MonsterCfg> monsterRow(const CEnemyData&) const override {
    return m_monsterRow;
  }
  void handleEnemyHarmValueEvent(CEnemy& monster, uint64_t damage) override;
  void handleEnemyDieCompleteEvent(CEnemy& monster) override;
  void handleHeroKilledEvent() override { doHeroDieFail(); }
  void onEntered() override;

protected:
  explicit GuildFightScene(uint32_t activityID);

private:
  struct EmptyPlace {
    eng::Ref<CEnemyData> placement;
    float refillTime;
  };

  void loadMonsterRes() override;
  void setMapRes() override;
  void initMap() override;
  void initMapUI() override;
  void initMonster() override;
  void brushMonsterLogic(float seconds) override;
  void updateInstnaceByAI() override {}
  void handlePassLogic() override;
  void showTimeLeft();
  void handleGameOver() override;
  void leaveWhenRead();

  const uint32_t m_activityID;
  uint32_t m_timeLimit = 0;  // seconds
  std::optional<com::cfg::vo::MonsterCfg> m_monsterRow;
  std::vector<EmptyPlace> m_emptyPlaces;
  eng::Ref<BaseLayout> m_info;
  int m_shownSeconds = -1;
  uint64_t m_damage = 0;
};

class CGuildThiefDefScene : public GuildFightScene {
public:
  CGuildThiefDefScene() : GuildFightScene(1) {}
};

class CGuildBalkCleanScene : public GuildFightScene {
public:
  CGuildBalkCleanScene() : GuildFightScene(2) {}
};
