#pragma once
// A piece of another layout that has a class of its own: a tab, a card, one of several cells. Its
// owner holds it as a member and gives it its piece; its widgets are looked up only in there.
//
//   void GiftPanel::initUI() { m_card.initWithLayout(widget<eng::ui::Layout>("card_layout")); }

#include "Classes/basic/panel/BaseLayout.h"

class LayoutPart : public BaseLayout {
public:
  void initWithLayout(eng::ui::Layout& layout) {
    initLayoutWithUI(&layout);
    buildUI();
  }
};
