/*
 * Turns a layout slot into a skill button with an icon, a shadow that follows the cooldown and a
 * text of seconds. updateTouch alone decides whether the button takes touches, from the skill, two
 * flags and the cooldown, so a change to one of these must be followed by a call to it. A tap
 * raises the click event and starts no cooldown itself; that begins with startCD, and update then
 * counts it down.
 */
#include "Classes/game/fight/hud/SkillButton.h"

#include <algorithm>
#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/game/fight/CFightObj.h"

using namespace eng;

namespace {

constexpr int kTooLittleEnergyNoun = 2015;
constexpr float kShadowWidth = 110;
constexpr int kShadowZ = 100;
constexpr int kSecondsZ = 105;

const vo::SkillCfg* rowOf(uint32_t skillID) {
  return skillID ? the<CSkillCfgMaster>().GetSkillCfgByID(skillID) : nullptr;
}

}  // namespace

SkillButton::SkillButton(ui::Layout& slot, Kind kind, float cooldown, uint32_t skillID)
    : m_kind(kind), m_skillID(skillID), m_cooldown(cooldown) {
  setName(slot.name());
  initLayoutWithUI(&slot);
  buildUI();
}

void SkillButton::initUI() {
  frames().addSheet("ui_v2/fight.plist");
  m_button = make<FireButton>();
  m_button->setName("skill_button");
  m_button->setPictures("fight/fight_skill_btn_bg.png");
  widget<ui::Widget>("skill_btn").replaceWith(m_button);
  whenTapped(*m_button, &SkillButton::tapped);
  // Keeps the icon above the button that has just been put in.
  m_icon->setZ(m_button->z() + 1);

  const Ref<Sprite> shadow = Sprite::fromFile("skillicon/skill_cd_img.png");
  // Without the picture an empty sprite stands in, so that the later calls on m_shadow still have
  // a node.
  m_shadow = make<ProgressNode>(shadow ? shadow : make<Sprite>());
  m_shadow->setReversed(true);
  if (shadow) m_shadow->setScale(kShadowWidth / shadow->size().width);
  m_shadow->setPosition(m_icon->position());
  add(m_shadow, kShadowZ);

  m_seconds = make<ui::Label>("", digitFont(40));
  m_seconds->setName("cd_txt");
  m_seconds->renderer().setOutline({1, kBlack});
  m_seconds->setPosition(m_button->position());
  add(m_seconds, kSecondsZ);

  showIcon();
  // Comes last, since it needs shadow, text and m_hasSkill: it hides the first two while no
  // cooldown runs and sets the touch state.
  showCooldown();
}

void SkillButton::updateSkillIcon(uint32_t skillID) {
  m_skillID = skillID;
  // An id without a row keeps the old cooldown length.
  if (const auto* const skill = rowOf(skillID)) m_cooldown = static_cast<float>(skill->cd());
  showIcon();
  updateTouch();
}

void SkillButton::showIcon() {
  // Dodging has no skill row to look up, so this returns before m_hasSkill and m_energyCost and
  // leaves both untouched.
  if (m_kind == DODGE) return m_icon->setPicture("skillicon/sf00018.png");
  const auto* const skill = rowOf(m_skillID);
  m_hasSkill = skill;
  m_energyCost = skill ? skill->epcost() : 0;
  m_icon->setPicture(skill ? "skillicon/" + skill->skillicon() + ".png" : "");
}

void SkillButton::setIsUsable(bool usable) {
  if (usable == m_isUsable) return;
  m_isUsable = usable;
  m_button->setBright(usable);
  m_icon->setGrey(!usable);
  updateTouch();
}

void SkillButton::setBtnEnable(bool enabled) {
  m_isBtnEnable = enabled;
  updateTouch();
}

void SkillButton::updateTouch() {
  m_button->setTouchEnabled(m_hasSkill && m_isUsable && m_isBtnEnable && !getIsInCD());
}

void SkillButton::tapped() {
  // Energy is tested here and not in updateTouch, so that a button without enough of it still
  // takes the tap and can tell the player why.
  if (the<CFightObj>().getEp() < m_energyCost)
    return the<CPopTipLayer>().ShowTipStr(NounStr(kTooLittleEnergyNoun));
  if (getIsInCD() || !m_isEnable) return;
  DispatchEvent(SKILL_BTN_CLICK_EVENT, this);
}

void SkillButton::startCD() {
  // Because of this return m_runningCooldown is above 0 whenever a cooldown runs, and showCooldown
  // can divide by it.
  if (m_cooldown <= 0) return;
  // The length is kept for this run, so that a new skill, which changes m_cooldown, does not make
  // the shadow jump.
  m_remaining = m_runningCooldown = m_cooldown;
  scheduleUpdate();
  showCooldown();
}

void SkillButton::update(float seconds) {
  m_remaining = std::max(m_remaining - seconds, 0.f);
  // When the time is over the updates stop, and the call below hides shadow and text and lets
  // touches in again.
  if (!getIsInCD()) unscheduleUpdate();
  showCooldown();
}

void SkillButton::showCooldown() {
  updateTouch();
  m_shadow->setVisible(getIsInCD());
  m_seconds->setVisible(getIsInCD());
  if (!getIsInCD()) return;
  // With 2.5 of 10 seconds left the shadow stands at 25 percent and the text, rounded up, shows 3;
  // a 0 is not shown during the cooldown.
  m_shadow->setPercent(m_remaining / m_runningCooldown * 100);
  m_seconds->setText(std::to_string(static_cast<int>(std::ceil(m_remaining))));
}
