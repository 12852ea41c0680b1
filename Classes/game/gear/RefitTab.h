#pragma once
// The tab on which a weapon or a piece of equipment takes on the next colour.

#include "Classes/game/gear/UpgradeTab.h"

class RefitTab : public UpgradeTab {
public:
  void show(const rules::Gear& gear) override;
  void onChosen() override;

protected:
  RefitTab(GearStock& stock, const Style& style, int bestColorText)
      : UpgradeTab(stock, style), m_bestColorText(bestColorText) {}

  virtual void send() = 0;

private:
  void initUI() override;
  void doMix();

  const int m_bestColorText;
};
