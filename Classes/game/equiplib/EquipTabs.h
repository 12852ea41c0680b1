#pragma once
// The tabs of EquipLibPanel: what equipment has of its own in a level-up, an advance and a refit.

#include "Classes/game/gear/AdvanceTab.h"
#include "Classes/game/gear/LevelUpTab.h"
#include "Classes/game/gear/RefitTab.h"

class EquipLvUpLayout : public LevelUpTab {
public:
  EquipLvUpLayout();
  // Forgets the chosen materials.
  void resetUI() override;

private:
  void showMissingExp() override;
  void showUnusedCell(size_t cell) override { m_cells.showEmpty(cell, false); }
  void openChooser() override;
  void send(const std::vector<Consume>& consumes) override;
};

class EquipAdvLayout : public AdvanceTab {
public:
  EquipAdvLayout();
  void show(const rules::Gear& piece) override;

private:
  void showNoUpgrade() override;
  std::string levelTooLowText(uint32_t levelCap) const override;
  void send(const std::vector<uint64_t>& copies) override;
};

class EquipMixLayout : public RefitTab {
public:
  EquipMixLayout();
  void show(const rules::Gear& piece) override;

private:
  void showNoUpgrade() override;
  void send() override;
};
