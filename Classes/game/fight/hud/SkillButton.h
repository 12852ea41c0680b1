#pragma once
// One of the three round buttons beside the fire button: the skill's icon, and from startCD() on a
// shadow that runs round it with the seconds to wait. It takes over its slot in the HUD's layout.
//
//   auto dodge = make<SkillButton>(slot, SkillButton::DODGE, seconds, 0);
//   dodge->AddEventListener(SkillButton::SKILL_BTN_CLICK_EVENT, {this, &Scene::skillTapped});

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/event/CQEventDispatcher.h"
#include "Classes/game/fight/hud/FireButton.h"
#include "engine/graphics/ProgressNode.h"

class SkillButton : public BaseLayout, public CQEventDispatcher {
public:
  enum Kind { WEAPON_SKILL = 0, EVOLUTION_SKILL = 1, DODGE = 2 };
  // Its sender is the button.
  static constexpr char SKILL_BTN_CLICK_EVENT[] = "skill_btn_click_event";

  SkillButton(eng::ui::Layout& slot, Kind kind, float cooldown, uint32_t skillID);

  // Another skill with its own cooldown. One without a row leaves the button empty and dead.
  void updateSkillIcon(uint32_t skillID);

  // --- What keeps the player from using it
  // Too little energy: grey.
  void setIsUsable(bool usable);
  // The fight does not let him: it looks as ever.
  void setBtnEnable(bool enabled);
  // The hero is busy with a skill: it can be pressed, and nothing happens.
  void setIsEnable(bool enabled) { m_isEnable = enabled; }
  bool getIsInCD() const { return m_remaining > 0; }

  // The hero has begun to cast or to dodge, whoever steers him.
  void startCD();
  void update(float seconds) override;

private:
  void initUI() override;
  void showIcon();
  void tapped();
  void showCooldown();
  void updateTouch();

  const Kind m_kind;
  uint32_t m_skillID;
  uint32_t m_energyCost = 0;
  float m_cooldown;
  float m_runningCooldown = 0;  // stays when the skill changes meanwhile
  float m_remaining = 0;
  bool m_hasSkill = true;
  bool m_isUsable = true;
  bool m_isBtnEnable = true;
  bool m_isEnable = true;

  Child<eng::ui::Image> m_icon{*this, "skill_icon"};
  eng::Ref<FireButton> m_button;
  eng::Ref<eng::ProgressNode> m_shadow;
  eng::Ref<eng::ui::Label> m_seconds;
};
