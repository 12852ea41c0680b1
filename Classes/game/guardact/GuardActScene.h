#pragma once
// The common defence: all players in the server's room hold five bases against the same waves. The
// server keeps the monsters' hit points and ends the fight; a fallen hero stands up again for free.
// The scene joins the room, waits until that is ready, and then hands the news to its parts.

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/guardact/GuardBases.h"
#include "Classes/game/guardact/GuardMonsters.h"
#include "Classes/game/guardact/GuardPlayers.h"

class CGuardActPrizeUI;
class CGuardActRankUI;
class CReviveLayer;

class GuardActScene : public CBaseFightScene {
public:
  // The running scene when it is the defence; else null.
  static GuardActScene* running();

  GuardActScene();
  ~GuardActScene() override;
  void onEntered() override;
  void update(float seconds) override;
  bool isShared() const override { return true; }

  // Any news of the defence.
  void hear(const vmsg::VLogicSvr2CliMsg& news);

private:
  // --- Building
  void loadMonsterRes() override;
  eng::Ref<HeroControl> makeControl() override;
  void initMap() override;
  void initMapUI() override;
  void initMonster() override;

  // --- The server's news
  void setRoomReady();
  void hearOfTheFight(const vmsg::CSCVZRespond& news);
  void doDestroyBaseNotify(const vmsg::CSCVZDestroyBaseNotify& news);
  void doHitedNotify(const vmsg::CSCVZHitedNotify& news);

  // --- The own hero
  void handleEnemyHarmValueEvent(CEnemy& monster, uint64_t damage) override;
  // The server counts the kills.
  void handleEnemyDieMovementEvent(CEnemy&) override {}
  void handleEnemyDieCompleteEvent(CEnemy& monster) override;
  void checkOwnHP();
  void reportOwnHP();
  void handleHeroKilledEvent() override;
  void onReviveDone();
  void showCover();

  // --- Ending
  void end(int text);
  void handlePauseClick() override;
  void handleGiveUpLogic() override { doGiveUP(); }
  void doHeroDieFail() override { doGiveUP(); }
  void doGiveUP();

  GuardBases m_bases{*this};
  GuardMonsters m_monsters{*this};
  GuardPlayers m_players{*this, m_monsters};
  eng::Ref<CGuardActPrizeUI> m_prize;
  eng::Ref<CGuardActRankUI> m_ranking;
  eng::Ref<CReviveLayer> m_cover;
  bool m_isRoomReady = false;
  int m_framesSinceHPCheck = 0;
};
