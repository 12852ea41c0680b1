#pragma once
// The tab on which a weapon or a piece of equipment goes on to its next star and step: its figures
// before and after, what that uses up, and the button that does it.

#include "Classes/game/gear/Comparison.h"
#include "Classes/game/gear/GearStock.h"
#include "Classes/game/gear/GearTab.h"
#include "Classes/game/gear/MaterialCells.h"

class AdvanceTab : public GearTab {
public:
  void show(const rules::Gear& gear) override;
  void onChosen() override;
  void resetUI() override { m_cells.stopFlying(); }
  bool isBusy() const override { return m_cells.isFlying(); }
  // The server has taken the materials.
  void showEff() { m_cells.flyAway(m_onChanged); }

  eng::Node* getAdvanceBtn() const { return &*m_advance; }

protected:
  static constexpr int kLastStepText = 218;

  AdvanceTab(GearStock& stock, std::span<const Comparison> comparisons)
      : m_stock(stock), m_comparisons(comparisons) {}

  virtual void showNoStep();
  // Tells the player why not.
  virtual void refuse(const std::string& text) = 0;
  virtual std::string levelTooLowText(uint32_t levelCap) const = 0;
  virtual void send(const std::vector<uint64_t>& copies) = 0;

  rules::Gear m_gear;

private:
  void initUI() override;
  void showNeeds(const rules::StarStep& step);
  void explain(const IconCell& thing);
  void doAdvance();

  GearStock& m_stock;
  const std::span<const Comparison> m_comparisons;
  MaterialCells m_cells;
  Child<eng::ui::Button> m_advance{*this, "do_adv_btn"};
  Child<eng::ui::Label> m_coins{*this, "coin_txt"};
};
