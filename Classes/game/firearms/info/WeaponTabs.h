#pragma once
// The tabs of WeaponInfoPanel: what a weapon has of its own in a level-up, an advance and a refit,
// and the table of its details.

#include "Classes/game/gear/AdvanceTab.h"
#include "Classes/game/gear/LevelUpTab.h"
#include "Classes/game/gear/RefitTab.h"

class WeaponLvUpLayout : public LevelUpTab {
public:
  WeaponLvUpLayout();

private:
  void showMissingExp() override;
  void showUnusedCell(size_t cell) override { m_cells.hide(cell); }
  void openChooser() override;
  bool isCheap(const Material& weapon) const override { return weapon.stars == 1; }
  void send(const std::vector<Consume>& consumes) override;
};

class WeaponAdvanceLayout : public AdvanceTab {
public:
  WeaponAdvanceLayout();
  void show(const rules::Gear& weapon) override;

private:
  std::string levelTooLowText(uint32_t levelCap) const override;
  void send(const std::vector<uint64_t>& copies) override;
};

class WeaponRefitLayout : public RefitTab {
public:
  WeaponRefitLayout();

private:
  void send() override;
};

class WeaponDetailInfoLayout : public GearTab {
public:
  void show(const rules::Gear& weapon) override;
};
