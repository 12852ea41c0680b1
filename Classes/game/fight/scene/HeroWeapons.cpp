/*
 * Keeps the hero supplied with a weapon that can fire. While he shoots, the time in his magazine
 * runs down; an empty weapon brings a tip and a change to the next, and when all are empty the
 * scene's supplies take over. A change made in the bar arrives as an event, while a loan is first
 * written into the scene's loadout. Both end in takeUp(), which reads the weapon back from the
 * loadout, so the loadout must be right before it is called.
 */
#include "Classes/game/fight/scene/HeroWeapons.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponBuffCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/hud/CFightWeaponArrLayout.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/Supplies.h"
#include "Classes/game/fight/scene/TheOne.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/rules/Shooting.h"

namespace {
constexpr int kOutOfBulletsText = 1417;
constexpr float kSecondsBetweenTips = 3;
}  // namespace

CFightWeaponArrLayout& HeroWeapons::bar() const { return m_scene.hud().weaponBar(); }

void HeroWeapons::handTo(CMainHero& hero) {
  // The condition keeps references to the hero and to this object, so both must live as long as
  // the bar may ask.
  bar().setMayChange([this, &hero] {
    return hero.IsActionInterruptable() && !hero.checkIsDied() && !m_scene.theOne().isOn() &&
           !m_scene.isFightOver();
  });
  bar().AddEventListener(CFightWeaponArrLayout::HERO_CHANGE_WEAPON_EVENT,
                         {this, &HeroWeapons::handleHeroWeaponChange});
}

void HeroWeapons::keepOneWeapon() {
  // Without the limit, updateMainHeroBulletTime() and fillAllWeaponBullet() return before they
  // reach the bar, which the next line removes.
  m_scene.getMainHero().gun().setIsBulletLimit(false);
  m_scene.hud().removeWeaponBar();
}

// --- Magazines

void HeroWeapons::updateMainHeroBulletTime(float seconds) {
  // No value means that no tip is due. At zero showBulletOutTip() sets three seconds again, so the
  // tip repeats until cancelshowBulletOutTip() clears the timer.
  if (m_untilNextTip && (*m_untilNextTip -= seconds) <= 0) showBulletOutTip();

  CMainHero& hero = m_scene.getMainHero();
  FighterGun& gun = hero.gun();
  if (!gun.getIsBulletLimit()) return;
  if (hero.isShooting() && !gun.isEmpty()) {
    // Stops at zero: 0.01 seconds left and a frame of 0.016 give 0, not -0.006.
    gun.setBulletTime(std::max(gun.getBulletTime() - seconds, 0.f));
    bar().updateCurCell(gun.getBulletTime());
  }
  if (gun.isEmpty() && isAllWeaponOutBullet()) m_scene.supplies().doAllBulletOut();
}

void HeroWeapons::handleBulletOut() {
  if (isAllWeaponOutBullet()) return;  // the refill comes in this frame, and leaves him his weapon
  // While the timer runs, another pull of the trigger adds no second tip.
  if (!m_untilNextTip) showBulletOutTip();
  autoChangeNextWeapon();
}

void HeroWeapons::showBulletOutTip() {
  m_untilNextTip = kSecondsBetweenTips;
  the<CPopTipLayer>().ShowTipStr(TextStr(kOutOfBulletsText));
}

bool HeroWeapons::isAllWeaponOutBullet() const { return bar().IsAllWeaponOutBullet(); }

void HeroWeapons::fillAllWeaponBullet(bool withBuff) {
  CMainHero& hero = m_scene.getMainHero();
  if (!hero.gun().getIsBulletLimit()) return;
  bar().fillAllWeaponBullet();
  hero.gun().setBulletTime(rules::magazineSeconds(*hero.gun().row()));
  if (withBuff) hero.AddBuff(ConstHelper(CONST_REFILL_BUFF), hero.id(), true);
}

// --- Changing

void HeroWeapons::autoChangeNextWeapon() { bar().autoChangeNextWeapon(); }

void HeroWeapons::handleHeroWeaponChange() {
  takeUp();
  // Only after takeUp(), so that the gun gets the bullets of the weapon that is now in his hand.
  // Shooting goes on last, when both are set.
  m_scene.getMainHero().gun().setBulletTime(the<CFightObj>().getCurBulletVal());
  the<CPopTipLayer>().ClearAllTips();
  cancelshowBulletOutTip();
  m_scene.control().goOnShooting();
}

void HeroWeapons::changeTempWeapon(uint32_t weaponBuffID) {
  if (!m_scene.getMainHero().IsActionInterruptable()) return;
  if (const auto* const row = the<CWeaponBuffCfgMaster>().GetWeaponBuffCfgByID(weaponBuffID))
    lend(row->weaponcfgid(), row->weaponlv(), row->weaponcolor());
}

void HeroWeapons::weaponUpStar(uint32_t buffType) {
  const vo::WeaponCfg& held = *m_scene.getMainHero().gun().row();
  if (held.initstar() >= held.maxstar()) return;
  // With 2 stars of at most 5, a usual buff gives 3 and FLOOR_BUFF_STAR_MAX gives 5. At 5 the line
  // above has already returned.
  const uint32_t star = buffType == FLOOR_BUFF_STAR_MAX ? held.maxstar() : held.initstar() + 1;

  vo::WeaponCfg better;
  if (the<CWeaponCfgMaster>().GetWeaponCfgByStarAndStep(held.weaponid(), star, 0, better) != 0)
    return;
  const vmsg::CSWeapon& own = m_scene.loadout().weapon();
  lend(better.cfgid(), own.level(), own.quality());
}

void HeroWeapons::lend(uint32_t weaponCfgID, uint32_t level, uint32_t quality) {
  // Checked before the loadout is touched, so an unknown ID leaves him the weapon he has.
  if (!the<CWeaponCfgMaster>().GetWeaponCfgByID(weaponCfgID)) return;
  vmsg::CSWeapon weapon;
  weapon.set_weaponguid(kLentWeaponGUID);
  weapon.set_cfgid(weaponCfgID);
  weapon.set_level(level);
  weapon.set_quality(quality);
  weapon.set_exp(0);
  weapon.set_totalexp(0);
  // Must come before takeUp(), which asks the loadout what to put in his hand.
  m_scene.loadout().take(weapon);
  takeUp();
  bar().showTempWeapon(weapon);
}

void HeroWeapons::takeUp() {
  CMainHero& hero = m_scene.getMainHero();
  const UserInfo player = m_scene.loadout().hero();
  m_scene.loader().loadHeroResByShowID(hero.getShowID(), player.weaponCfgID);
  // Any result but 0 leaves the skill button with its former icon.
  if (hero.SwitchWeapon(player.weaponCfgID, &player) != 0) return;
  m_scene.hud()
      .skillButton(SkillButton::WEAPON_SKILL)
      .updateSkillIcon(hero.gun().row()->weaponsuperskill());
}
