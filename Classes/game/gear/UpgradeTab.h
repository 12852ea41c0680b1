#pragma once
// A tab on which a weapon or a piece of equipment turns into a better one: its figures before and
// after, the things that this uses up, and the button that does it. A tap on a thing explains it.

#include "Classes/game/gear/Comparison.h"
#include "Classes/game/gear/GearStock.h"
#include "Classes/game/gear/GearTab.h"
#include "Classes/game/gear/MaterialCells.h"

class UpgradeTab : public GearTab {
protected:
  static constexpr int kTooLittleMaterialText = 201;

  struct Style {
    const char* button;
    size_t cells;
    std::span<const Comparison> comparisons;
  };
  UpgradeTab(GearStock& stock, const Style& style)
      : m_stock(stock), m_button(*this, style.button), m_style(style) {}

  void initUI() override;

  // Copies are others of its row.
  void showUpgrade(const rules::Gear& next, const rules::Price& price, uint32_t copies = 0);
  virtual void showNoUpgrade();

  GearStock& m_stock;
  rules::Gear m_gear;
  MaterialCells m_cells;
  Child<eng::ui::Button> m_button;

private:
  void showCoins(uint32_t coins);
  void explain(const IconCell& thing);

  const Style m_style;
};
