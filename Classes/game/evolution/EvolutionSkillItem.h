#pragma once
// One of the hero's evolution skills in their list.

#include "Classes/CfgDescCpp/SkillCfg.pb.h"
#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class EvolutionSkillItem : public BaseLayout {
public:
  EvolutionSkillItem() : BaseLayout("ui_v2/EvolutionSkillItemUI.ExportJson") {}

  // What the skill is at its level; null for a level that the tables don't know.
  static const com::cfg::vo::SkillCfg* rowOf(const vmsg::CSEvolutionSkill& skill);
  static std::string iconOf(const com::cfg::vo::SkillCfg& skill);

  void updateUI(const vmsg::CSEvolutionSkill& skill);
  void selected(bool isSelected);
  void showInUse(bool isInUse) { m_inUse->setVisible(isInUse); }

private:
  Child<eng::ui::Image> m_background{*this, "bg_img"};
  Child<eng::ui::Image> m_icon{*this, "item_img"};
  Child<eng::ui::Label> m_name{*this, "skill_name_txt"};
  Child<eng::ui::Label> m_level{*this, "skill_level_txt"};
  Child<eng::ui::Image> m_inUse{*this, "in_use_img"};
};
