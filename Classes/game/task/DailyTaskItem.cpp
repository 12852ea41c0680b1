/*
 * Shows one daily task and answers two taps: on the item, which claims a finished task, and on the
 * button, which leads to the place where the task is done. Two tables drive it, one from the
 * task's system type to a place, the other from an award type to its icon and amount. updateUI()
 * keeps the task, and both taps work from that copy.
 */
#include "Classes/game/task/DailyTaskItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DailyTaskAwardCfgMaster.h"
#include "Classes/CfgMaster/DailyTaskCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/task/TaskPanel.h"
#include "Classes/rules/Tasks.h"

using namespace eng;

namespace {

// Where the tasks are done. Two need no entry, and are always open.
constexpr struct Place {
  vmsg::DAILY_SYS_TYPE sysType;
  unsigned entryID;
  // When set, it is called in place of entering by entryID, which then means nothing.
  void (*go)() = nullptr;
} kPlaces[] = {
    {vmsg::DAILY_SYS_WAR_MAP, 0, [] { the<CityControl>().moveToBattlePortal(); }},
    {vmsg::DAILY_SYS_TOWER, ENTRY_TOWER},
    {vmsg::DAILY_SYS_EQUIPMENT, ENTRY_EQUIPMENT},
    {vmsg::DAILY_SYS_WEAPONS, ENTRY_WEAPONS_GROUP},
    {vmsg::DAILY_SYS_FRIENDS, ENTRY_FRIENDS},
    {vmsg::DAILY_SYS_BUY_MANUAL, 0, [] { the<ManualControl>().offerManual(); }},
    {vmsg::DAILY_SYS_GUILD, ENTRY_GUILD},
    {vmsg::DAILY_SYS_ATTR_STRENGTHEN, ENTRY_ELEMENTS},
    {vmsg::DAILY_SYS_LOTTERY, ENTRY_LOTTERY},
    {vmsg::DAILY_SYS_ARENA, ENTRY_ARENA},
    {vmsg::DAILY_SYS_ELITE_WAR_MAP, ENTRY_ELITE_STAGES},
};

// Null for a type that has no place; both callers have to check.
const Place* placeOf(unsigned sysType) {
  for (const Place& place : kPlaces) {
    if (static_cast<unsigned>(place.sysType) == sysType) return &place;
  }
  return nullptr;
}

constexpr struct {
  unsigned thingType;
  const char* icon;
  // A pointer to the getter, so that one loop can read whichever amount the row's type asks for.
  uint32_t (vo::DailyTaskAward::*amount)() const;
} kAwards[] = {
    {vmsg::THING_COIN, "share/icon_coin.png", &vo::DailyTaskAward::coin},
    {vmsg::THING_GOLD, "share/icon_gold.png", &vo::DailyTaskAward::gold},
    {vmsg::THING_EXP, "share/icon_exp.png", &vo::DailyTaskAward::exp},
};

}  // namespace

// A place with its own function counts as open without asking EntryControl, so its entryID of 0 is
// never looked up.
bool DailyTaskItem::canBeDone(unsigned sysType) {
  const Place* const place = placeOf(sysType);
  return place && (place->go || the<EntryControl>().isEntryOpen(place->entryID));
}

void DailyTaskItem::initUI() {
  setName("daily_task_item");
  whenTapped(*this, &DailyTaskItem::claim);
  whenTapped("goto_btn", &DailyTaskItem::goThere);
}

void DailyTaskItem::updateUI(const vmsg::CSTask& task) {
  m_task = task;
  const auto* const row = the<DailyTaskCfgMaster>().getDailyTaskCfgByID(task.taskid());
  if (!row) return;
  widget<ui::Image>("icon_img").setPicture("icon/" + row->dailytaskicon() + ".png");
  widget<ui::Label>("task_name_txt").setText(row->dailytaskname());
  widget<ui::Label>("task_desc_txt").setText(row->dailytaskdesc());
  widget<ui::Label>("task_intro_txt").setText(row->dailytaskintro());
  showAward(row->mainawardtype());

  // Progress beyond the goal is cut for display: 12 of 10 reads "10/10".
  const uint32_t goal = rules::goalOf(row->target());
  widget<ui::Label>("progress_val_txt")
      .setText(intToString(std::min(task.r1(), goal)) + "/" + intToString(goal));
  // Both are needed: a full count alone neither brings the stamp nor hides the way there.
  const bool isDone = task.r1() >= goal && task.taskstat() == vmsg::TASK_COMMITTABLE;
  widget<ui::Button>("goto_btn").setVisible(!isDone);
  widget<ui::Image>("stamp_get_img").setVisible(isDone);
}

// The amount depends on the player's level as well as on the type, so a new level calls for a new
// updateUI().
void DailyTaskItem::showAward(unsigned thingType) {
  const auto* const row = the<DailyTaskAwardCfgMaster>().getDailyTaskAwardCfg(
      static_cast<uint32_t>(the<UserObj>().info.level), thingType);
  for (const auto& award : kAwards) {
    if (!row || award.thingType != thingType) continue;
    widget<ui::Image>("icon_award_img").setPicture(award.icon);
    widget<ui::Label>("award_val_txt").setText(intToString((row->award().*award.amount)()));
  }
}

void DailyTaskItem::claim() {
  // The whole item takes taps in any state, so the state is checked here before anything is sent.
  if (m_task.taskstat() != vmsg::TASK_COMMITTABLE) return;
  AudioManager::playEffect("ut00028.ogg");
  the<TaskControl>().sendCommitDailyTaskRqst(m_task.taskid());
}

void DailyTaskItem::goThere() {
  const auto* const row = the<DailyTaskCfgMaster>().getDailyTaskCfgByID(m_task.taskid());
  if (!row) return;
  // The panel closes before the hero is sent off, and also when the type turns out to have no
  // place.
  the<TaskControl>().getTaskPanel().close();
  const Place* const place = placeOf(row->systype());
  if (!place) return;
  if (place->go) return place->go();
  the<EntryControl>().enter(place->entryID);
}
