#pragma once
// One trap on the ground, a row of TrapCfg. It idles in its figure's "fly" and attacks with "die":
// every so many seconds, or once when it is stepped on. Traps tells whom its key frames hurt.

#include "Classes/CfgDescCpp/TrapCfg.pb.h"
#include "Classes/game/fight/ground/CBaseSceneItem.h"

class CSceneTrap : public CBaseSceneItem {
public:
  using Row = com::cfg::vo::TrapCfg;

  CSceneTrap(const Row& row, uint32_t party);

  // The handler hears each key frame that hurts.
  void arm(bool fromStart, eng::Handler<CSceneTrap&> onHitKey);
  const Row& row() const { return m_row; }

  // Attacks when its time has come.
  void wait(float seconds);
  // Attacks for the last time.
  void spring();
  bool isAttacking() const { return m_isAttacking; }

  // Whether it may still hurt somebody; counts it when it may.
  bool takeDamageCnt();
  void resetDamageCnt() { m_damageCnt = m_row.damgecnt(); }

protected:
  virtual void Attack();
  void Idle() override;

private:
  const Row& m_row;
  uint32_t m_damageCnt;
  float m_sinceAttack = 0;
  bool m_isAttacking = false;
};

// Lurks unseen at the screen's edge. A bar blinks over its lane, and then it strikes with "fly".
class CPunctureTrap : public CSceneTrap {
public:
  static constexpr char kWarningPicture[] = "ui_v2/manteng_warning.png";

  using CSceneTrap::CSceneTrap;

private:
  void Attack() override;
  void AttackAfterWarn();
  void Idle() override;
};
