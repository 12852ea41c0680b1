#pragma once
// One soul card. Its back shows the price of turning it, its front a prize; a tap on the prize
// tells what that is.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/basic/widget/ThingSlot.h"

class CQianghunCard : public BaseLayout {
public:
  CQianghunCard() : BaseLayout("ui_v2/QiangHunCardUI.ExportJson") {}

  // Face down at once, and at rest.
  void initClose();
  void setPrize(const Thing& prize, bool isKey);
  // Face up at once.
  void showOpen();
  // These two turn it over. The handler runs when it lies flat again.
  void openCard(eng::Handler<eng::Node&> onOpened = {});
  void closeCard();
  bool isOpen() const { return m_isOpen; }

  // In gold; 0 is free.
  void updateCost(uint32_t cost);

private:
  void initUI() override;
  void layFlat(bool isOpen);
  void flip(eng::Node& away, eng::Node& toward, eng::Handler<eng::Node&> onDone);

  Thing m_prize;
  bool m_isOpen = false;

  Child<eng::ui::Image> m_back{*this, "back_card_img"};
  Child<eng::ui::Image> m_priceTag{*this, "light_img"};
  Child<eng::ui::Label> m_price{*this, "gold_val_txt"};
  Child<eng::ui::Image> m_front{*this, "front_card_img"};
  Child<eng::ui::Image> m_prizeGround{*this, "bg_img"};
  ThingSlot m_slot{*this, "item_img"};
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Image> m_key{*this, "key_img"};
};
