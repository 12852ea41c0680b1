#pragma once
// What the black market and the limited store have in common: eight goods, and a countdown at whose
// end the shop asks for new ones.

#include <vector>

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/Countdown.h"
#include "Classes/game/shop/goods/GoodSlot.h"

class GoodInfoPanel;

class GoodsPanel : public BasePanel {
public:
  // Shows anew what the player can afford.
  void updatePrices();

protected:
  explicit GoodsPanel(std::string layoutFile);

  void initUI() override;
  void onOpen() override { query(); }
  // Goods beyond the slots are not shown.
  void showGood(const Good& good);
  void showInfo(const Good& good);

  Countdown m_countdown{*this, "time_txt", {this, &GoodsPanel::renew}};

private:
  virtual void choose(const Good& good) = 0;
  virtual GoodInfoPanel& infoPanel() = 0;

  void onClose() override { m_countdown.stop(); }
  void renew();

  std::vector<eng::Ref<GoodSlot>> m_slots;
};
