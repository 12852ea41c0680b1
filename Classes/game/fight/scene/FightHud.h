#pragma once
// What lies over the map during a fight: the hero's portrait and bars, the pad, the buttons, the
// weapon bar and a boss's hit points. It lays them out and shows what it is told. What a touch does
// is the business of HeroControl; what comes and goes, of FightSigns.

#include <array>

#include "Classes/game/fight/hud/SkillButton.h"
#include "Classes/game/fight/scene/FightSigns.h"

class CBaseFightScene;
class CEnemy;
class CFightBossHeadUI;
class CFightHeroHeadUI;
class CFightMedicalLayout;
class CFightWeaponArrLayout;
class CMainHero;
class HudLayer;
class Loadout;
namespace vmsg {
class CSWeapon;
}

class FightHud : public eng::Object {
public:
  static constexpr SkillButton::Kind kSkillKinds[] = {
      SkillButton::WEAPON_SKILL, SkillButton::EVOLUTION_SKILL, SkillButton::DODGE};

  explicit FightHud(CBaseFightScene& scene);
  ~FightHud() override;

  // --- The widgets. A mode adds its own to the layer, and places them by the others.
  eng::Node& layer() const { return m_layer; }
  FightSigns& signs() { return m_signs; }
  HudLayer& pad() const { return *m_pad; }
  eng::ui::Widget& fireButton() const { return *m_fireButton; }
  SkillButton& skillButton(SkillButton::Kind kind) const { return *m_skillButtons[kind]; }
  eng::ui::Widget& pauseButton() const { return *m_pauseButton; }
  eng::ui::Widget& changeWeaponButton() const;
  eng::ui::Widget& medicineButton() const;
  eng::ui::Widget& autoButton() const;
  CFightWeaponArrLayout& weaponBar() const { return *m_weaponBar; }
  CFightHeroHeadUI& heroHead() const { return *m_heroHead; }
  CFightBossHeadUI& bossHead() const { return *m_bossHead; }
  // The first holds the fire and skill buttons, the second the weapon bar.
  eng::ui::Widget& getSkillLayout() const { return *m_skillLayout; }
  eng::ui::Widget& getPauseLayout() const { return *m_pauseLayout; }
  eng::Point portraitPosition() const;

  // --- What a mode offers
  // Its own scores, in the middle: below the weapon bar, unless that has been removed.
  void addAtTop(eng::ui::Widget& plate);
  void offerAutoFight();
  void removeWeaponBar();
  void removeMedicine();

  // --- What it shows

  // From now on his bars, and whether he is busy with a skill.
  void watch(CMainHero& hero);
  void showBars(const CMainHero& hero);
  void showUsableSkills(CMainHero& hero);
  void showMedicineCount();
  void showBoss(const CEnemy& boss);
  // Also ends the alarm, and the red flash of its last blow.
  void hideBoss();
  void addAutoFightLayer(eng::Handler<> onCancel);
  void removeAutoFightLayer();

  // --- The controls as a whole
  void setAttackOpBtnVisible(bool isVisible);
  // They stay in sight, and take no touch.
  void setAtkBtnEnable(bool isEnabled);
  // A button that the player did not have so far comes out of a sparkle.
  void openModuleEffect(eng::ui::Widget& button);

private:
  void addHeads(CBaseFightScene& scene);
  void addPauseLayout(Loadout& loadout);
  void addSkillLayout(const vmsg::CSWeapon& weapon);
  void addSkillButton(SkillButton::Kind kind, const char* slot, uint32_t skillID);
  // Starts the cool-down of the button whose skill or dodge he has just begun.
  void startCooldown(CMainHero& hero);

  eng::Node& m_layer;
  eng::Ref<HudLayer> m_pad;
  FightSigns m_signs{m_layer};
  eng::Ref<CFightHeroHeadUI> m_heroHead;
  eng::Ref<CFightBossHeadUI> m_bossHead;
  eng::Ref<CFightMedicalLayout> m_medicine;
  eng::Ref<eng::ui::Widget> m_pauseLayout;
  eng::Ref<eng::ui::Widget> m_pauseButton;
  eng::Ref<CFightWeaponArrLayout> m_weaponBar;
  eng::Ref<eng::ui::Widget> m_skillLayout;
  eng::Ref<eng::ui::Widget> m_fireButton;
  std::array<eng::Ref<SkillButton>, std::size(kSkillKinds)> m_skillButtons;
  eng::Ref<eng::Node> m_autoFightLayer;
  uint64_t m_shownBoss = 0;  // its id
};
