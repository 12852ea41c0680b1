/*
 * Runs two waves at once: the one being fought, whose monsters are woken and counted down, and the
 * next, which is built piece by piece in m_next. prepareMonsterResByStatge() must fill that plan
 * before the first nextStage(); from then on nextStage() puts the plan on the map and draws the
 * following one itself. update() drives both the waking and the preparing.
 */
#include "Classes/game/endless/Waves.h"

#include <algorithm>
#include <cmath>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EndlessCfgMaster.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/MonsterRows.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CEnemy.h"
#include "engine/base/Log.h"

using namespace eng;
using CVLib::CRandom;

namespace {

constexpr Point kMargin{400, 100};  // between the columns and the ground's edges
constexpr unsigned kScatter = 50;
constexpr float kSecondsBetweenWakings = 0.5f;
constexpr int kWokenAtOnce = 2;

// The rounds repeat without end: with 5 rounds, wave 6 gives (6 - 1) % 5 = 0, the first again.
// Waves count from 1; a 0 would wrap around in the unsigned subtraction.
const vo::Round& roundOf(uint32_t wave) {
  const auto& rounds = the<CEndlessCfgMaster>().row().roundinfo();
  if (rounds.empty()) return vo::Round::default_instance();
  return rounds[static_cast<int>((wave - 1) % static_cast<uint32_t>(rounds.size()))];
}

// With 3 waves per level, waves 1 to 3 are level 1 and wave 4 is level 2. A 0 in the table keeps
// level 1 and avoids dividing by zero.
uint32_t levelOf(uint32_t wave) {
  const uint32_t wavesPerLevel = the<CEndlessCfgMaster>().row().addlev();
  return wavesPerLevel == 0 ? 1 : (wave - 1) / wavesPerLevel + 1;
}

bool rollPackage(uint32_t chance) { return chance >= CRandom::GetRandHaveMax(SYSTEM_RATIO_BASE); }

}  // namespace

Waves::Waves(CBaseFightScene& scene) : m_scene(scene) {}
Waves::~Waves() = default;

// --- The wave to come

void Waves::prepareMonsterResByStatge() {
  // Clears the counter, the timer and the list of prepared monsters along with the old round.
  m_next = {};
  m_next.round = roundOf(m_wave + 1);
  if (m_next.round.num() > 0) m_next.normal = drawLook(ROLE_MONSTER);
  if (m_next.round.extranum() > 0) m_next.extra = drawLook(m_next.round.extratype());

  const auto avatar = [](const Look& look) { return look ? look->avatar().c_str() : ""; };
  log("the stage idx is ==== %u, the normalStr is %s, the extralStr is %s", m_wave + 1,
      avatar(m_next.normal), avatar(m_next.extra));
}

Waves::Look Waves::drawLook(uint32_t monsterType) {
  // One look is drawn for a whole group, so all normal monsters of a wave are alike, and so are
  // all extra ones.
  const auto* const show = the<CMonsterShowCfgMaster>().GetMonsterShowCfgRand(monsterType);
  const Look look = show ? monsterRowOf(*show, levelOf(m_wave + 1)) : std::nullopt;
  if (!look) return look;
  log("the %s monster type is %u, avatar is %s", monsterType == ROLE_MONSTER ? "normal" : "extra",
      monsterType, look->avatar().c_str());
  return look;
}

void Waves::prepareInitMonster(float seconds) {
  if (m_next.counted == m_next.total()) return;
  // The extra 1 leaves a gap after the last monster: a time of 30 with 9 monsters gives 30 / 10 =
  // 3 seconds between two. The division drops fractions.
  const uint64_t interval = m_next.round.time() / (uint64_t{m_next.total()} + 1);
  if ((m_next.sincePrepared += seconds) <= static_cast<float>(interval)) return;
  m_next.sincePrepared = 0;
  prepareInitOneMonster();
}

void Waves::prepareInitOneMonster() {
  // Counted before the look is checked, so a missing look cannot keep the loop in nextStage() from
  // ending.
  const uint32_t index = m_next.counted++;
  const Look& look = index < m_next.round.num() ? m_next.normal : m_next.extra;
  if (!look) return;

  const Ref<CEnemyData> placement = make<CEnemyData>();
  placement->MonsterType = static_cast<int>(look->monstertype());
  placement->HasPackage = placement->MonsterType == ROLE_GREAT_BOSS &&
                          rollPackage(roundOf(std::max(m_wave, 1u)).extraprob());
  const Ref<CEnemy> monster = CEnemy::create(*look, placement);
  monster->SetEnityPosition(placeOf(index));
  // It stands idle until activeMonsterByTime() wakes it.
  monster->setIsControlledByAI(false);
  monster->skills().startCooling();
  m_next.prepared.push_back(monster);
}

// The first half stands on the left.
Point Waves::placeOf(uint32_t index) const {
  // Of 5 monsters, indexes 0 and 1 stand on the left and 2 to 4 on the right, where the rows start
  // from 0 again. The column of a valid index holds at least one monster, so the division below is
  // never by zero.
  const uint32_t onTheLeft = m_next.total() / 2;
  const bool isLeft = index < onTheLeft;
  const auto inColumn = static_cast<float>(isLeft ? onTheLeft : m_next.total() - onTheLeft);
  const auto row = static_cast<float>(isLeft ? index : index - onTheLeft);

  const Rect ground = m_scene.getStageRect();
  // A ground 800 high with 3 in the column gives (800 - 200) / 3 = 200 between rows. A ground
  // lower than both margins gives 0, and only the scatter parts them.
  const float step = std::floor(std::max(ground.height - 2 * kMargin.y, 0.f) / inColumn);
  return {isLeft ? kMargin.x : ground.right() - kMargin.x,
          kMargin.y + row * step + static_cast<float>(CRandom::GetRandHaveMax(kScatter))};
}

// --- The wave that is fought

void Waves::nextStage() {
  while (m_next.counted < m_next.total()) prepareInitOneMonster();
  // Only monsters that the roster accepts are counted. The count adds to survivors of earlier
  // waves, so isCleared() waits for those too.
  for (CEnemy* const monster : m_next.prepared) {
    if (m_scene.roster().addMonster(*monster, true)) ++m_monstersLeft;
  }
  ++m_wave;
  // Read from m_next before the last line of this method replaces the plan. A round without time
  // still lasts one second.
  m_endTime = m_scene.fightTime() + static_cast<float>(std::max(m_next.round.time(), 1u));
  m_hasMonsters = m_monstersLeft > 0;
  if (!m_hasMonsters) log("CEndlessFightScene:: error the monster num is zero");
  log("fightEndless now wave == %u, and the monster level == %u", m_wave, levelOf(m_wave));
  // Must follow the increment of m_wave, because it draws for m_wave + 1.
  prepareMonsterResByStatge();
}

void Waves::update(float seconds) {
  activeMonsterByTime(seconds);
  prepareInitMonster(seconds);
}

void Waves::activeMonsterByTime(float seconds) {
  if ((m_sinceWaking += seconds) <= kSecondsBetweenWakings) return;
  m_sinceWaking = 0;
  int woken = 0;
  // The search starts from the front each time and passes over those already awake, so monsters
  // wake in roster order.
  for (CQStageEntity& fighter : m_scene.roster().getStageEntities()) {
    if (!Roster::isEnemyMonster(fighter) || fighter.GetIsControlledByAI() || fighter.checkIsDied())
      continue;
    fighter.setIsControlledByAI(true);
    if (++woken == kWokenAtOnce) return;
  }
}

void Waves::countKill() {
  // The check keeps the unsigned count from wrapping below 0.
  if (m_monstersLeft > 0) --m_monstersLeft;
  log("the wave last monster num == %u", m_monstersLeft);
}

// Rounds up, and never goes below 0: with an end at 30.4 and a fight time of 10.7, 30.4 - 10 =
// 20.4 shows as 21.
uint32_t Waves::secondsLeft() const {
  return static_cast<uint32_t>(
      std::ceil(std::max(m_endTime - std::floor(m_scene.fightTime()), 0.f)));
}
