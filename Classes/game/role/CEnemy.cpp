/*
 * Adds sleeping and waking to the common fighter. SleepAct takes the AI away and holds the monster
 * in EMERGING if it has a sleep movement; Active starts the waking, and update calls finishWaking
 * once that movement is no longer played. The placement, which may be null, decides whether a hit
 * wakes or hurts and whether some events are raised.
 */
#include "Classes/game/role/CEnemy.h"

#include "Classes/CfgDescCpp/MonsterCfg.pb.h"
#include "Classes/basic/map/Placements.h"
#include "Classes/game/fight/rules/HitGeometry.h"

using namespace eng;

namespace {

CQStageEntityObj recordOf(const com::cfg::vo::MonsterCfg& row) {
  CQStageEntityObj record;
  record.setInfoByMonsterCfg(row);
  return record;
}

}  // namespace

Ref<CEnemy> CEnemy::create(const com::cfg::vo::MonsterCfg& row, CEnemyData* placement) {
  return make<CEnemy>(row, placement);
}

CEnemy::CEnemy(const com::cfg::vo::MonsterCfg& row, CEnemyData* placement)
    : CQStageEntity(recordOf(row), row.avatar(), kFigureScale),
      m_placement(placement),
      m_headRes(row.headimg()) {
  setName(row.monstername());
  mind.AIType = row.aiid();
  mind.PatrolArea = static_cast<float>(row.patrolarea());
  mind.IsNeedPath = row.walktype() == 1;
  CQStageEntity::setIsControlledByAI(true);
}

CEnemy::~CEnemy() = default;

bool CEnemy::appearsBy(MONSTER_APPEAR_TYPE type) const {
  return m_placement && m_placement->Type == type;
}

void CEnemy::SleepAct() {
  m_isActivate = false;
  setIsControlledByAI(false);
  figure().showBar(false);
  if (!figure().play("sleep", Armature::Loop::Forever)) return;
  enter(ActionState::EMERGING);
  setShadowVisiable(false);
}

void CEnemy::Active() {
  if (m_isWaking || checkIsDied()) return;
  m_isWaking = true;
  // Without such a movement it stands at once, and the next update finishes the waking all the
  // same.
  if (figure().play("activate", Armature::Loop::Once)) return enter(ActionState::EMERGING);
  ForceIdle();
}

// Whatever has ended the movement, or whether there was one at all.
void CEnemy::update(float seconds) {
  const Keep kept(this);
  CQStageEntity::update(seconds);
  if (m_isWaking && !figure().plays("activate")) finishWaking();
}

void CEnemy::finishWaking() {
  m_isWaking = false;
  m_isActivate = true;
  // Killed while getting up, it counts as active but gets neither the AI nor its bar back.
  if (checkIsDied()) return;
  setIsControlledByAI(true);
  figure().showBar(!isBoss());
  setShadowVisiable(true);
  if (!appearsBy(MONSTER_APPEAR_SLEEPING)) raise(ACTIVE_COMPLETE_EVENT);
}

void CEnemy::HurtWithDamage(float damage) {
  // The blow that wakes a sleeper costs it nothing, nor do those that land before it is up.
  if (appearsBy(MONSTER_APPEAR_SLEEPING) && !m_isActivate) return Active();
  CQStageEntity::HurtWithDamage(damage);
}

void CEnemy::ShowHurt(uint64_t loss) {
  raise(ENEMY_HURT_EVENT);
  // Those who come back for ever would be an endless source of points.
  if (loss > 0 && !appearsBy(MONSTER_APPEAR_ONE_BY_ONE)) raise(HERO_HARM_VALUE_EVENT, loss);
}
