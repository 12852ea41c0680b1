/*
 * Fills a chapter's page with cells and keeps their states. initUI() puts cells on the places
 * marked in the layout and joins neighbours with dots; updateUI() later compares the stages with
 * the next one to be fought, and showCell() records the opened cell as m_current for the guide and
 * the marker. A normal page numbers its stages from the chapter's first id at each update, while
 * an elite page fixes the ids when it is built. A tap ends in choose(), which opens the entry
 * panel.
 */
#include "Classes/game/warmap/WarPage.h"

#include <cmath>

#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelEnterPanel.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/game/warmap/EliteWarEntryPanel.h"
#include "Classes/game/warmap/StageTexts.h"
#include "Classes/rules/Stages.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr size_t kCellsOfPage = 15;
constexpr size_t kKeyStageEvery = 3;
constexpr float kBossMarkerBelowCell = 30;
constexpr int kBossMarkerBehindCell = 2;
constexpr float kDotsApart = 24;

// Dotted, and below the cells.
void addRoad(Node& page, Point from, Point to) {
  // A road of 100 gives round(100 / 24) = 4 steps and so 3 dots, at 1/4, 1/2 and 3/4; the ends
  // stay free for the cells. Roads shorter than 36 get no dot.
  const float steps = std::round(from.distance(to) / kDotsApart);
  for (float step = 1; step < steps; ++step) {
    const Ref<ui::Image> dot = make<ui::Image>("war_map/road_dot.png");
    dot->setPosition(from + (to - from) * (step / steps));
    page.add(dot, -1);
  }
}

// Works on stage ids as well as on places in a chapter, as long as both arguments count the same
// thing.
WarStat statOf(size_t place, size_t next) {
  if (place == next) return WarStat::OPENED;
  return place < next ? WarStat::PASSED : WarStat::LOCKED;
}

}  // namespace

void ChapterPage::showIslands() {
  widget<ui::Image>("map_img").setPicture("chapter_map/islands_" + std::to_string(m_chapter) +
                                          ".png");
}

WarMapCell* ChapterPage::addCell(Ref<WarMapCell> cell, const std::string& name,
                                 const std::string& place) {
  ui::Widget* const mark = find(place);
  if (!mark) {
    log("[warn]WarPage::initWithChapterID, fail to get child! name %s", place.c_str());
    // The null keeps later cells at the index of their stage, and breaks the road on both sides of
    // the gap.
    return m_cells.emplace_back(nullptr);
  }
  if (!m_cells.empty() && m_cells.back())
    addRoad(*mark->parent(), m_cells.back()->position(), mark->position());
  cell->setName(name);
  cell->setPosition(mark->position());
  mark->parent()->add(cell, mark->z());
  // The id is read at the tap, since setStage() is called only after the cell is added.
  whenTapped(*cell, [this](WarMapCell& tapped) { choose(tapped.getStageID()); });
  return m_cells.emplace_back(cell);
}

void ChapterPage::showCell(WarMapCell& cell, uint32_t stage, WarStat stat) {
  cell.setStage(stage, stat);
  cell.setKeys(stat == WarStat::OPENED ? "enter" : "");
  // Nothing here resets m_current, so both updateUI() methods clear it before they go through the
  // cells.
  if (stat == WarStat::OPENED) m_current = &cell;
}

// --- Normal chapters

void WarPage::initUI() {
  showIslands();
  const size_t stages = the<CWarMapCfgMaster>().getWarChapter(m_chapter).size();
  for (size_t i = 0; i < std::min(stages, kCellsOfPage); ++i) {
    const bool isKeyStage = (i + 1) % kKeyStageEvery == 0;
    const Ref<WarMapCell> cell =
        isKeyStage ? Ref<WarMapCell>(make<StageWarMapCell>()) : make<WarMapCell>();
    addCell(cell, "war_map_cell_" + std::to_string(i), "war_cell_" + std::to_string(i + 1));
  }
}

void WarPage::updateUI(bool marksNextStage) {
  const CLevelObj& levels = the<CLevelObj>();
  // With newest 17 in a chapter that starts at 16, next is 18: cells 0 and 1 are passed, 2 is
  // opened and the rest are locked.
  const uint32_t next = levels.getMapInfo().newestwarmapid() + 1;
  const uint32_t first = the<CWarMapCfgMaster>().GetIDXByWarID(m_chapter).first;
  // The marker is a sibling of the cells, found through the old current cell, so this must come
  // before m_current is cleared.
  if (m_current) {
    if (Node* const old = m_current->parent()->childByTag(kMarkerTag)) old->removeFromParent();
  }
  m_current = nullptr;
  for (uint32_t i = 0; i < kCellsOfPage; ++i) {
    WarMapCell* const cell = i < m_cells.size() ? m_cells[i] : nullptr;
    if (!cell) {
      log("[warn]WarPage::updateUI,cell is null! index %u", i);
      continue;
    }
    const uint32_t stage = first + i;
    showCell(*cell, stage, statOf(stage, next));
    cell->setStarNum(stage < next ? levels.getStars(stage) : 0);
  }
  if (m_current && marksNextStage) markNextStage();
}

void WarPage::markNextStage() {
  const auto* const row = the<CWarMapCfgMaster>().GetWarMapCfgByID(m_current->getStageID());
  const bool hasBoss = row && row->bossid() != 0;
  // A boss marker sits 30 lower and two layers behind the cell; the plain one shares the cell's
  // place and layer.
  const Point place = m_current->position() - Point{0, hasBoss ? kBossMarkerBelowCell : 0};
  playForever(*m_current->parent(), hasBoss ? kBossMarker : kMarker, place,
              m_current->z() - (hasBoss ? kBossMarkerBehindCell : 0))
      .setTag(kMarkerTag);
}

void WarPage::choose(uint32_t stage) {
  if (stage > the<TaskControl>().getMaxOpenWarID())
    return the<CommonDialog>().ask(TextStr(TEXT_STAGE_AHEAD_OF_TASK), {});
  CLevelEnterPanel& panel = the<CLevelControl>().getEnterPanel();
  panel.open();
  panel.setLevelID(stage);
}

// --- Elite chapters

void EliteWarPage::initUI() {
  showIslands();
  const auto& stages = the<EliteWarMapCfgMaster>().getEliteWarChapter(m_chapter);
  for (size_t i = 0; i < std::min<size_t>(stages.size(), rules::kStagesOfEliteChapter); ++i) {
    WarMapCell* const cell = addCell(make<EliteWarMapCell>(), "elite_war_cell_" + std::to_string(i),
                                     "cell_" + std::to_string(i + 1));
    if (cell) showCell(*cell, stages[i]->id(), WarStat::LOCKED);
  }
}

void EliteWarPage::updateUI() {
  // Only the number of stages won counts, not their ids: with 2, places 0 and 1 are passed and 2
  // is opened. When all are won, m_current stays null.
  const auto won = static_cast<size_t>(the<CLevelObj>().getEliteWarInfo().fightmapids_size());
  m_current = nullptr;
  for (size_t i = 0; i < m_cells.size(); ++i) {
    if (WarMapCell* const cell = m_cells[i]) showCell(*cell, cell->getStageID(), statOf(i, won));
  }
}

void EliteWarPage::choose(uint32_t stage) {
  the<CLevelControl>().getEliteWarEntryPanel().openWithEliteWarMapID(stage);
}
