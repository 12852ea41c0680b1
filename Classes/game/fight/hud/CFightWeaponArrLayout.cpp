/*
 * Keeps the weapon cells, the loadout and the hero's magazine in step. Cell 0 is for the lent
 * weapon and the player's own follow from 1. A tap and an automatic change both end in
 * doTouchByIdx, which asks for permission, moves the selection, hands the cell's seconds to the
 * fight object, fills the loadout and then raises the event. m_current marks the cell whose
 * magazine is read and written during the fight.
 */
#include "Classes/game/fight/hud/CFightWeaponArrLayout.h"

#include <algorithm>
#include <functional>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/scene/Loadout.h"
#include "Classes/game/login/UserObj.h"

using namespace eng;

namespace {
bool canFire(const CFightWeaponArrCell& cell) { return cell.getCurBulletVal() > 0; }
}  // namespace

CFightWeaponArrLayout::CFightWeaponArrLayout(ui::Layout& place, Loadout& loadout)
    : m_loadout(loadout) {
  initLayoutWithUI(&place);
  buildUI();
}

void CFightWeaponArrLayout::initUI() {
  m_cells.emplace_back(widget<ui::Image>("temp_weapon_bg"), true);
  for (size_t index = kFirst; index < kCells; ++index) {
    // Widget names count from 0 and own cells from 1, so cell 1 works on weapon_bg_0.
    auto& picture = widget<ui::Image>("weapon_bg_" + std::to_string(index - kFirst));
    // An index stays valid while m_cells grows; a pointer to a cell would not.
    whenTapped(picture, [this, index] { doTouchByIdx(index); });
    m_cells.emplace_back(picture, false);
  }
  updateUI();
}

void CFightWeaponArrLayout::updateUI() {
  const UserInfo player = m_loadout.hero();
  // The shorter of list and bar sets the limit: with three weapons cells 1 to 3 are filled, and
  // the others stay locked as they were constructed.
  for (size_t i = 0; i < std::min(player.weaponArr.size(), kCells - kFirst); ++i)
    m_cells[kFirst + i].setInfo(player.weaponArr[i].weapon, player.weaponArr[i].state != 0);

  // In a run of several scenes he may still hold what he has changed to, or what he was lent.
  if (player.weapon.weaponguid() == kLentWeaponGUID) return showTempWeapon(player.weapon);
  setSelectByGUID(player.weapon.weaponguid());
}

// --- Choosing

void CFightWeaponArrLayout::setSelectByIdx(size_t index) {
  m_current = index;
  for (size_t i = kFirst; i < kCells; ++i) m_cells[i].setSelected(i == index);
  // The lent slot is visible only while it is the current one, so choosing an own weapon hides it.
  m_cells[kTemporary].show(index == kTemporary);
}

CFightWeaponArrCell* CFightWeaponArrLayout::getCellByInfo(uint64_t guid) {
  if (guid == kLentWeaponGUID) return &m_cells[kTemporary];
  const auto cell = std::find_if(m_cells.begin() + kFirst, m_cells.end(), [guid](const auto& each) {
    return each.getWeapon().weaponguid() == guid;
  });
  return cell == m_cells.end() ? nullptr : &*cell;
}

void CFightWeaponArrLayout::setSelectByGUID(uint64_t guid) {
  const CFightWeaponArrCell* const cell = getCellByInfo(guid);
  // A guid that no cell holds selects the first slot.
  setSelectByIdx(cell ? static_cast<size_t>(cell - m_cells.data()) : kFirst);
}

void CFightWeaponArrLayout::doTouchByIdx(size_t index) {
  const CFightWeaponArrCell& cell = m_cells[index];
  if (!cell.isUsable() || !m_mayChange || !m_mayChange()) return;
  setSelectByIdx(index);

  const vmsg::CSWeapon& held = m_loadout.weapon();
  const vmsg::CSWeapon& chosen = cell.getWeapon();
  // Choosing the held weapon again moves the mark, but leaves loadout and magazine alone and
  // raises no event.
  if (chosen.weaponguid() == held.weaponguid() && chosen.cfgid() == held.cfgid()) return;
  // Magazine and loadout are set before the event, so that its listeners find the new weapon
  // complete.
  the<CFightObj>().setCurBulletVal(cell.getCurBulletVal());
  m_loadout.take(chosen);
  DispatchEvent(HERO_CHANGE_WEAPON_EVENT, this);
}

void CFightWeaponArrLayout::autoChangeNextWeapon() {
  // From the lent weapon the way leads back to the first own one, loaded or not.
  if (m_current == kTemporary) return doTouchByIdx(kFirst);
  const auto first = m_cells.begin() + kFirst;
  const auto next = m_cells.begin() + static_cast<std::ptrdiff_t>(m_current) + 1;
  // Last means that no usable weapon follows, whatever the index. Then the search starts over at
  // the first cell, else it covers just the cells behind the current one. With weapons in cells 1
  // to 3 and cell 3 empty, a change from 2 finds nothing loaded and tries cell 1; a change from 3
  // tries the first loaded of 1 to 3.
  const bool isLast =
      std::none_of(next, m_cells.end(), std::mem_fn(&CFightWeaponArrCell::isUsable));
  const auto loaded = std::find_if(isLast ? first : next, m_cells.end(), canFire);
  doTouchByIdx(loaded == m_cells.end() ? kFirst : static_cast<size_t>(loaded - m_cells.begin()));
}

void CFightWeaponArrLayout::showTempWeapon(const vmsg::CSWeapon& weapon) {
  m_cells[kTemporary].setInfo(weapon, true);
  setSelectByIdx(kTemporary);
}

// --- Magazines

bool CFightWeaponArrLayout::IsAllWeaponOutBullet() const {
  return std::none_of(m_cells.begin() + kFirst, m_cells.end(), canFire);
}

void CFightWeaponArrLayout::fillAllWeaponBullet() {
  for (CFightWeaponArrCell& cell : m_cells) cell.fill();
}

CFightWeaponArrLayout::BulletVals CFightWeaponArrLayout::recordAllBulletVal() const {
  BulletVals values;
  // A hidden lent slot is recorded as 0, though its cell may still hold seconds. Its place must be
  // kept, as the values are matched by position.
  for (const CFightWeaponArrCell& cell : m_cells)
    values.Add(cell.isShown() ? cell.getCurBulletVal() : 0);
  return values;
}

void CFightWeaponArrLayout::updateCellsByVec(const BulletVals& values) {
  auto cell = m_cells.begin();
  // Each value is clamped to its cell's own magazine, so the cells must have their weapons before
  // this call. Fewer values leave the later cells as they are.
  for (const float seconds : values) (cell++)->updateCurBulletShow(seconds);
}
