/*
 * Sets a fight scene up for a lesson in one pass: prepare() parks the hero, strips weapons and HUD
 * down, and then has nameKeys() hang pictures of keys on the controls that are left. It changes
 * hero and HUD directly, so both must exist by then. The other two functions stand alone and keep
 * no state.
 */
#include "Classes/game/tutorial/Lesson.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/map/HudLayer.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr float kBeyondEdge = 10;
constexpr int kKeyZ = 200;  // above a cooldown's shadow
constexpr Point kKeysBelowPad{0, -84};

// It comes and goes with its control.
void nameKey(Node& control, const char* picture, Point world) {
  const Ref<Sprite> key = make<Sprite>(picture);
  // A child's position counts from its control, so the world point is converted first.
  key->setPosition(control.toLocal(world));
  control.add(key, kKeyZ);
}

void nameKeys(FightHud& hud) {
  const std::pair<ui::Widget&, const char*> buttons[] = {
      {hud.fireButton(), "fight/key_fire.png"},
      {hud.skillButton(SkillButton::WEAPON_SKILL), "fight/key_weapon.png"},
      {hud.skillButton(SkillButton::EVOLUTION_SKILL), "fight/key_skill.png"},
      {hud.skillButton(SkillButton::DODGE), "fight/key_dodge.png"},
  };
  for (const auto& [button, picture] : buttons) {
    const Rect box = button.worldRect();
    // A box at x 100, y 40 and 80 wide puts the picture at 140, 50.
    nameKey(button, picture, {box.middle().x, box.y + 10});
  }
  nameKey(hud.pad(), "fight/key_walk.png", hud.pad().baseCentre() + kKeysBelowPad);
}

}  // namespace

void lesson::report(Event event) { the<EvtLogControl>().log(event, 0); }

void lesson::prepare(CBaseFightScene& scene) {
  CMainHero& hero = scene.getMainHero();
  hero.ForceIdle();
  // With the view at x 0 and 30 from his centre to his sides he stands at 0 - 60 - 10 = -70, so
  // his near side is at -40.
  hero.SetEnityPosition({scene.getViewBounds().x - 2 * hero.getCenterToSides() - kBeyondEdge,
                         scene.getWalkHeight() / 2});
  scene.weapons().keepOneWeapon();
  scene.hud().removeMedicine();
  scene.hud().setAttackOpBtnVisible(false);
  nameKeys(scene.hud());
}

Point lesson::remarkPlace() {
  const Rect screen = view().visibleRect();
  return {screen.middle().x, screen.y + screen.height * 2 / 3};
}
