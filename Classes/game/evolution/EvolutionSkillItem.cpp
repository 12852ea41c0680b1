/*
 * Turns a skill reported by the server into a row of the list, with icon, name and level. The
 * table row is found from the starting skill and its level together.
 */
#include "Classes/game/evolution/EvolutionSkillItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/rules/Evolution.h"

namespace {

constexpr float kNameWidth = 176;

}  // namespace

const vo::SkillCfg* EvolutionSkillItem::rowOf(const vmsg::CSEvolutionSkill& skill) {
  const uint32_t id = rules::evolvedSkill(skill.startskillid(), skill.level());
  // An id of 0 means no skill, so callers must be ready for null.
  return id != 0 ? the<CSkillCfgMaster>().GetSkillCfgByID(id) : nullptr;
}

std::string EvolutionSkillItem::iconOf(const vo::SkillCfg& skill) {
  return "skillicon/" + skill.skillicon() + ".png";
}

void EvolutionSkillItem::updateUI(const vmsg::CSEvolutionSkill& skill) {
  const vo::SkillCfg* const row = rowOf(skill);
  m_icon->setPicture(row ? iconOf(*row) : "");
  // Fitted to kNameWidth, as names differ in length; without a row it is emptied, while the level
  // is still shown.
  setFittedText(*m_name, row ? row->name() : "", kNameWidth);
  m_level->setText("Lv." + std::to_string(skill.level()));
}

void EvolutionSkillItem::selected(bool isSelected) {
  m_background->setPicture(isSelected ? "share/bg_interior_2.png" : "share/bg_interior_1.png");
}
