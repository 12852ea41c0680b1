/*
 * Keeps the monsters by id, creates them when the server's news first name them, and sends this
 * client's reports back. News pass through initOneDummyEnemy, which finds or makes the monster;
 * then it either copies what is told or, if this client was given control of it, acts by itself.
 * The roster takes the figures and the map here merely watches them. Each frame update collects
 * arrivals and movements, while hurts gather until a timer or a death event sends them.
 */
#include "Classes/game/guardact/GuardMonsters.h"

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/map/OSDSceneInf.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/guardact/DummyEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/rules/Defence.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr uint32_t kFirstLanePlace = 6;
constexpr size_t kLaneWidth = 40;
constexpr float kLowestStart = 10;
constexpr Point kStartWithoutLane{800, 200};
constexpr float kLineOfTheBases = 150;
constexpr float kSecondsPerReport = 0.2f;

DailyActProxy& proxy() { return the<DailyActControl>().getProxy(); }

}  // namespace

// Takes the first placement with that number, turned from map into scene coordinates.
std::optional<Point> numberedPlace(const CBaseFightScene& scene, uint32_t number) {
  for (const CEnemyData* const placement : scene.getMap().MonsterData) {
    if (static_cast<uint32_t>(placement->Id) == number)
      return scene.placeOf(placement->X, placement->Y);
  }
  return std::nullopt;
}

// --- Finding and making

DummyEnemy* GuardMonsters::find(uint32_t id) const {
  const auto found = m_monsters.find(id);
  return found == m_monsters.end() ? nullptr : found->second.get();
}

// The one that there is, or a new one.
DummyEnemy* GuardMonsters::initOneDummyEnemy(uint32_t id, Point place, uint32_t level,
                                             uint32_t wave) {
  if (id > rules::kLastDefenceMonster) {
    log("[warn]GuardActScene::addMonster, invalid monster uin %u", id);
    return nullptr;
  }
  // Must precede the making: news that arrive late would otherwise bring a dead monster back.
  if (m_fallen.contains(id)) return nullptr;
  if (DummyEnemy* const known = find(id)) return known;

  com::cfg::vo::MonsterCfg row;
  // Anything but 0 is a failure code, and the row is then not used.
  if (const int failure = DummyEnemy::genMonsterCfg(id, level, wave, row)) {
    log("[trace]GuardActScene::initOneDummyEnemy, fail to get cfg,ret %d", failure);
    return nullptr;
  }
  const Ref<DummyEnemy> monster = make<DummyEnemy>(row, id, wave);
  monster->SetEnityPosition(place);
  // A monster that the roster refuses is not entered in the map, so the next news try again.
  if (!m_scene.roster().addMonster(*monster, false)) return nullptr;
  monster->face(-1);
  monster->AddEventListener(DummyEnemy::ENEMY_DIE_UP_DATA,
                            {this, &GuardMonsters::doUploadHitMonster});
  m_monsters[id] = monster.get();
  log("[trace]GuardActScene::initOneDummyEnemy pos, monster the pos x ==== %f, y ==== %f",
      monster->position().x, monster->position().y);
  return monster;
}

// Spreads the monsters of one lane in height, so that they do not all walk on one line. A place
// with y 100 gives 100 plus a random step; a sum of 0 or less becomes 10.
Point GuardMonsters::randMonsterPos(uint32_t lane) const {
  const auto start = numberedPlace(m_scene, kFirstLanePlace + lane);
  if (!start) {
    log("[error]GuardActScene::randMonsterPos,channel=%u", lane);
    return kStartWithoutLane;
  }
  const float y = start->y + static_cast<float>(CVLib::CRandom::Index(kLaneWidth));
  return {start->x, y > 0 ? y : kLowestStart};
}

// --- The server's news

void GuardMonsters::addMonster(const vmsg::CSOSDMonstersInfo& present) {
  log("[trace]GuardActScene::addMonster,id %u, channel %u,wave %u", present.monsterid(),
      present.channel(), present.wave());
  const Point told = pointOf(present.scenepoint());
  // A point of (0, 0) counts as no position told, and the monster then starts at its lane.
  const Point place = told == Point{} ? randMonsterPos(present.channel()) : told;
  DummyEnemy* const monster =
      initOneDummyEnemy(present.monsterid(), place, present.lv(), present.wave());
  if (!monster)
    return log("[error]GuardActScene::addMonster, monster is null,uin=%u,lv=%u,wave=%u",
               present.monsterid(), present.lv(), present.wave());
  // A monster with a lane is controlled by this client, which decides its actions; it must not
  // imitate the server's echo. Lane 0 counts too, as the test is whether there is a lane.
  if (!monster->getPosChannel()) monster->imitate(present.action(), DummyEnemy::kPlainAttack);
  // Comes last, because 0 hit points strike the monster off the map again.
  syncHP(present.monsterid(), present.hp());
}

void GuardMonsters::doControlNotify(const vmsg::CSCVZControlNotify& news) {
  for (const vmsg::CSVZControlMonsterInfo& given : news.monsters()) {
    log("[trace]GuardActScene::doControlNotify,ctrl monster %u,channel %u,lv=%u,wave=%u",
        given.monsterid(), given.channel(), given.lv(), given.wave());
    // Used only if the monster has to be made; one that is already there keeps its place.
    const Point place = randMonsterPos(given.channel());
    if (DummyEnemy* const monster =
            initOneDummyEnemy(given.monsterid(), place, given.lv(), given.wave()))
      monster->takeControl(static_cast<int>(given.channel()));
  }
}

void GuardMonsters::doMonstersInfoNotify(const vmsg::CSCVZMonsters& news) {
  for (const vmsg::CSCVZMonsterInfo& told : news.monsters()) {
    const Point place = pointOf(told.pos());
    DummyEnemy* const monster = initOneDummyEnemy(told.monsterid(), place, told.lv(), told.wave());
    if (!monster)
      return log("[error]GuardActScene::doMonstersInfoNotify, monster is null,uin=%u",
                 told.monsterid());
    // Its position comes from this client, and setting it back to an older one would make it jump.
    if (monster->getPosChannel()) continue;
    monster->SetEnityPosition(place);
    monster->imitate(told.action(), told.skillid());
  }
}

// Unlike a death this leaves no mark in m_fallen, so later news may make the monster again.
void GuardMonsters::remove(uint32_t id) {
  if (DummyEnemy* const monster = find(id)) m_scene.roster().remove(*monster);
  m_monsters.erase(id);
}

void GuardMonsters::syncHP(uint32_t id, uint64_t hp) {
  if (DummyEnemy* const monster = find(id)) {
    monster->SyncHP(hp);
    if (monster->isBoss() && hp > 0) m_scene.hud().showBoss(*monster);
  }
  // At 0 the id is marked even if the monster was never made here. If 7 is told dead first, a
  // later position for 7 makes nothing.
  if (hp > 0) return;
  m_monsters.erase(id);
  m_fallen.insert(id);
}

// The copy may still be a step away.
void GuardMonsters::endAtBase(uint32_t id) {
  log("[trace]GuardActScene::doDestroyBaseNotify, set enemy %u die", id);
  // Has to come before syncHP, which takes the id off the map, after which find gives null.
  if (DummyEnemy* const monster = find(id)) monster->arriveAtBase();
  syncHP(id, 0);
}

// --- This client's reports

void GuardMonsters::update(float seconds) {
  // All movements of a frame go out in one message, and none is sent if there is nothing to tell.
  vmsg::CSCVZMonsters reports;
  for (const auto& [id, watched] : m_monsters) {
    DummyEnemy* const monster = watched.get();
    if (!monster) continue;
    reportArrival(*monster);
    if (const auto report = monster->takeReport()) *reports.add_monsters() = *report;
  }
  if (!reports.monsters().empty()) proxy().sendSubmitMonsterPosRqst(reports);

  // The timer starts again from 0 and not from the surplus: with frames of 0.03 seconds the
  // seventh, at 0.21, sends the hurts.
  if ((m_sinceReport += seconds) < kSecondsPerReport) return;
  m_sinceReport = 0;
  doUploadHitMonster();
}

void GuardMonsters::reportArrival(DummyEnemy& monster) const {
  // The bases lie to the left, so an x of 150 or less is an arrival. The flag keeps one monster
  // from being reported again in every frame.
  if (monster.getIsArriveBase() || monster.position().x > kLineOfTheBases) return;
  monster.arriveAtBase();
  const std::optional<int> lane = monster.getPosChannel();
  log("[trace]enemy %u arrive base %d,isMyCtrl=%d", monster.getMonsterID(), lane.value_or(-1),
      lane.has_value());
  // Only the client that controls the monster tells the server; for the others it is a copy that
  // merely stops here.
  if (lane) proxy().sendDestroyBaseRqst(*lane);
}

// Runs by the timer and also on ENEMY_DIE_UP_DATA, so a death need not wait for the next turn. The
// hurts of one monster are already summed up.
void GuardMonsters::doUploadHitMonster() {
  if (m_unreported.empty()) return;
  vmsg::CSCVZHitMonsterRqst hits;
  hits.set_mp(m_scene.getMainHero().getEP());
  log("-------upload data--------");
  // The list is emptied as it is read, so no hurt is sent twice.
  for (const auto& [id, hurt] : std::exchange(m_unreported, {})) {
    vmsg::CSCVZMonsterHurt& hit = *hits.add_monsterhurt();
    hit.set_monsterid(id);
    // The message holds 32 bits. A sum of 5,000,000,000 is sent as 4,294,967,295, where a plain
    // cast would wrap round to 705,032,704.
    hit.set_hurt(static_cast<uint32_t>(std::min<uint64_t>(hurt, UINT32_MAX)));
    log("-monster id %u,hurt %u", id, hit.hurt());
  }
  log("----done----");
  proxy().sendHitMonsterRqst(hits);
}
