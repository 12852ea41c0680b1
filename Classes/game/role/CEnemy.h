#pragma once
// A monster: a fighter made from a row of MonsterCfg for one placement of the map. The AI steers it
// from the start, unless it is put to sleep: then a line on the map or a hit wakes it.

#include <string>

#include "Classes/game/role/CQStageEntity.h"

struct CEnemyData;

class CEnemy : public CQStageEntity {
public:
  // The row need not outlive the call. Monsters that no map has placed have no placement.
  // LoadActionRes comes next.
  static eng::Ref<CEnemy> create(const com::cfg::vo::MonsterCfg& row, CEnemyData* placement);
  CEnemy(const com::cfg::vo::MonsterCfg& row, CEnemyData* placement);
  ~CEnemy() override;

  CEnemyData* getMonsterObj() const { return m_placement; }
  // Its picture beside a boss's bar.
  const std::string& getHeadRes() const { return m_headRes; }

  void SleepAct();
  // Gets up, or out of the car. The latter ends with ACTIVE_COMPLETE_EVENT.
  void Active();
  // False until it is up.
  bool getIsActivate() const { return m_isActivate; }

  using CQStageEntity::HurtWithDamage;
  void HurtWithDamage(float damage) override;
  void update(float seconds) override;

protected:
  void ShowHurt(uint64_t loss) override;
  void HandleEntityDeath() override { raise(DIE_COMPLETE_EVENT); }

private:
  bool appearsBy(MONSTER_APPEAR_TYPE type) const;
  void finishWaking();

  eng::Ref<CEnemyData> m_placement;
  std::string m_headRes;
  bool m_isWaking = false;
  bool m_isActivate = false;
};
