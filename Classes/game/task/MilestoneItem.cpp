/*
 * Shows one milestone with its awards and its progress in percent, and claims it on a tap.
 * updateUI() keeps a copy of the task, from which claim() later takes the state and the id.
 */
#include "Classes/game/task/MilestoneItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/MilestoneCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/widget/BarPercent.h"
#include "Classes/game/task/TaskControl.h"

using namespace eng;

void MilestoneItem::initUI() {
  setName("milestone_item");
  whenTapped(*this, &MilestoneItem::claim);
}

void MilestoneItem::updateUI(const vmsg::CSTask& task) {
  m_task = task;
  const auto* const row = the<MilestoneCfgMaster>().getMilestoneCfgByID(task.taskid());
  if (!row)
    return log("[error]MilestoneItem::updateUI,fail to get MilestoneCfg, taskid=%d", task.taskid());
  widget<ui::Image>("icon_img").setPicture("icon/" + row->milestoneicon() + ".png");
  widget<ui::Label>("task_name_txt").setText(row->milestonename());
  widget<ui::Label>("task_desc_txt").setText(row->milestonedesc());
  widget<ui::Label>("gold_val_txt").setText(intToString(row->award().gold()));
  widget<ui::Label>("coin_val_txt").setText(intToString(row->award().coin()));

  const uint32_t goal = row->target().r1();
  const bool isReached = task.r1() >= goal;
  // A reached goal skips the division: 30 of 20 gives 100, and a goal of 0 counts as reached and
  // never gets to barPercent().
  const int percent = isReached ? 100 : barPercent(task.r1(), goal);
  widget<ui::LoadingBar>("milestone_progress").setPercent(percent);
  widget<ui::Label>("progress_val_txt").setText(intToString(percent) + "%");
  // The stamp wants the goal reached and the server's word that it can be committed.
  widget<ui::Image>("stamp_get_img")
      .setVisible(isReached && task.taskstat() == vmsg::TASK_COMMITTABLE);
}

void MilestoneItem::claim() {
  // Taps arrive in any state; those on an unfinished milestone end here without sound or request.
  if (m_task.taskstat() != vmsg::TASK_COMMITTABLE) return;
  AudioManager::playEffect("ut00028.ogg");
  the<TaskControl>().sendCommitMilestoneRqst(m_task.taskid());
}
