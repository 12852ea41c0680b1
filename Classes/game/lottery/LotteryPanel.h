#pragma once
// The lottery's three doors: for coins, for gold, and for VIPs. The first two count down to their
// free draws; a tap takes the free one, or else opens the panel with the prices.

#include "Classes/basic/panel/BasePanel.h"

#include "Classes/basic/widget/Countdown.h"

class LotteryPanel : public BasePanel {
public:
  LotteryPanel();

  // The server has answered.
  void updateUI();

private:
  // A door with a free draw.
  struct Door {
    std::string name;  // begins those of its widgets
    uint32_t type;
    Countdown untilFree;
    bool isFree = false;
  };

  void initUI() override;
  void onOpen() override;
  void query() override;
  void onClose() override;
  void showWait(Door& door, uint32_t seconds);
  void enter(Door& door);

  Door m_coinDoor;
  Door m_goldDoor;

  Child<eng::ui::Label> m_vipDraws{*this, "today_times_val_txt"};
  Child<eng::ui::Label> m_vipLevel{*this, "vip_level_val_txt"};
};
