/*
 * Fills the weapon's card on top of GearCard, which is told in the constructor which widgets and
 * effects to use. fill() sets what is special to weapons, while levelText() and figureText()
 * supply the texts for the shared part. The glow lives apart from this: startBgEff() makes it and
 * resetUI() takes it away.
 */
#include "Classes/game/firearms/info/WeaponInfoOne.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/widget/ShownHit.h"
#include "Classes/game/firearms/WeaponLook.h"
#include "Classes/game/gear/GearEffect.h"

using namespace eng;

namespace {

// Picks the ground by grade: 3 gives blue and 7 gold. A grade of 10 or more lies past the table
// and falls back to white, so the index stays in range.
std::string groundOf(uint32_t grade) {
  constexpr const char* kColors[] = {"white",  "white",  "green", "blue", "blue",
                                     "purple", "purple", "gold",  "gold", "gold"};
  return std::string("weapon_lib/weapon_big_bg_") +
         kColors[grade < std::size(kColors) ? grade : 0] + ".png";
}

constexpr Point kAboveTheWeapon{-28, 287};
constexpr Point kGlowOffset{-20, 30};  // from the ground's middle

}  // namespace

WeaponInfoOne::WeaponInfoOne()
    : GearCard({.picture = "bg_weapon",
                .changing = {"weapon_color_bg", "weapon_img"},
                .level = "lv_val_txt",
                .figure = "atk_val_txt",
                .percent = "exp_per_txt",
                .starsPlace = "bg_star",
                .stars = CStarProgressBar::kWeaponStars,
                .levelUpEffect = {"ut00066", {0.5f, 1}, kAboveTheWeapon},
                .advanceEffect = {"ut00065", {0.5f, 1}, kAboveTheWeapon}}) {}

void WeaponInfoOne::fill(const rules::Gear& weapon) {
  const vo::WeaponCfg* const known = the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon.cfgID);
  // An unknown weapon reads an empty default row, so the lines below need no null check, except
  // the picture's, whose path would otherwise lack a name.
  const vo::WeaponCfg& row = known ? *known : vo::WeaponCfg::default_instance();
  setText("name_txt", row.weaponname());
  setText("lv_txt", "Lv." + std::to_string(weapon.level));
  setText("atk_sp_txt", std::to_string(row.shotspeed()));
  setText("bullet_val_txt", std::to_string(row.bulletshowval()));
  setText("hit_val_txt", std::to_string(shownHit(row.hit())));
  m_ground->setPicture(groundOf(row.weaponlv()));
  m_weapon->setPicture(known ? "weapon_big_icon/" + row.weaponicon() + ".png" : "");
  WeaponLook::showUse(m_use, weapon.guid);
  // A GUID of 0 stands for a weapon that the player does not own.
  widget<ui::Widget>("not_owned_img").setVisible(weapon.guid == 0);
}

std::string WeaponInfoOne::levelText(const rules::Gear& weapon) const {
  return "Lv." + WeaponLook::levelOfCap(weapon);
}

std::string WeaponInfoOne::figureText(const rules::Gear& weapon) const {
  return WeaponLook::attack(weapon);
}

void WeaponInfoOne::startBgEff() {
  ui::Widget& host = widget<ui::Widget>("bg");
  // The panel starts the glow at each opening. Without this the old one would stay on the card,
  // since m_glow holds only the latest.
  removeEffect(m_glow);
  m_glow = addEffect(host, "ut00064", 0);
  m_glow->setAnchor({0.5f, 0.5f});
  // The anchor is the effect's own middle, so this offset moves its centre from the middle of the
  // ground.
  m_glow->setPosition(host.localRect().middle() + kGlowOffset);
  m_glow->play("fly", Armature::Loop::Forever);
}

void WeaponInfoOne::resetUI() {
  GearCard::resetUI();
  removeEffect(m_glow);
}
