#include "Classes/game/evolution/EvolutionCell.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/game/evolution/EvolutionSkillItem.h"
#include "Classes/rules/Evolution.h"

using namespace eng;

namespace {

using Step = vo::EvolutionSkillCfg;

// A step is known by the first of these that it raises.
constexpr struct {
  uint32_t (Step::*total)() const;
  int noun;
  const char* color;
} kGains[] = {
    {&Step::hp, 3025, "green"},   {&Step::mp, 3026, "blue"},       {&Step::atk, 3027, "yellow"},
    {&Step::def, 3028, "purple"}, {&Step::dodgedist, 3031, "red"},
};

constexpr float kSkillScale = 0.8f;
constexpr Size kSkillIcon{90, 90};

}  // namespace

EvolutionGain EvolutionGain::ofStep(uint32_t step) {
  const Step* const after = rules::evolutionStep(step);
  const Step* const before = rules::evolutionStep(step - 1);
  if (!after) return {};
  for (const auto& [total, noun, color] : kGains) {
    const uint32_t was = before ? (before->*total)() : 0;
    if ((after->*total)() > was) return {noun, color, (after->*total)() - was};
  }
  return {};
}

void EvolutionStarCell::show(uint32_t step, bool isTaken) {
  setPicture(std::string("evolution/star_") + EvolutionGain::ofStep(step).color +
             (isTaken ? "_light.png" : "_dark.png"));
}

bool EvolutionSkillCell::init() {
  if (!EvolutionCell::init()) return false;
  setPicture("fight/fight_skill_btn_bg.png");
  setScale(kSkillScale);
  m_icon = make<ui::Image>();
  m_icon->setAdaptToContent(false);
  m_icon->setSize(kSkillIcon);
  add(m_icon);
  return true;
}

void EvolutionSkillCell::show(uint32_t step, bool isTaken) {
  const Step* const row = rules::evolutionStep(step);
  const auto* const skill = row ? the<CSkillCfgMaster>().GetSkillCfgByID(row->skillid()) : nullptr;
  m_icon->setPicture(skill ? EvolutionSkillItem::iconOf(*skill) : "");
  m_icon->setGrey(!isTaken);
  setGrey(!isTaken);
}
