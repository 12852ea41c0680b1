/*
 * Moves a monster of the defence either by its own AI or by orders from outside. takeControl()
 * gives it a lane and turns the AI on; from then on takeReport() yields what the copies should do.
 * A copy has no lane, reports nothing and gets its orders through imitate() and SyncPos().
 * m_isToldToMarch links those orders to update(), which starts the walk once the monster stands
 * idle.
 */
#include "Classes/game/guardact/DummyEnemy.h"

#include "Classes/game/fight/scene/MonsterRows.h"
#include "Classes/rules/Defence.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr Point kTowardTheBases{-1, 0};
constexpr double kSecondsPerWalkReport = 1;

// Not by chance: it must be as fast on every screen.
uint32_t speedOf(uint32_t id, const vo::CVZMonsterWaveCfg& wave) {
  constexpr uint64_t kStride = 13;
  // A maximum below the minimum counts as equal to it, which leaves one choice and avoids a wrap
  // below zero. With speeds 40 to 60 there are 21 choices, so id 5 gives 65 % 21 = 2 and walks at
  // 42.
  const uint64_t choices =
      uint64_t{std::max(wave.maxspeed(), wave.minspeed())} - wave.minspeed() + 1;
  return wave.minspeed() + static_cast<uint32_t>(id * kStride % choices);
}

}  // namespace

int DummyEnemy::genMonsterCfg(uint32_t id, uint32_t level, uint32_t wave, vo::MonsterCfg& row) {
  const rules::DefenceMonster rows = rules::defenceMonster(level, wave);
  if (!rows.wave) {
    log("[warn]GuardActScene::genMonsterCfg, fail to find avatar,wave %u", wave);
    return 1;
  }
  if (!rows.strength) {
    log("[warn]GuardActScene::genMonsterCfg, fail to find CVZMonsterCfg,level %u", level);
    return 2;
  }
  if (!rows.look) {
    log("[warn]GuardActScene::genMonsterCfg, fail to find MonsterShowCfg,avatar %s",
        rows.wave->monsteravatar().c_str());
    return 3;
  }
  // This assignment replaces the whole row, so it has to come before the single fields are set. On
  // the failures above the row is left untouched.
  row = monsterLookOf(*rows.look, level);
  setStrength(row, *rows.strength, rows.level->defatts());
  row.set_initscale(rows.look->initscale());
  *row.mutable_actions() = rows.look->actions();
  row.set_minwalkspeed(speedOf(id, *rows.wave));
  // With equal limits no range is left to pick a speed from.
  row.set_maxwalkspeed(row.minwalkspeed());
  row.set_aiid(AI_MARCH_ON_BASE);
  return 0;
}

DummyEnemy::DummyEnemy(const vo::MonsterCfg& row, uint32_t id, uint32_t wave)
    : ServerKept(row, nullptr), m_id(id), m_wave(wave) {
  CQStageEntity::setIsControlledByAI(false);
}

void DummyEnemy::arriveAtBase() {
  m_hasArrived = true;
  // Otherwise update() would set it marching again as soon as it stands idle.
  m_isToldToMarch = false;
  setIsControlledByAI(false);
  ForceIdle();
}

// --- Of the client that controls it

// A copy may stand at the base already, and nobody has told the server yet.
void DummyEnemy::takeControl(int lane) {
  m_lane = lane;
  m_hasArrived = m_isToldToMarch = false;
  setIsControlledByAI(true);
  WalkWithDirection(kTowardTheBases);
}

void DummyEnemy::AttackWithSkillAtIdx(size_t index) {
  // Comparing before and after shows whether this very call began a cast; a refused skill or one
  // already running is not noted.
  const bool wasCasting = skills().isCasting();
  CEnemy::AttackWithSkillAtIdx(index);
  log("---DummyEnemy,skill idx %zu,total %zu", index, skills().cells().size());
  if (m_lane && !wasCasting && skills().isCasting()) m_unreportedSkill = index;
}

// Each cast; and its walk when that goes on, and now and then for who has come late.
std::optional<vmsg::CSCVZMonsterInfo> DummyEnemy::takeReport() {
  // Taking the skill out reports each cast once. Setting the time to 0 lets the next walk be
  // reported without waiting out the second.
  if (const auto skill = std::exchange(m_unreportedSkill, std::nullopt)) {
    m_nextWalkReport = 0;
    // With four skills, index 3 goes out as 100 and index 1 as 1; imitate() turns 100 back into
    // the last index.
    return reportOf(vmsg::MONSTER_ACTION_ATTACK,
                    *skill == plainAttack() ? kPlainAttack : static_cast<uint32_t>(*skill));
  }
  if (!m_lane || !IsWalking() || clock() < m_nextWalkReport) return std::nullopt;
  m_nextWalkReport = clock() + kSecondsPerWalkReport;
  return reportOf(vmsg::MONSTER_ACTION_WALK, kPlainAttack);
}

vmsg::CSCVZMonsterInfo DummyEnemy::reportOf(uint32_t action, uint32_t skill) const {
  vmsg::CSCVZMonsterInfo report;
  report.set_monsterid(m_id);
  report.mutable_pos()->set_xpos(static_cast<int32_t>(position().x));
  report.mutable_pos()->set_ypos(static_cast<int32_t>(position().y));
  report.set_action(action);
  report.set_skillid(skill);
  report.set_wave(m_wave);
  report.set_lv(getObj().Level);
  return report;
}

// --- Of a copy

void DummyEnemy::imitate(uint32_t action, uint32_t skill) {
  m_hasArrived = false;  // this copy may have run ahead
  m_isToldToMarch = action == vmsg::MONSTER_ACTION_WALK;
  if (action == vmsg::MONSTER_ACTION_ATTACK)
    castAsTold(skill == kPlainAttack ? plainAttack() : skill);
  else if (!m_isToldToMarch)
    log("[error]GuardActScene::addMonster,unknow action %u", action);
}

void DummyEnemy::SyncPos(Point place) {
  // A march order still standing would carry it on from the place once it is idle.
  m_isToldToMarch = false;
  WalkTo(place);
}

// As soon as it can: it may still be casting, or lie knocked down.
void DummyEnemy::update(float seconds) {
  const Keep kept(this);
  CEnemy::update(seconds);
  const bool isStanding = getMyState() == ActionState::IDLE || getMyState() == ActionState::BLIND;
  if (m_isToldToMarch && isStanding) WalkWithDirection(kTowardTheBases);
}

// --- Being hit

void DummyEnemy::HurtWithDamage(const CHurtDamageObj& hit) {
  // Must be set before the base class handles the hit, because isHurtForReal() and ShowHurt() read
  // it.
  m_lastAttacker = hit.atkRoleType;
  CQStageEntity::HurtWithDamage(hit);
}

void DummyEnemy::ShowHurt(uint64_t loss) {
  raise(ENEMY_HURT_EVENT);
  if (loss > 0 && m_lastAttacker == ROLE_HERO) raise(HERO_HARM_VALUE_EVENT, loss);
}
