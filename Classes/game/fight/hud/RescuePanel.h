#pragma once
// The base of the panels that offer a Rescue in the middle of a fight. They ask for the bag when
// they open, since an item there saves the gold.

#include "Classes/game/fight/hud/Rescue.h"
#include "Classes/game/fight/hud/SupplyPanel.h"

class RescuePanel : public SupplyPanel {
public:
  // The bag has come.
  void updateUI();

protected:
  struct Offer {
    Rescue (*rescue)();
    const char* acceptButton;
    const char* buttonWord;  // on it, in place of a price
    int itemCountText;
  };
  RescuePanel(std::string layoutFile, const char* cancelEvent, const Offer& offer)
      : SupplyPanel(std::move(layoutFile), cancelEvent),
        m_offer(offer),
        m_buttonWord(*this, offer.buttonWord) {}

private:
  void initUI() override;
  void onOpen() override;
  void showPrice();

  const Offer m_offer;
  Child<eng::ui::Widget> m_buttonWord;
  Child<eng::ui::Widget> m_buttonGold{*this, "gold_icon"};
  Child<eng::ui::Label> m_buttonPrice{*this, "gold_icon/cost_txt"};
  Child<eng::ui::Widget> m_buttonIcon{*this, "gold_icon/img"};
  Child<eng::ui::Widget> m_withItem{*this, "cost_item_layout"};
  Child<eng::ui::Label> m_itemCount{*this, "cost_item_layout/right_label"};
  Child<eng::ui::Widget> m_withGold{*this, "cost_gold_layout"};
  Child<eng::ui::Label> m_price{*this, "cost_gold_layout/cost_txt"};
  Child<eng::ui::Label> m_afterPrice{*this, "cost_gold_layout/right_label"};
};
