#pragma once
// The screen of the weapon souls: the cards of one layer, what its key brings, how many turns are
// still free, and the ways to the other layers.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/qianghun/CardTable.h"

class CQianghunPanel : public BasePanel {
public:
  CQianghunPanel();

  // Not with a full bag.
  void open() override;

  // The server has told of a layer, or of the card that was turned.
  void updateUI();
  void updateCard();
  void query() override;

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;

  void checkFlopFree();
  void updateBtn();
  void updateAwards();
  eng::ui::Image& buttonOf(uint32_t layer);

  void chooseCard(uint32_t card);
  void turnCard(uint32_t card);
  void chooseLayer(uint32_t layer);
  void queryLayer(uint32_t layer);

  CardTable m_cards{{this, &CQianghunPanel::chooseCard}};
  uint32_t m_layer = 0;  // that the cards show

  Child<eng::ui::Image> m_title{*this, "level_img"};
  Child<eng::ui::Label> m_freeTurns{*this, "time_txt"};
  Child<eng::ui::Button> m_previous{*this, "left_flip_btn"};
  Child<eng::ui::Button> m_next{*this, "right_flip_btn"};
  ThingSlot m_awards[2]{{*this, "cell_0"}, {*this, "cell_1"}};
  float m_firstAwardX = 0;  // while there are two
};
