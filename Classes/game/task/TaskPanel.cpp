/*
 * Fills the three tabs from what TaskControl holds. Opening empties both lists and query() sends
 * two requests; updateDailyTask() and updateMilestone() then read TaskControl, let listTasks()
 * sort and fill the rows, and hand the finished count to markTab(), which ends the loading and
 * marks the tab. The main task needs no request here: showTask() reads it whenever its tab is
 * chosen.
 */
#include "Classes/game/task/TaskPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DailyTaskCfgMaster.h"
#include "Classes/CfgMaster/MilestoneCfgMaster.h"
#include "Classes/CfgMaster/NPCCfgMaster.h"
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/task/DailyTaskItem.h"
#include "Classes/game/task/MilestoneItem.h"
#include "Classes/game/task/TaskControl.h"

using namespace eng;

namespace {

// Finished means ready to be claimed; a task already claimed is TASK_COMMITTED and fails this
// test.
bool isFinished(const vmsg::CSTask& task) { return task.taskstat() == vmsg::TASK_COMMITTABLE; }

bool isDailyTaskListed(const vmsg::CSTask& task) {
  const auto* const row = the<DailyTaskCfgMaster>().getDailyTaskCfgByID(task.taskid());
  if (!row) log("Error! Not found the daily task in DailyTaskCfg. taskid=%u", task.taskid());
  // A finished task is listed even when canBeDone() refuses its type, so that it can still be
  // claimed. The test of row comes first because the right side reads it.
  return row && (isFinished(task) || DailyTaskItem::canBeDone(row->systype()));
}

bool isMilestoneListed(const vmsg::CSTask& task) {
  if (the<MilestoneCfgMaster>().getMilestoneCfgByID(task.taskid())) return true;
  log("[error]MilestonePanel::updateUI,Not found the milestone in MilestoneCfg. taskid=%u",
      task.taskid());
  return false;
}

// Lists what is not claimed yet, the finished ones first, and answers how many those are.
template <class Row>
size_t listTasks(ui::ListView& list, const google::protobuf::RepeatedPtrField<vmsg::CSTask>& all,
                 bool (*isListed)(const vmsg::CSTask&)) {
  // Copies, so the sorting leaves the order inside TaskControl alone.
  std::vector<vmsg::CSTask> tasks;
  for (const vmsg::CSTask& task : all) {
    if (task.taskstat() != vmsg::TASK_COMMITTED && isListed(task)) tasks.push_back(task);
  }
  // Stable, so both groups keep the order they came in: open A, finished B, open C, finished D
  // become B, D, A, C, and the answer is 2. The iterator points into tasks, which must not change
  // before the subtraction.
  const auto unfinished = std::stable_partition(tasks.begin(), tasks.end(), isFinished);
  refillList<Row>(list, tasks, &Row::updateUI);
  return static_cast<size_t>(unfinished - tasks.begin());
}

std::string nameOfNPC(unsigned npcID) {
  const auto* const person = the<NPCCfgMaster>().getNPCCfgByID(npcID);
  // An unknown NPC gives an empty text, which wipes the name of the task shown before.
  return person ? person->npcname() : "";
}

}  // namespace

void TaskPanel::initUI() {
  whenTapped("back_btn", &TaskPanel::close);
  whenTapped("trace_btn", &TaskPanel::traceTask);
}

void TaskPanel::onOpen() {
  m_dailyTasks->removeAllItems();
  m_milestones->removeAllItems();
  // A negative index, with no tab chosen, becomes 0, the daily tasks; otherwise the last tab is
  // kept.
  m_tabs.choose(std::max(m_tabs.chosen(), 0));
  query();
}

void TaskPanel::query() {
  the<TaskControl>().sendQueryDailyTaskRqst();
  the<TaskControl>().sendQueryMilestoneRqst();
  // One showLoading() covers both requests, while each update calls closeLoading() through
  // markTab().
  showLoading();
}

void TaskPanel::switchTab(int tab) {
  m_dailyTasks->setEnabled(tab == DAILY_TASKS);
  m_milestones->setEnabled(tab == MILESTONES);
  m_task->setEnabled(tab == MAIN_TASK);
  if (tab == MAIN_TASK) showTask();
}

void TaskPanel::updateDailyTask() {
  const auto& tasks = the<TaskControl>().getDailyTaskInfo().dailytasks();
  markTab(DAILY_TASKS, listTasks<DailyTaskItem>(*m_dailyTasks, tasks, isDailyTaskListed));
}

void TaskPanel::updateMilestone() {
  const auto& tasks = the<TaskControl>().getMilestoneInfo().milestones();
  markTab(MILESTONES, listTasks<MilestoneItem>(*m_milestones, tasks, isMilestoneListed));
}

// The tab number is also the index of its button in the list, so the enum must keep the order of
// the buttons.
void TaskPanel::markTab(Tab tab, size_t finished) {
  closeLoading();
  ui::Widget* const button = m_tabList->item(tab);
  if (!button) return;
  const Size box = button->size();
  CToolUtils::badgeWidget(*button, static_cast<unsigned>(finished), box.width * 0.36f,
                          box.height * 0.18f);
}

void TaskPanel::showTask() {
  const auto show = [this](const char* label, const std::string& text) {
    m_task->get<ui::Label>(label).setText(text);
  };
  const vo::TaskCfg* const task = the<TaskControl>().getCurTaskCfg();
  // Without a task the details are hidden, and the early return below leaves their old texts
  // untouched.
  m_task->get<ui::Layout>("task_detail_layout").setEnabled(task != nullptr);
  show("task_name_txt", the<TaskControl>().getCurTaskName());
  if (!task) return;

  const vo::TaskAward& award = task->award();
  show("task_desc_txt", task->taskdesc());
  show("recv_npc_txt", nameOfNPC(task->getnpcid()));
  show("commit_npc_txt", nameOfNPC(task->commitnpcid()));
  show("coin_val_txt", intToString(award.coin()));
  show("exp_val_txt", intToString(award.exp()));
  if (award.awardtype() == 0) return m_award.clear();
  // Only counts above 1 are passed on: 5 goes as 5, but 1 goes as 0.
  m_award.show(award.awardtype(), award.awardcfgid(), award.awardcnt() > 1 ? award.awardcnt() : 0);
}

void TaskPanel::traceTask() {
  close();
  the<TaskControl>().autoTask();
}
