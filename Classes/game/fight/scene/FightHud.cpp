/*
 * Builds the controls and displays of a fight on the scene's layers and keeps them in step with
 * the hero and the boss. The constructor creates all the lasting widgets; watch then ties the bars
 * and skill buttons to the hero's events. From outside, single parts are offered, removed or
 * covered to suit the mode, and the controls as a whole are hidden or locked. Visibility, touch
 * and being enabled are separate switches, and each method turns only those it needs.
 */
#include "Classes/game/fight/scene/FightHud.h"

#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/map/HudLayer.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/hud/CAutoFightLayer.h"
#include "Classes/game/fight/hud/CFightBossHeadUI.h"
#include "Classes/game/fight/hud/CFightHeroHeadUI.h"
#include "Classes/game/fight/hud/CFightMedicalLayout.h"
#include "Classes/game/fight/hud/CFightWeaponArrLayout.h"
#include "Classes/game/fight/hud/FireButton.h"
#include "Classes/game/fight/scene/EventValue.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CEnemy.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr float kTopMargin = 10;
constexpr float kButtonsAboveBottom = 20;
constexpr Point kMedicinePlace{10, 285};
constexpr float kPlateMargin = 15;
constexpr float kPlateBelowWeapons = 90;
constexpr Point kBossHeadPlace{10, 10};
constexpr uint8_t kBossHeadOpacity = 80;  // the pad lies over it
constexpr int kAutoFightZ = 10;
constexpr int kSparkleZ = 2014;

// The HUD lets touches through between its buttons.
Ref<ui::Widget> readLayout(const char* file) {
  const Ref<BaseLayout> layout = make<BaseLayout>(file);
  layout->setTouchEnabled(false);
  return layout;
}

// Puts the widget's upper edge 10 below the top of the visible area: with the top at 640 and a
// height of 100, y is 530.
float topFor(const Node& widget) {
  return view().visibleRect().top() - widget.size().height - kTopMargin;
}
float rightFor(const Node& widget) { return view().visibleRect().right() - widget.size().width; }

}  // namespace

FightHud::FightHud(CBaseFightScene& scene)
    : m_layer(*scene.getLayer(LAYER_ID_FIGHT_UI)), m_pad(scene.getLayer<HudLayer>(LAYER_ID_HUD)) {
  frames().addSheet("ui_v2/fight.plist");
  addHeads(scene);
  addPauseLayout(scene.loadout());
  addSkillLayout(scene.loadout().weapon());
  // Reads the pause layout's place, so addPauseLayout must have run.
  m_signs.placeHitCounterBelow(m_pauseLayout->position().y);

  m_medicine = make<CFightMedicalLayout>();
  m_medicine->setName("medicine");
  m_medicine->setPosition(view().visibleOrigin() + kMedicinePlace);
  m_layer.add(m_medicine);
}

FightHud::~FightHud() = default;

// --- The widgets

void FightHud::addHeads(CBaseFightScene& scene) {
  m_heroHead = make<CFightHeroHeadUI>();
  m_heroHead->setPosition(view().visibleOrigin().x, topFor(*m_heroHead));
  m_layer.add(m_heroHead);

  m_bossHead = make<CFightBossHeadUI>();
  m_bossHead->setPosition(view().visibleOrigin() + kBossHeadPlace);
  // Hidden until showBoss. It hangs on another layer than the controls, and setAttackOpBtnVisible
  // leaves it as it is.
  m_bossHead->setVisible(false);
  m_bossHead->setSubtreeOpacity(kBossHeadOpacity);
  scene.getLayer(LAYER_ID_SCENE_UI)->add(m_bossHead);
}

void FightHud::addPauseLayout(Loadout& loadout) {
  m_pauseLayout = readLayout("ui_v2/fight_pause_ui.ExportJson");
  m_pauseLayout->setPosition(rightFor(*m_pauseLayout), topFor(*m_pauseLayout));
  m_layer.add(m_pauseLayout);
  m_weaponBar =
      make<CFightWeaponArrLayout>(m_pauseLayout->get<ui::Layout>("weapon_arr_layout"), loadout);

  // By itself, so that it alone can lie above the cover of an auto fight.
  m_pauseButton = &m_pauseLayout->get<ui::Widget>("pause_btn");
  m_pauseButton->removeFromParent();
  // Turns a place within the layout into one on the layer: a layout at 700, 500 and a button at
  // 50, 20 give 750, 520. From here on the button no longer moves or hides with the layout.
  m_pauseButton->setPosition(m_pauseLayout->position() + m_pauseButton->position());
  m_layer.add(m_pauseButton);
}

void FightHud::addSkillLayout(const vmsg::CSWeapon& weapon) {
  m_skillLayout = readLayout("ui_v2/fight_skill_btn_ui.ExportJson");
  m_skillLayout->setPosition(rightFor(*m_skillLayout),
                             view().visibleOrigin().y + kButtonsAboveBottom);
  m_layer.add(m_skillLayout);
  // Off until a mode calls offerAutoFight.
  autoButton().setEnabled(false);

  const Ref<FireButton> fire = make<FireButton>();
  fire->setName("fire_button");
  fire->setPictures("fight/fight_shot_btn_normal.png", "fight/fight_shot_btn_over.png");
  m_skillLayout->get<ui::Widget>("fire_btn").replaceWith(fire);
  m_fireButton = fire;

  const auto* const row = the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon.cfgid());
  // A weapon without a row in the table still gets its button, with skill 0.
  addSkillButton(SkillButton::WEAPON_SKILL, "trick_layout", row ? row->weaponsuperskill() : 0);
  addSkillButton(SkillButton::EVOLUTION_SKILL, "skill_layout",
                 the<UserObj>().info.evolutionSkillID);
  addSkillButton(SkillButton::DODGE, "dodge_layout", 0);
}

void FightHud::addSkillButton(SkillButton::Kind kind, const char* slot, uint32_t skillID) {
  // From milliseconds to whole seconds, rounded up: 1500 becomes 2.
  const float dodgeSeconds = std::ceil(static_cast<float>(the<UserObj>().info.dodgeCD) / 1000);
  m_skillButtons[kind] =
      make<SkillButton>(m_skillLayout->get<ui::Layout>(slot), kind, dodgeSeconds, skillID);
  if (kind != SkillButton::DODGE) m_skillButtons[kind]->updateSkillIcon(skillID);
}

ui::Widget& FightHud::medicineButton() const { return m_medicine->getButton(); }
ui::Widget& FightHud::autoButton() const { return m_skillLayout->get<ui::Widget>("auto_btn"); }
ui::Widget& FightHud::changeWeaponButton() const {
  return m_skillLayout->get<ui::Widget>("change_weapon_btn");
}

Point FightHud::portraitPosition() const {
  return m_heroHead->position() + m_heroHead->getHeadPos();
}

// --- What a mode offers

void FightHud::addAtTop(ui::Widget& plate) {
  // Asks whether the weapon bar is still enabled, so a mode without the bar must call
  // removeWeaponBar first, or its plate hangs too low. The margin adds to the 10 of topFor: 25 or
  // 100 below the top in all.
  const float margin = m_weaponBar->isEnabled() ? kPlateBelowWeapons : kPlateMargin;
  plate.setPosition(view().visibleMiddle().x - plate.size().width / 2, topFor(plate) - margin);
  m_layer.add(&plate);
}

void FightHud::offerAutoFight() { autoButton().setEnabled(true); }

void FightHud::removeWeaponBar() {
  m_weaponBar->setEnabled(false);
  changeWeaponButton().setEnabled(false);
}

void FightHud::removeMedicine() { m_medicine->setEnabled(false); }

// --- What it shows

void FightHud::watch(CMainHero& hero) {
  const auto updateBars = [this, &hero] { showBars(hero); };
  const auto showBusy = [this, &hero](const std::string&, Object* value) {
    // A number other than 0 marks the beginning of an action and 0 its end. All skill buttons are
    // locked in between, and the cooldown starts at the beginning.
    const bool isBusy = eventValue(value) != 0;
    for (SkillButton* const button : m_skillButtons) button->setIsEnable(!isBusy);
    if (isBusy) startCooldown(hero);
  };
  hero.AddEventListener(CMainHero::HERO_HP_CHANGE_EVENT, {this, updateBars});
  hero.AddEventListener(CMainHero::HERO_EP_COST_EVENT, {this, updateBars});
  hero.AddEventListener(CMainHero::SKILL_CAST_IN_ACTION, {this, showBusy});
  // The events tell only of changes, so the present state is shown once by hand.
  showBars(hero);
  showUsableSkills(hero);
}

void FightHud::showBars(const CMainHero& hero) {
  m_heroHead->setHPPercent(hero.getHP(), hero.getMaxHP());
  m_heroHead->setEPPercent(hero.getEP(), hero.getMaxEP());
}

void FightHud::showUsableSkills(CMainHero& hero) {
  for (const SkillButton::Kind kind : {SkillButton::WEAPON_SKILL, SkillButton::EVOLUTION_SKILL}) {
    // The kind of button serves as the index among the hero's skills. A skill that he lacks gives
    // null and leaves its button unusable.
    const CQSkillCell* const skill = hero.skills().GetSkillByIdx(kind);
    skillButton(kind).setIsUsable(skill && hero.getEP() >= skill->Cfg.epcost());
  }
}

void FightHud::startCooldown(CMainHero& hero) {
  // Busy without casting is taken for a dodge.
  if (!hero.skills().isCasting()) return skillButton(SkillButton::DODGE).startCD();
  for (const SkillButton::Kind kind : {SkillButton::WEAPON_SKILL, SkillButton::EVOLUTION_SKILL}) {
    // Matched by the skill cell now being cast, so the other skill's button does not start to cool
    // down.
    if (hero.skills().GetSkillByIdx(kind) == hero.GetCurSkillCell()) skillButton(kind).startCD();
  }
}

void FightHud::showMedicineCount() { m_medicine->updateUI(); }

void FightHud::showBoss(const CEnemy& boss) {
  // The picture is set only when the boss differs from the last one shown; health is set on every
  // call. hideBoss keeps the id, so the same boss comes back without a new picture.
  if (std::exchange(m_shownBoss, boss.id()) != boss.id())
    m_bossHead->setBossType(boss.getHeadRes());
  m_bossHead->setVisible(true);
  m_bossHead->setHPPercent(boss.getHP(), boss.getMaxHP());
}

void FightHud::hideBoss() {
  m_bossHead->setVisible(false);
  m_signs.endAlarms();
}

// Takes away an earlier cover first, so there are never two. The auto button stays hidden until
// removeAutoFightLayer brings it back.
void FightHud::addAutoFightLayer(Handler<> onCancel) {
  removeAutoFightLayer();
  const Ref<CAutoFightLayer> layer = make<CAutoFightLayer>();
  layer->AddEventListener(CAutoFightLayer::CANCEL_AUTO_EVENT, {this, [onCancel] { onCancel(); }});
  m_layer.add(layer, kAutoFightZ);
  m_pauseButton->setZ(kAutoFightZ + 1);
  m_autoFightLayer = layer;
  autoButton().setVisible(false);
}

// Can be called without a cover: it then merely puts the two buttons back. The member is emptied
// before the layer is removed.
void FightHud::removeAutoFightLayer() {
  if (m_autoFightLayer) std::exchange(m_autoFightLayer, {})->removeFromParent();
  m_pauseButton->setZ(0);
  autoButton().setVisible(true);
}

// --- The controls as a whole

void FightHud::setAttackOpBtnVisible(bool isVisible) {
  // The pause button and the pad are named by themselves, because they are not children of the
  // layouts.
  for (Node* const part :
       std::initializer_list<Node*>{m_skillLayout, m_pauseLayout, m_pauseButton, m_medicine, m_pad})
    part->setVisible(isVisible);
  // Showing the controls also unlocks them, so whoever wants them visible but locked must call
  // setAtkBtnEnable(false) afterwards.
  setAtkBtnEnable(isVisible);
  if (isVisible) showMedicineCount();
}

// Changes touch but not setEnabled, through which a mode offers or removes a control.
void FightHud::setAtkBtnEnable(bool isEnabled) {
  for (ui::Widget* const button :
       {&fireButton(), &pauseButton(), &changeWeaponButton(), &medicineButton(), &autoButton()})
    button->setTouchEnabled(isEnabled);
  for (SkillButton* const button : m_skillButtons) button->setBtnEnable(isEnabled);
  // A finger may still rest on the button when touch is switched off; without this it would keep
  // its focus.
  if (!isEnabled) m_fireButton->setFocused(false);
  if (isEnabled)
    m_pad->Active();
  else
    m_pad->Inactive();
}

void FightHud::openModuleEffect(ui::Widget& button) {
  // Handed to playOnce as its callback, so the button is shown from there and not by this method
  // itself. Skill buttons go through setBtnEnable, as in setAtkBtnEnable, and other widgets
  // through plain touch.
  const auto reveal = [&button] {
    button.setVisible(true);
    if (auto* const skill = dynamic_cast<SkillButton*>(&button)) return skill->setBtnEnable(true);
    button.setTouchEnabled(true);
  };
  // A place in the world is used as one on m_layer, which fits as long as the layer itself is not
  // moved or scaled.
  const Point place = button.worldRect().middle();
  if (Armature* const sparkle = playOnce(m_layer, "ut00035", place, kSparkleZ, {&button, reveal}))
    sparkle->setSpeed(0.5f);
}
