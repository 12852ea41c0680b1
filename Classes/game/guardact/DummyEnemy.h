#pragma once
// A monster of the common defence, which marches left along its lane. One client controls it: there
// the AI steers it, and it says when the others should hear of it. Everywhere else it is a copy
// that does as it is told. Only the own hero's hits count; those of other players come from the
// server.

#include <optional>

#include "Classes/ProtoDescCpp/CSCVZMsg.pb.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/ServerKept.h"

class DummyEnemy : public ServerKept<CEnemy> {
public:
  // A hit would have killed it: the server should hear of that at once.
  static constexpr std::string_view ENEMY_DIE_UP_DATA = "ENEMY_DIE_UP_DATA";

  // Fills the row and answers 0, or tells the log which table lacks something: 1 that of the waves,
  // 2 that of the levels, 3 that of the looks.
  static int genMonsterCfg(uint32_t id, uint32_t level, uint32_t wave,
                           com::cfg::vo::MonsterCfg& row);
  DummyEnemy(const com::cfg::vo::MonsterCfg& row, uint32_t id, uint32_t wave);

  uint32_t getMonsterID() const { return m_id; }
  bool getIsArriveBase() const { return m_hasArrived; }
  void arriveAtBase();

  // --- Of the client that controls it
  void takeControl(int lane);
  // Nothing for a copy.
  std::optional<int> getPosChannel() const { return m_lane; }
  // What the copies should do now; mostly nothing.
  std::optional<vmsg::CSCVZMonsterInfo> takeReport();

  // --- Of a copy
  static constexpr uint32_t kPlainAttack = 100;  // on the wire, for the last of its skills
  void imitate(uint32_t action, uint32_t skill);
  // It stays there until it hears more.
  void SyncPos(eng::Point place);

  using ServerKept::HurtWithDamage;
  void HurtWithDamage(const CHurtDamageObj& hit) override;
  void AttackWithSkillAtIdx(size_t index) override;
  void update(float seconds) override;

private:
  // Players are ranked by the whole strength of their hits.
  uint64_t lossBy(uint64_t damage) const override { return damage; }
  bool isHurtForReal() const override { return m_lastAttacker != ROLE_FRIEND; }
  void lastPointKept() override { raise(ENEMY_DIE_UP_DATA); }
  void ShowHurt(uint64_t loss) override;
  vmsg::CSCVZMonsterInfo reportOf(uint32_t action, uint32_t skill) const;
  size_t plainAttack() const { return skills().cells().size() - 1; }

  const uint32_t m_id;
  const uint32_t m_wave;
  std::optional<int> m_lane;
  bool m_hasArrived = false;
  bool m_isToldToMarch = false;
  int32_t m_lastAttacker = 0;  // his ROLE_TYPE; what lingers after a hit is his as well
  std::optional<size_t> m_unreportedSkill;
  double m_nextWalkReport = 0;
};
