#pragma once
// The tab on which a weapon or a piece of equipment goes on to its next star and step.

#include "Classes/game/gear/UpgradeTab.h"

class AdvanceTab : public UpgradeTab {
public:
  void show(const rules::Gear& gear) override;
  void onChosen() override;
  void resetUI() override { m_cells.stopFlying(); }
  bool isBusy() const override { return m_cells.isFlying(); }
  // The server has taken the materials.
  void showEff() { m_cells.flyAway(m_onChanged); }

  eng::Node* getAdvanceBtn() const { return &*m_button; }

protected:
  static constexpr int kLastStepText = 218;

  AdvanceTab(GearStock& stock, std::span<const Comparison> comparisons)
      : UpgradeTab(stock, {.button = "do_adv_btn", .cells = 5, .comparisons = comparisons}) {}

  virtual std::string levelTooLowText(uint32_t levelCap) const = 0;
  virtual void send(const std::vector<uint64_t>& copies) = 0;

private:
  void initUI() override;
  void doAdvance();
};
