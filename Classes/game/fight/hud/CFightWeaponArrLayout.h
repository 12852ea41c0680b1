#pragma once
// The fight's weapon bar: the player's five weapons with what is left in their magazines, and one
// more slot while a weapon is lent. A tap on a slot puts its weapon into the loadout, and raises an
// event so that the hero takes it up. It takes over its place in the HUD's layout.

#include <functional>
#include <vector>

#include "Classes/CVLib/CVArray.h"
#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/event/CQEventDispatcher.h"
#include "Classes/game/fight/hud/CFightWeaponArrCell.h"
#include "Classes/rules/Limits.h"

class Loadout;

class CFightWeaponArrLayout : public BaseLayout, public CQEventDispatcher {
public:
  static constexpr char HERO_CHANGE_WEAPON_EVENT[] = "hero_change_weapon_event";
  // The seconds of fire in the lent weapon, then in the five.
  using BulletVals = CVLib::CVArray<float, rules::kWeaponBarCells>;

  CFightWeaponArrLayout(eng::ui::Layout& place, Loadout& loadout);

  // Asked before each change. Until there is one, nothing changes.
  void setMayChange(std::function<bool()> mayChange) { m_mayChange = std::move(mayChange); }

  // --- Choosing
  // The next that can still fire. After the last weapon, or when none follows that can, comes the
  // first.
  void autoChangeNextWeapon();
  void showTempWeapon(const vmsg::CSWeapon& weapon);
  // Of that weapon, which may be the lent one; null without it.
  CFightWeaponArrCell* getCellByInfo(uint64_t guid);

  // --- Magazines, in seconds of fire
  float getCurCellBulletVal() const { return m_cells[m_current].getCurBulletVal(); }
  void updateCurCell(float seconds) { m_cells[m_current].updateCurBulletShow(seconds); }
  // A lent weapon does not count.
  bool IsAllWeaponOutBullet() const;
  void fillAllWeaponBullet();
  // To carry them into the next scene.
  BulletVals recordAllBulletVal() const;
  void updateCellsByVec(const BulletVals& values);

private:
  // The cells, as in BulletVals.
  static constexpr size_t kTemporary = 0;
  static constexpr size_t kFirst = 1;
  static constexpr size_t kCells = rules::kWeaponBarCells;

  void initUI() override;
  void updateUI();
  void setSelectByIdx(size_t index);
  void setSelectByGUID(uint64_t guid);
  void doTouchByIdx(size_t index);

  Loadout& m_loadout;
  std::vector<CFightWeaponArrCell> m_cells;
  size_t m_current = kFirst;
  std::function<bool()> m_mayChange;
};
