#pragma once
// Offers to fill all weapons when the last one is empty. It asks for the bag when it opens, since
// an item there saves the gold.

#include "Classes/game/fight/hud/SupplyPanel.h"

class CFillBulletPanel : public SupplyPanel {
public:
  static constexpr char FILL_BULLET_SUCCESS_EVENT[] = "fill_bullet_success_event";
  static constexpr char CANCEL_FILL_BULLET_EVENT[] = "cancel_fill_bullet_event";

  CFillBulletPanel()
      : SupplyPanel("ui_v2/fill_bullet_panel_ui.ExportJson", CANCEL_FILL_BULLET_EVENT) {}

  // The bag has come.
  void updateUI();
  // The server has granted it.
  void doFillBulletDone() { finish(FILL_BULLET_SUCCESS_EVENT); }

private:
  void initUI() override;
  void onOpen() override;
  void showPrice();

  Child<eng::ui::Widget> m_withItem{*this, "cost_item_layout"};
  Child<eng::ui::Label> m_itemCount{*this, "cost_item_layout/right_label"};
  Child<eng::ui::Widget> m_withGold{*this, "cost_gold_layout"};
  Child<eng::ui::Label> m_price{*this, "cost_gold_layout/cost_txt"};
  Child<eng::ui::Label> m_afterPrice{*this, "cost_gold_layout/right_label"};
  Child<eng::ui::Widget> m_buttonGold{*this, "fill_btn/gold_icon"};
  Child<eng::ui::Label> m_buttonPrice{*this, "fill_btn/cost_txt"};
  Child<eng::ui::Widget> m_buttonIcon{*this, "fill_btn/img"};
  Child<eng::ui::Widget> m_buttonWord{*this, "fill_big_img"};
};
