/*
 * Shows one weapon of the array with its figures and offers two ways on. openFor() keeps the
 * weapon's GUID and its place, and both buttons work from these: a change hands the place to
 * WeaponSelPanel, an unload sends both to the server.
 */
#include "Classes/game/firearms/array/CWeaponArrInfoPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/ShownHit.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/WeaponLook.h"
#include "Classes/game/firearms/array/WeaponSelPanel.h"

using namespace eng;

void CWeaponArrInfoPanel::initUI() {
  m_stars.fitInto(widget<ui::Widget>("stars"));
  whenTapped("change_btn", &CWeaponArrInfoPanel::change);
  whenTapped("unload_btn", &CWeaponArrInfoPanel::unload);
}

void CWeaponArrInfoPanel::openFor(const vmsg::CSWeapon& weapon, int place) {
  m_guid = weapon.weaponguid();
  m_place = place;
  open();

  const vo::WeaponCfg* const known = the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon.cfgid());
  // A weapon without a row still opens the panel, with the row's fields at their defaults, instead
  // of reading through a null pointer.
  const vo::WeaponCfg& row = known ? *known : vo::WeaponCfg::default_instance();
  const std::pair<const char*, std::string> texts[] = {
      {"name_txt", row.weaponname()},
      {"lev_txt", WeaponLook::levelOfCap(rules::gearOf(weapon))},
      {"atk_txt", WeaponLook::attack(rules::gearOf(weapon))},
      {"atk_speed_txt", std::to_string(row.shotspeed())},
      {"hit_txt", std::to_string(shownHit(row.hit()))},
      {"bullet_txt", std::to_string(row.bulletshowval())},
  };
  for (const auto& [label, text] : texts) widget<ui::Label>(label).setText(text);
  widget<ui::Image>("weapon_icon")
      .setPicture(ItemUtils::getItemIcon(vmsg::THING_WEAPON, weapon.cfgid()));
  WeaponLook::setUsePicture(widget<ui::Image>("use_img"), place == CFireArmsObj::kInHand);
  m_stars.setStarNum(row.initstar());
  // The weapon in hand can be changed but not taken out, so unload() runs only for places of the
  // array.
  widget<ui::Button>("unload_btn").setEnabled(place != CFireArmsObj::kInHand);
}

void CWeaponArrInfoPanel::change() {
  close();
  the<CWeaponLibControl>().getWeaponSelPanel().openFor(m_place);
}

void CWeaponArrInfoPanel::unload() {
  // The last 0 is the GUID of the weapon to put in: none, which empties the place. Nothing changes
  // here until the server answers.
  the<CWeaponLibControl>().getProxy().sendChangeWeaponInBattleRqst(m_place, m_guid, 0);
  close();
}
