#pragma once
// A picture of a layout that shows a thing: its icon and its count, in the frame of its shape, with
// the mark of fragments.
//
//   ThingSlot m_awards[2]{{*this, "cell_0"}, {*this, "cell_1"}};
//   m_awards[0].show(award.elementtype(), award.elementid(), award.elementcnt());
//   whenTapped(*m_awards[0], &GiftPanel::explain);

#include "Classes/basic/widget/IconCell.h"

class ThingSlot {
public:
  ThingSlot(BaseLayout& owner, const char* picture) : m_picture(owner, picture) {}

  // Without a count there is no number.
  void show(unsigned thingType, unsigned cfgID, unsigned count = 0, eng::Color color = kGreen);
  // Hides the picture until it shows something again.
  void clear();

  // What it shows; null while it is empty.
  const IconCell* thing() const { return m_icon && m_icon->getType() ? m_icon.get() : nullptr; }
  eng::ui::Image& operator*() const { return *m_picture; }

private:
  static constexpr eng::Color kGreen{0, 255, 0};

  Child<eng::ui::Image> m_picture;
  eng::Ref<IconCell> m_icon;
};
