/*
 * Shows the evolution's steps and skills from what EvolutionControl holds. Opening the panel or
 * pressing a button sends requests and shows the loading sign; the control then calls updateUI(),
 * which redraws the chosen tab. Pages are built when first needed and kept, and a single tip is
 * moved to the next star. No button changes the data itself: the screen follows the server's
 * answers.
 */
#include "Classes/game/evolution/EvolutionPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVFormat.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EvolutionSkillCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/BarPercent.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/evolution/EvolutionControl.h"
#include "Classes/game/evolution/EvolutionGain.h"
#include "Classes/game/evolution/EvolutionPage.h"
#include "Classes/game/evolution/EvolutionSkillItem.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Evolution.h"

using namespace eng;

namespace {

using Step = vo::EvolutionSkillCfg;

constexpr int kLevelNeededText = 1202;
constexpr size_t kLongestLevelText = 99;
// Only fills the bar's text when there is no skill to show: "0/100".
constexpr uint32_t kExpOfNoSkill = 100;

// The tip beside the next star.
constexpr float kTipMargin = 16;
constexpr float kTipGap = 12;
constexpr float kTipOverlap = 8;

// The labels of the totals, each with the table field that it shows.
constexpr struct {
  const char* label;
  uint32_t (Step::*total)() const;
} kTotals[] = {
    {"hp_val_txt", &Step::hp},
    {"power_val_txt", &Step::mp},
    {"attack_val_txt", &Step::atk},
    {"defense_val_txt", &Step::def},
    {"dodge_distance_val_txt", &Step::dodgedist},
};

EvolutionControl& evolution() { return the<EvolutionControl>(); }

uint32_t allSteps() { return static_cast<uint32_t>(the<EvolutionSkillCfgMaster>().rows().size()); }

// Cut to the table's length, so that a larger number from the server still leads to the last row.
uint32_t stepsTaken() { return std::min(evolution().getEvolutionID(), allSteps()); }

// Steps count from 1 and pages from 0: step 16 is on page 0, step 17 on page 1. Step 0 is treated
// as 1, since subtracting from it would wrap around.
uint32_t pageOf(uint32_t step) { return (std::max(step, 1u) - 1) / rules::kStepsOfPage; }

}  // namespace

EvolutionPanel::EvolutionPanel()
    : BasePanel("ui_v2/EvolutionPanelUI.ExportJson",
                {.clickOutToClose = false, .backgroundImage = true, .moneyBar = true}) {}

void EvolutionPanel::initUI() {
  whenTapped("back_btn", &EvolutionPanel::close);
  whenTapped(*m_evolve, &EvolutionPanel::evolve);
  whenTapped(*m_useSkill, &EvolutionPanel::useSkill);
  m_pages->onPageTurned({this, [this] { showPageNumber(m_pages->currentPage()); }});
  m_skills->onSelect(
      {this, [this](ui::ListView&, int index) { showSkill(static_cast<size_t>(index)); }});
}

void EvolutionPanel::onOpen() {
  // A choice below 0 becomes the first tab; otherwise the tab chosen last stays.
  m_tabs.choose(std::max<int>(m_tabs.chosen(), TAB_EVOLUTION));
  evolution().getProxy().sendQueryEvolutionInfoRqst();
  evolution().getProxy().sendQueryEvolutionSkillInfoRqst();
  the<BagControl>().sendQueryBagInfoRqst();
  showLoading();
}

void EvolutionPanel::updateUI() {
  switchTab(m_tabs.chosen());
  closeLoading();
}

void EvolutionPanel::switchTab(int tab) {
  for (const char* name : {"evolution_layout", "attr_add_layout"})
    widget<ui::Layout>(name).setEnabled(tab == TAB_EVOLUTION);
  for (const char* name : {"set_skill_layout", "skills_layout"})
    widget<ui::Layout>(name).setEnabled(tab == TAB_SKILLS);
  if (tab == TAB_EVOLUTION)
    updateEvolution();
  else
    updateSkills();
}

// --- The steps

// The pages reach as far as the next step.
void EvolutionPanel::updateEvolution() {
  // With 16 steps taken the next is 17, so page 1 is already there. When all are taken, the
  // minimum keeps to the page of the last step.
  const uint32_t lastPage = pageOf(std::min(stepsTaken() + 1, allSteps()));
  for (uint32_t page = 0; page <= lastPage; ++page) pageAt(page).show(stepsTaken());
  pointAt(stepsTaken() + 1);
  showNeeds();
  showTotals();
  m_pages->scrollToPage(static_cast<int>(lastPage));
  // Written directly, so the number is right even if the scroll turns no page.
  showPageNumber(static_cast<int>(lastPage));
}

// Adds a page only when the number is the very next one, so new pages must be asked for in order,
// without gaps. updateEvolution() does so by counting up from 0.
EvolutionPage& EvolutionPanel::pageAt(uint32_t number) {
  if (number == m_pages->pageCount()) m_pages->addPage(make<EvolutionPage>(number));
  return static_cast<EvolutionPage&>(*m_pages->page(number));
}

// The page of the step must have been built before. A skill step gets no tip, nor does the step
// past the end once all are taken.
void EvolutionPanel::pointAt(uint32_t step) {
  m_tip->setVisible(step <= allSteps() && !rules::isSkillStep(step));
  if (!m_tip->isVisible()) return;

  const EvolutionGain gain = EvolutionGain::ofStep(step);
  m_tipName->setText(gain.noun != 0 ? NounStr(gain.noun) : "");
  m_tipValue->setText("+" + std::to_string(gain.value));
  const Point name = m_tipName->position();
  // The value follows the name, whose width varies with the text, and the plate is then sized to
  // hold both. A name at 10 that is 40 wide puts the value at 62; if that is 30 wide, the plate
  // becomes 108.
  m_tipValue->setPosition(name.x + m_tipName->size().width + kTipGap, name.y);
  const float width = m_tipValue->position().x + m_tipValue->size().width + kTipMargin;
  m_tipPlate->setSize({width, m_tipPlate->size().height});

  const EvolutionCell& star = pageAt(pageOf(step)).cellOf(step);
  const bool isInLeftHalf = star.position().x <= m_pages->size().width / 2;
  // The tip moves into the star's own parent, so that the star's position can be used for it as it
  // stands.
  m_tip->removeFromParent();
  star.parent()->add(&*m_tip, 1);
  // The tip opens towards the middle of the page and overlaps the star's position by 8. At a width
  // of 108 it is put 8 to the left of a star in the left half, and 100 to the left of one in the
  // right half.
  m_tip->setPosition(star.position() + Point{isInLeftHalf ? -kTipOverlap : kTipOverlap - width,
                                             -m_tip->size().height / 2});
}

void EvolutionPanel::showNeeds() {
  const Step* const next = rules::evolutionStep(stepsTaken() + 1);
  m_allDone->setVisible(next == nullptr);
  m_needs->setVisible(next != nullptr);
  setUsable(*m_evolve, evolution().canEvolve());
  // The level label is switched apart from m_needs, so it has to be hidden here as well.
  if (!next) return m_needLevel->setVisible(false);

  const UserObj& user = the<UserObj>();
  m_needLevel->setText(CVLib::cutText(
      CVLib::formatText(TextStr(kLevelNeededText), next->needlevel()), kLongestLevelText));
  // The level is mentioned only while the player is below it.
  m_needLevel->setVisible(static_cast<uint32_t>(user.info.level) < next->needlevel());
  showNeed(*m_needCoins, intToString(next->needcoin()), user.canPayCoin(next->needcoin()));
  showHeld(*m_needStones, the<BagControl>().getItemCnt(rules::powerStone()),
           next->needpowerstone());
}

// The rows hold running totals, so the row of the last step taken is enough and nothing is summed
// up. Without such a row the totals are 0, written without a plus.
void EvolutionPanel::showTotals() {
  const Step* const reached = rules::evolutionStep(stepsTaken());
  for (const auto& [label, total] : kTotals) {
    const uint32_t value = reached ? (reached->*total)() : 0;
    widget<ui::Label>(label).setText((value != 0 ? "+" : "") + intToString(value));
  }
}

// The second page of three reads "2/3". The count covers the pages built so far, not the whole
// evolution.
void EvolutionPanel::showPageNumber(int page) {
  m_pageNumber->setText(intToString(page + 1) + "/" + std::to_string(m_pages->pageCount()));
}

void EvolutionPanel::evolve() {
  evolution().getProxy().sendEvolutionSkillRqst();
  the<BagControl>().sendQueryBagInfoRqst();
  showLoading();
}

// --- The skills

void EvolutionPanel::updateSkills() {
  fillList<EvolutionSkillItem>(*m_skills, evolution().getSkills(), &EvolutionSkillItem::updateUI);
  showSkill(evolution().getUsedSkillIdx());
}

// Any index is allowed: one outside the list selects no item and shows an empty skill.
void EvolutionPanel::showSkill(size_t index) {
  m_shownSkill = index;
  const size_t used = evolution().getUsedSkillIdx();
  for (size_t i = 0; i < m_skills->items().size(); ++i) {
    auto& item = static_cast<EvolutionSkillItem&>(*m_skills->item(i));
    item.selected(i == index);
    item.showInUse(i == used);
  }

  const auto& skills = evolution().getSkills();
  const auto* const row =
      index < skills.size() ? EvolutionSkillItem::rowOf(skills[index]) : nullptr;
  // A row exists only if the index was inside the list, so testing it also guards the access to
  // skills.
  const uint64_t exp = row ? skills[index].exp() : 0;
  const uint32_t full = row ? rules::evolutionSkillExp(skills[index].level()) : kExpOfNoSkill;
  m_skillIcon->setPicture(row ? EvolutionSkillItem::iconOf(*row) : "");
  m_skillDesc->setText(row ? row->desc() : "");
  m_expBar->setPercent(barPercent(exp, full));
  m_expText->setText(std::to_string(exp) + "/" + intToString(full));
  // The skill in use cannot be chosen again, nor one without a row.
  setUsable(*m_useSkill, row && index != used);
}

// Sends the place in the list that showSkill() last recorded; the mark of use moves when the reply
// arrives.
void EvolutionPanel::useSkill() {
  evolution().getProxy().sendChangeEvolutionSkillRqst(static_cast<int>(m_shownSkill));
  showLoading();
}
