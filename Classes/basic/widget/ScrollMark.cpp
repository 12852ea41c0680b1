/*
 * Moves a picture along the height of a list, in step with its scrolling. reset prepares both, and
 * each scroll event then works out the place anew from the list.
 */
#include "Classes/basic/widget/ScrollMark.h"

#include <algorithm>

void ScrollMark::reset() {
  // Taken once, since later calls find the picture already moved.
  if (!m_top) m_top = m_picture->position().y;
  m_list->onScroll({&m_owner, [this] { listScrollEvent(); }});
  m_picture->setVisible(hiddenHeight() > 0);
  m_list->jumpToTop();
  listScrollEvent();
}

float ScrollMark::hiddenHeight() const {
  return m_list->innerSize().height - m_list->size().height;
}

void ScrollMark::listScrollEvent() {
  const float hidden = hiddenHeight();
  // With 200 hidden, an inner y of -200 gives 0, the top, and 0 gives 1, the bottom.
  const float scrolled =
      hidden > 0 ? std::clamp(1 + m_list->innerPosition().y / hidden, 0.f, 1.f) : 0;
  const float way = m_list->size().height - m_picture->size().height;
  m_picture->setPosition(m_picture->position().x, *m_top - scrolled * way);
}
