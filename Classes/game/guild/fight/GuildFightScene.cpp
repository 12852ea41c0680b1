/*
 * Runs a timed fight against monsters that stand still, and adds up the damage done. Loading reads
 * the time limit and builds one monster row for the player's level, which then serves every
 * placement on the map. During the fight, a death puts the placement on a waiting list,
 * brushMonsterLogic refills it when its time has come, and handlePassLogic ends the fight when
 * time is up. The end shows the total in a dialog, and the scene is left once that is closed.
 */
#include "Classes/game/guild/fight/GuildFightScene.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GuildActCfgMaster.h"
#include "Classes/CfgMaster/GuildActHpCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/MonsterRows.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CEnemy.h"

using namespace eng;

namespace {

constexpr uint32_t kHPForALevel = 100;  // beyond the table
constexpr int kOverText = 331;
constexpr float kSecondsBetweenLooks = 0.1f;

// It only has hit points: it neither walks nor strikes.
std::optional<vo::MonsterCfg> genMonsterCfg(uint32_t level, const std::string& showID) {
  // Without a look there is nothing to show, so the caller gets no row and fails the loading.
  // Missing strength is no such failure, as it can be computed.
  const auto* const look = the<CMonsterShowCfgMaster>().GetMonsterShowCfgByShowID(showID);
  if (!look) return std::nullopt;
  const auto* const strength = the<CGuildActHpCfgMaster>().GetGuildActHpCfgByID(level);
  vo::MonsterCfg row = monsterLookOf(*look, level);
  // The table decides where it has a row for the level. Elsewhere level 120, for example, gets 120
  // * 100 = 12000 hit points.
  row.set_hp(strength ? strength->hp() : level * kHPForALevel);
  row.set_highspeed(0);
  row.set_minwalkspeed(0);
  row.set_maxwalkspeed(0);
  return row;
}

}  // namespace

GuildFightScene::GuildFightScene(uint32_t activityID) : m_activityID(activityID) {}
GuildFightScene::~GuildFightScene() = default;

// --- Building

void GuildFightScene::loadMonsterRes() {
  const auto* const activity = the<CGuildActCfgMaster>().GetGuildActCfgByID(m_activityID);
  if (!activity) return failLoading();
  // Has to be known before initMapUI, which already shows the time left.
  m_timeLimit = activity->time();
  m_monsterRow =
      genMonsterCfg(static_cast<uint32_t>(the<UserObj>().info.level), activity->avatar());
  if (!m_monsterRow) return failLoading();
  loader().loadMonsterResByCfg(*m_monsterRow);
}

void GuildFightScene::setMapRes() {
  CBaseFightScene::setMapRes();
  m_res.isMid2Still = true;
}

void GuildFightScene::initMap() {
  CBaseFightScene::initMap();
  playOnFirst(getMap().ScreenW);
}

void GuildFightScene::initMapUI() {
  CBaseFightScene::initMapUI();
  m_info = make<BaseLayout>("ui_v2/guild_fight_info_ui.ExportJson");
  // m_shownSeconds starts at -1, which no time left can equal, so this first call does write the
  // label.
  showTimeLeft();
  hud().addAtTop(*m_info);
}

void GuildFightScene::initMonster() {
  for (CEnemyData* const placement : getMap().MonsterData)
    roster().addOneMonster(*placement, false);
}

void GuildFightScene::onEntered() {
  CBaseFightScene::onEntered();
  countDownToFight();
}

// --- Running

void GuildFightScene::handleEnemyHarmValueEvent(CEnemy&, uint64_t damage) {
  m_damage += damage;
  m_info->widget<ui::Label>("damage_txt").setText(std::to_string(m_damage));
}

void GuildFightScene::handleEnemyDieCompleteEvent(CEnemy& monster) {
  CEnemyData* const placement = monster.getMonsterObj();
  // Both times are in seconds of the fight: a monster that dies at 12.5 with an Inter of 5 is due
  // again at 17.5. The placement is noted before the base class handles the death, so the monster
  // is not needed afterwards.
  m_emptyPlaces.push_back({placement, fightTime() + static_cast<float>(placement->Inter)});
  CBaseFightScene::handleEnemyDieCompleteEvent(monster);
}

void GuildFightScene::brushMonsterLogic(float) {
  // The test also puts the new monster in place. That works because erase_if tests each entry
  // exactly once, so a due place is filled once and then forgotten. Nothing called from here may
  // add to m_emptyPlaces, as the list is being rearranged.
  std::erase_if(m_emptyPlaces, [this](const EmptyPlace& place) {
    const bool isDue = fightTime() >= place.refillTime;
    if (isDue) roster().addOneMonster(*place.placement, false);
    return isDue;
  });
}

void GuildFightScene::handlePassLogic() {
  showTimeLeft();
  // Whole seconds are compared, and the limit itself still counts: with a limit of 60 the fight
  // goes on through 60.9 and ends at 61.
  if (static_cast<uint32_t>(fightTime()) <= m_timeLimit) return;
  log("the thief act time is out!!!!!!!!");
  handleGameOver();
}

void GuildFightScene::showTimeLeft() {
  // Subtracted as signed numbers, so that a time past the limit becomes negative and is raised to
  // 0 instead of wrapping round to a huge value.
  const int left = std::max(static_cast<int>(m_timeLimit) - static_cast<int>(fightTime()), 0);
  // Called again and again during the fight; the label is written only when the whole second
  // differs from the one shown.
  if (std::exchange(m_shownSeconds, left) != left)
    m_info->widget<ui::Label>("time_txt").setText(TimeEx::getStringTimeForInt(left, "ms"));
}

void GuildFightScene::handleGameOver() {
  CBaseFightScene::handleGameOver();
  the<CommonDialog>().show(CVLib::formatText(TextStr(kOverText), std::to_string(m_damage)));
  // The dialog is opened first, since the check would otherwise find none open and leave at once.
  // It is repeated ten times a second.
  schedule(kSecondsBetweenLooks, {this, &GuildFightScene::leaveWhenRead});
}

// However the dialog was closed.
void GuildFightScene::leaveWhenRead() {
  if (the<CommonDialog>().isOpen()) return;
  // Stopped before leaving, so that the return to the city is asked for only once.
  unschedule({this, &GuildFightScene::leaveWhenRead});
  the<CityControl>().returnToCity();
}
