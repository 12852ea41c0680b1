/*
 * Draws one elite stage from its table row and sends the player in through CLevelControl. The
 * stage id is set before the panel opens, because opening draws it. The enter button works only
 * for the stage that comes next in the chapter, judged by the elite chapter last stored in
 * CLevelObj.
 */
#include "Classes/game/warmap/EliteWarEntryPanel.h"

#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/tips/AwardRow.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/game/warmap/StageTexts.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/rules/Stages.h"

namespace {

// What is sure, then what may come.
Things awardsOf(const vo::EliteWarMapCfg& stage) {
  Things things = thingsOfPackage(stage.packageid());
  for (const auto* const chance : rules::eliteChances(stage))
    things.push_back({chance->awardtype(), chance->awardcfgid(), chance->awardcnt()});
  return things;
}

bool isNextOfChapter(const vo::EliteWarMapCfg& stage) {
  // The number of stages won serves as the index of the next: with 2 won, only chapter[2], the
  // third, passes. Once all are won none does.
  const auto& chapter = the<EliteWarMapCfgMaster>().getEliteWarChapter(stage.warid());
  const auto won = static_cast<size_t>(the<CLevelObj>().getEliteWarInfo().fightmapids_size());
  return won < chapter.size() && chapter[won]->id() == stage.id();
}

}  // namespace

void EliteWarEntryPanel::initUI() {
  whenTapped(*m_enter, &EliteWarEntryPanel::enter);
  // The handler keeps a reference to the slot; that holds because the slots are members of the
  // panel.
  for (const ThingSlot& slot : m_awards)
    whenTapped(*slot, [&slot] { the<BagControl>().explain(slot); });
}

void EliteWarEntryPanel::openWithEliteWarMapID(uint32_t stage) {
  m_stage = stage;
  open();
}

void EliteWarEntryPanel::updateUI() {
  const auto* const row = the<EliteWarMapCfgMaster>().getEliteWarMapCfg(m_stage);
  // An id without a row leaves nothing to show, so the panel closes itself as soon as it is drawn.
  if (!row) return close();
  m_name->setText(row->name());
  m_level->setText(intToString(row->level()));
  m_goal->setText(
      WarMapControl::getWinCondText(row->wintype(), row->winvalue1(), row->winvalue2()));
  showInSlots(m_awards, awardsOf(*row), m_awardArea->localRect());
  m_enter->setEnabled(isNextOfChapter(*row));
  guideShown();
}

void EliteWarEntryPanel::enter() {
  // Checked before enterEliteStage, so that a full bag stops the player before anything is sent.
  if (the<BagControl>().getEmptyCellCnt() < rules::kFreeCellsForElite)
    return the<CommonDialog>().show(TextStr(TEXT_FIVE_CELLS_NEEDED));
  the<CLevelControl>().enterEliteStage(m_stage);
}
