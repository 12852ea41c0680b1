/*
 * Draws a step of the evolution either as a coloured star or as a skill icon on a round of its
 * own. Both kinds choose their pictures from the step's table data on each show().
 */
#include "Classes/game/evolution/EvolutionCell.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/game/evolution/EvolutionGain.h"
#include "Classes/game/evolution/EvolutionSkillItem.h"
#include "Classes/rules/Evolution.h"

using namespace eng;

namespace {

constexpr Size kSkillIcon{118, 118};

}  // namespace

// A taken step that raises hp gives "evolution/star_green_light.png"; a step that raises nothing
// is green too.
void EvolutionStarCell::show(uint32_t step, bool isTaken) {
  setPicture(std::string("evolution/star_") + EvolutionGain::ofStep(step).color +
             (isTaken ? "_light.png" : "_dark.png"));
}

bool EvolutionSkillCell::init() {
  if (!EvolutionCell::init()) return false;
  setPicture("fight/fight_skill_btn_bg.png");
  m_icon = make<ui::Image>();
  // Otherwise the icon would take its picture's size instead of kSkillIcon.
  m_icon->setAdaptToContent(false);
  m_icon->setSize(kSkillIcon);
  add(m_icon);
  return true;
}

void EvolutionSkillCell::show(uint32_t step, bool isTaken) {
  const auto* const row = rules::evolutionStep(step);
  const auto* const skill = row ? the<CSkillCfgMaster>().GetSkillCfgByID(row->skillid()) : nullptr;
  m_icon->setPicture(skill ? EvolutionSkillItem::iconOf(*skill) : "");
  // The icon and the cell behind it are greyed separately.
  m_icon->setGrey(!isTaken);
  setGrey(!isTaken);
}
