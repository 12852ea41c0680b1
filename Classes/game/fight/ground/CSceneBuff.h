#pragma once
// One pickup or pool on the ground, a row of FloorBuffCfg. It is gone when its time is over or it
// has been picked up; FloorBuffs decides what a touch does.

#include "Classes/CfgDescCpp/FloorBuffCfg.pb.h"
#include "Classes/game/fight/ground/CBaseSceneItem.h"

class CSceneBuff : public CBaseSceneItem {
public:
  using Row = com::cfg::vo::FloorBuffCfg;

  CSceneBuff(const Row& row, uint32_t party) : CSceneBuff(row, party, row.res()) {}

  using CBaseSceneItem::appear;
  const Row& row() const { return m_row; }
  virtual void age(float seconds);
  // It has been picked up.
  virtual void Die();
  bool getIsDie() const { return m_isDie; }

protected:
  CSceneBuff(const Row& row, uint32_t party, const std::string& figure)
      : CBaseSceneItem(figure, party), m_row(row) {}

private:
  const Row& m_row;
  float m_age = 0;
  bool m_isDie = false;
};

// A weapon that hovers above a ring, and waits for as long as it takes.
class CWeaponBuff : public CSceneBuff {
public:
  static constexpr const char* WEAPON_BUFF_BOTTOM_RES = "sk00003";

  CWeaponBuff(const Row& row, uint32_t party) : CSceneBuff(row, party, WEAPON_BUFF_BOTTOM_RES) {}

  void age(float) override {}
  void Die() override;

private:
  void Idle() override;

  eng::Ref<eng::Armature> m_weapon;
};
