/*
 * Shows weapons in pairs, one cell for each, and opens the info panel for the one that is tapped.
 * The row hands each cell a Gear, and the cell keeps a copy for the later tap. A guid of 0 stands
 * for a weapon that the player lacks: its picture is grey and it gets no badge for growth.
 */
#include "Classes/game/firearms/library/CWeaponLibListItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/widget/Badge.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/WeaponLook.h"
#include "Classes/game/firearms/info/WeaponInfoPanel.h"
#include "Classes/game/firearms/library/CWeaponLibPanelNew.h"
#include "Classes/game/guide/GuideControl.h"

using namespace eng;

namespace {

constexpr Point kBadgePlace{0.96f, 0.91f};

// The grade is an index into the letters: 9 gives "weapon_lib/sss_level_img.png". A grade past the
// end, such as 10, falls back to entry 0 and shows "a".
std::string gradePicture(uint32_t grade) {
  constexpr const char* kLetters[] = {"a", "f", "e", "d", "c", "b", "a", "s", "ss", "sss"};
  return std::string("weapon_lib/") + kLetters[grade < std::size(kLetters) ? grade : 0] +
         "_level_img.png";
}

}  // namespace

void CWeaponLibListItemOne::initUI() {
  m_stars.fitInto(widget<ui::Widget>("stars"));
  whenTapped(*this, &CWeaponLibListItemOne::openWeapon);
}

void CWeaponLibListItemOne::setWeaponInfo(const rules::Gear& weapon) {
  m_weapon = weapon;
  const bool isOwned = weapon.guid != 0;
  m_name->setText(ItemUtils::getItemName(vmsg::THING_WEAPON, weapon.cfgID));
  m_level->setText("Lv." + std::to_string(weapon.level));
  m_grade->setPicture(gradePicture(the<CWeaponCfgMaster>().getWeaponLv(weapon.cfgID)));
  m_picture->setPicture(ItemUtils::getItemIcon(vmsg::THING_WEAPON, weapon.cfgID));
  m_picture->setGrey(!isOwned);
  m_stars.setStarNum(rules::starsOf(weapon));
  WeaponLook::showUse(m_use, weapon.guid);

  const CFireArmsObj& weapons = the<CFireArmsObj>();
  // Ownership is tested first, so the weapon rules are not asked about a weapon without a guid.
  const bool canGrow = isOwned && (weapons.canAdvance(weapon) || weapons.canRefit(weapon));
  showMark(*this, canGrow, kBadgePlace);
}

void CWeaponLibListItemOne::openWeapon() {
  // A tap on the guide's weapon has moved the guide on already.
  if (the<GuideControl>().isGuideContainer(GUIDE_UI_WEAPON_LIB))
    return log("[warn]CWeaponLibPanelNew::tableCellTouched,during guide,can't click other item!");
  CWeaponLibControl& control = the<CWeaponLibControl>();
  control.getWeaponInfoPanel().openInSeq(&control.getWeaponLibPanel());
  // The guid goes along with cfgID, so a lacking weapon reaches the panel with guid 0.
  control.getWeaponInfoPanel().updateWeaponInfo(m_weapon.cfgID, m_weapon.guid);
}

void CWeaponLibListItem::initUI() {
  for (size_t i = 0; i < kWeapons; ++i)
    m_cells[i].initWithLayout(widget<ui::Layout>("item_" + std::to_string(i)));
}

void CWeaponLibListItem::setWeaponInfo(std::span<const rules::Gear> weapons) {
  // The span may be shorter or longer than the row. With one weapon left, cell 0 is filled and
  // cell 1 hidden; with five, the last three are ignored.
  for (size_t i = 0; i < kWeapons; ++i) {
    m_cells[i].setVisible(i < weapons.size());
    if (i < weapons.size()) m_cells[i].setWeaponInfo(weapons[i]);
  }
}
