#pragma once
// One of a shop's eight places. It is empty and takes no touch until it gets a good that the
// tables know.

#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/shop/goods/Good.h"
#include "Classes/game/shop/goods/PriceTag.h"

class GoodSlot : public LayoutPart {
public:
  explicit GoodSlot(eng::Handler<const Good&> onTap) : m_onTap(std::move(onTap)) {}

  void setInfo(const Good& good);
  void updatePrice();

private:
  void initUI() override;
  void clear();

  std::optional<Good> m_good;
  eng::Handler<const Good&> m_onTap;
  ThingSlot m_cell{*this, "cell_bg"};
  PriceTag m_price{*this, "gold_icon", "gold_txt"};
  Child<eng::ui::Label> m_name{*this, "name_txt"};
  Child<eng::ui::Image> m_stamp{*this, "state_img"};
  eng::ui::Widget* m_stock = nullptr;  // only the limited store's slots have this line
};
