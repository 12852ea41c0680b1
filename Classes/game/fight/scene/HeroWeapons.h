#pragma once
// The weapon in the hero's hand: its magazine runs down while he fires, he changes it for another
// of the weapon bar, and the ground may lend him a better one for the rest of the fight.

#include <cstdint>
#include <optional>

#include "engine/base/Object.h"

class CBaseFightScene;
class CFightWeaponArrLayout;
class CMainHero;

class HeroWeapons : public eng::Object {
public:
  explicit HeroWeapons(CBaseFightScene& scene) : m_scene(scene) {}

  // Connects the weapon bar with him.
  void handTo(CMainHero& hero);
  // For modes without a weapon bar: he fights with what he holds, and it never runs dry.
  void keepOneWeapon();

  // --- Magazines
  void updateMainHeroBulletTime(float seconds);
  // He has pulled the trigger of an empty weapon: tells the player, and hands him the next.
  void handleBulletOut();
  void cancelshowBulletOutTip() { m_untilNextTip.reset(); }
  bool isAllWeaponOutBullet() const;
  // A refill that was bought brings a buff.
  void fillAllWeaponBullet(bool withBuff);

  // --- Changing
  void autoChangeNextWeapon();
  // A row of WeaponBuffCfg.
  void changeTempWeapon(uint32_t weaponBuffID);
  // By one star or to the most, as the FLOOR_BUFF_TYPE says.
  void weaponUpStar(uint32_t buffType);

private:
  CFightWeaponArrLayout& bar() const;
  void handleHeroWeaponChange();
  void lend(uint32_t weaponCfgID, uint32_t level, uint32_t quality);
  void takeUp();
  void showBulletOutTip();

  CBaseFightScene& m_scene;
  std::optional<float> m_untilNextTip;
};
