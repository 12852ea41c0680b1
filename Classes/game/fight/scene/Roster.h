#pragma once
// Who fights: the hero, other heroes and the monsters. Whoever is put on the map here has its
// shots, blows and skills count, is kept on the ground, and is reported to the scene when it is
// hurt or falls. When monsters come is the business of Arrivals.

#include "Classes/basic/tool/LiveList.h"
#include "engine/base/Types.h"

class CBaseFightScene;
class CEnemy;
class CMainHero;
class CQStageEntity;
struct CEnemyData;
struct CQStageEntityObj;

class Roster : public eng::Object {
public:
  explicit Roster(CBaseFightScene& scene);
  ~Roster() override;

  // --- Coming and going
  // The player's hero, who appears at heroStart(). False when he has no figure.
  bool initMainHero();
  eng::Point heroStart() const;
  // A companion or an opponent. The AI does not steer him yet. Null when he has no figure.
  CMainHero* addHero(const CQStageEntityObj& record, eng::Point place);
  // Adds the monster that the scene makes of the placement. It plays its own way of appearing, or
  // just stands there. Null when it has no row or no figure.
  CEnemy* addOneMonster(CEnemyData& placement, bool emerge);
  // For those that a mode has made and placed itself. False when it has no figure.
  bool addMonster(CEnemy& monster, bool emerge);
  bool addFighter(CQStageEntity& fighter, bool emerge);
  // Out of the fight for a while, and in again: it stays on the map meanwhile.
  void delist(CQStageEntity& fighter) { m_fighters.remove(fighter); }
  void enlist(CQStageEntity& fighter);
  // Off the map, with what it blocked.
  void remove(CQStageEntity& fighter);

  // --- Who is there
  LiveList<CQStageEntity>& getStageEntities() { return m_fighters; }
  CMainHero* getMainHero() const { return m_hero; }
  // The hero's companion, or null.
  CMainHero* getFriend() const;
  static bool isEnemyMonster(const CQStageEntity& fighter);
  size_t getMonsterNumOnStage() const { return m_fighters.count(isEnemyMonster); }
  bool checkMonsterOnStage(const CEnemyData& placement) const;

  // --- The frame
  void updateMainHeroPosition();
  void keepSteeredOnTheGround();

  // --- All but the hero
  void pauseAllMonsters();
  void resumeAllMonsters();
  // They stand still, while what hangs on them goes on.
  void stopAllMonsters();

  // --- All enemies
  void clearAllMonsters();
  // Silently; each counts as a kill.
  void forceOhterMonstersDie();

private:
  void forOthers(void (CQStageEntity::*act)());
  void report(CEnemy& monster);

  CBaseFightScene& m_scene;
  LiveList<CQStageEntity> m_fighters;
  eng::Ref<CMainHero> m_hero;
  eng::Point m_heroStood;  // at the end of the last frame
};
