#pragma once
// Tells about one good and sells it, once the player has agreed to the price. The shop opens it and
// then names the good by setInfo().

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/shop/goods/Good.h"
#include "Classes/game/shop/goods/PriceTag.h"

class GoodInfoPanel : public BasePanel {
public:
  void setInfo(const Good& good);
  // The shop sells this now. Closes, with its question, if that is no longer what it tells about.
  void follow(const Good& good);
  void updatePrice() { m_price.show(m_good.currency, m_good.price); }

protected:
  GoodInfoPanel() : BasePanel("ui_v2/black_shop_item_ui.ExportJson") {}

  void initUI() override { whenTapped("buy_btn", &GoodInfoPanel::ask); }

private:
  // The number below the name.
  virtual unsigned numberOf(const Good& good) const = 0;
  virtual void order(unsigned slot) = 0;

  void onClose() override;
  void ask();
  void onBuy();

  Good m_good;
  ThingSlot m_cell{*this, "cell_bg"};
  PriceTag m_price{*this, "gold_icon", "gold_txt"};
};
