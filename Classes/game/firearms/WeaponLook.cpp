/*
 * Turns a weapon's figures into the texts and pictures that several screens share. The attacks
 * come from WeaponUtils by row, level and quality and the cap from the rules, so screens that use
 * these functions show the same values.
 */
#include "Classes/game/firearms/WeaponLook.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/WeaponUtils.h"

namespace WeaponLook {

std::string attack(const rules::Gear& weapon) {
  return std::to_string(WeaponUtils::getShownAtk(weapon.cfgID, weapon.level, weapon.quality));
}

std::string elementAttack(const rules::Gear& weapon) {
  return std::to_string(WeaponUtils::getWeaponAtkAttr(weapon.cfgID, weapon.level, weapon.quality));
}

std::string levelCapText(const rules::Gear& weapon) {
  return std::to_string(rules::levelCap(weapon));
}

std::string levelOfCap(const rules::Gear& weapon) {
  return std::to_string(weapon.level) + "/" + levelCapText(weapon);
}

// A GUID that finds no weapon hides the mark. The hand goes before the array: a weapon in hand
// gets the main picture whatever its state says.
void showUse(eng::ui::Image& mark, uint64_t guid) {
  const CFireArmsObj& weapons = the<CFireArmsObj>();
  const vmsg::CSWeapon* const weapon = weapons.getWeaponByGUID(guid);
  const bool isInHand = weapon && weapons.isInHand(guid);
  mark.setVisible(isInHand || (weapon && weapon->state() == vmsg::WEAPON_STATE_IN_ARRAY));
  setUsePicture(mark, isInHand);
}

void setUsePicture(eng::ui::Image& mark, bool isInHand) {
  mark.setPicture(isInHand ? "other/main_weapon_use_img.png" : "other/deputy_weapon_use_img.png");
}

}  // namespace WeaponLook
