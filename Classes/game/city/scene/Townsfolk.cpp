/*
 * Puts the townspeople on the city's ground and finds them again by ID, by a tap or by the hero's
 * position. addNPC fills m_people, which the other members search or walk through. When the hero
 * has arrived, onArrivedNPC tells CityControl whom he reached, and for a task's NPC goes on to the
 * task's story or to a dialog that names the level he lacks.
 */
#include "Classes/game/city/scene/Townsfolk.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgDescCpp/TaskCfg.pb.h"
#include "Classes/CfgMaster/NPCCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/plot/PlotControl.h"
#include "Classes/game/role/NPCRole.h"
#include "Classes/game/task/TaskControl.h"

using namespace eng;

namespace {

constexpr int kBehindVisitors = 30;  // in z
constexpr int kLevelTooLowText = 1601;
constexpr size_t kLongestText = 99;

void showPlotDialog(const vo::TaskCfg& task, bool isReceivable) {
  const uint32_t story = isReceivable ? task.recvstoryid() : task.commitstoryid();
  log("show story=%u", story);
  // showDialog takes no argument and depends on the story set here.
  the<PlotControl>().setStoryID(story);
  the<PlotControl>().showDialog();
}

void talkAboutTask() {
  const TaskControl& tasks = the<TaskControl>();
  const vo::TaskCfg* const task = tasks.getCurTaskCfg();
  if (!task) return;
  // Decides two things: a level that is too low stops only a receivable task, and in every other
  // state the story for handing in is chosen.
  const bool isReceivable = tasks.getCurTask().taskstat() == vmsg::TASK_RECEIVABLE;
  if (isReceivable && the<UserObj>().info.level < static_cast<int>(task->level())) {
    const std::string text = CVLib::formatText(TextStr(kLevelTooLowText), task->level());
    return the<CommonDialog>().show(CVLib::cutText(text, kLongestText));
  }
  if (!the<GuideControl>().isHoldingHero()) showPlotDialog(*task, isReceivable);
}

}  // namespace

Townsfolk::Townsfolk() = default;
Townsfolk::~Townsfolk() = default;

std::string Townsfolk::figureFile(uint32_t npcID) {
  const auto* const row = the<NPCCfgMaster>().getNPCCfgByID(npcID);
  // An unknown ID and a row without a figure both give an empty name, so the caller has to check
  // for it.
  if (!row || !isNamed(row->showid())) return "";
  return CToolUtils::figureFile("npc", row->showid());
}

void Townsfolk::addNPC(uint32_t npcID, Node& ground, Point position) {
  const auto* const row = the<NPCCfgMaster>().getNPCCfgByID(npcID);
  if (!row) return;
  const Ref<NPCRole> person = m_people[npcID] = make<NPCRole>(*row);
  person->setPosition(position);
  // The z comes from y, and the 30 less puts a townsperson behind a visitor at the same height: a
  // z of 500 becomes 470.
  ground.add(person, CInstanceUtils::GetZOrderByType(Z_FIGURES, position.y) - kBehindVisitors);
}

std::optional<Point> Townsfolk::positionOf(uint32_t npcID) const {
  const auto person = m_people.find(npcID);
  if (person == m_people.end()) return std::nullopt;
  return person->second->position();
}

std::optional<uint32_t> Townsfolk::tappedAt(Point point) const {
  // Where tap boxes overlap, the first in the map's order wins, whoever stands in front.
  for (const auto& [id, person] : m_people) {
    if (person->tapBox().contains(point)) return id;
  }
  return std::nullopt;
}

void Townsfolk::updateNPCTaskState() {
  for (const auto& [id, person] : m_people) person->updateTaskState();
}

void Townsfolk::onArrivedNPC(Point hero) const {
  for (const auto& [id, person] : m_people) {
    // A distance of exactly kReach still counts. The first person within reach ends the search, so
    // of two neighbours only one is reported.
    if (person->position().distance(hero) > kReach) continue;
    the<CityControl>().setArriveNPCID(id);
    if (the<TaskControl>().isTaskNPC(id)) talkAboutTask();
    return;
  }
}
