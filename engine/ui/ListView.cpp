#include "engine/ui/ListView.h"

#include <algorithm>

namespace eng::ui {

// --- Items

void ListView::addItem(Widget* item) { insertItem(item, m_items.size()); }

void ListView::insertItem(Widget* item, size_t index) {
  if (!item) return;
  inner().add(item, item->z());
  if (item->parent() != &inner()) return;  // it stands elsewhere already
  item->setTouchEnabled(true);
  const size_t at = std::min(index, m_items.size());
  m_items.insert(m_items.begin() + static_cast<std::ptrdiff_t>(at), Ref<Widget>(item));
}

void ListView::removeAllItems() {
  const std::vector<Ref<Widget>> old = std::move(m_items);
  m_items.clear();
  for (const Ref<Widget>& item : old) inner().remove(item);
  setInnerSize({});
}

void ListView::removeAll(bool cleanUp) {
  removeAllItems();
  ScrollView::removeAll(cleanUp);
}

void ListView::contentChanged(bool gone) {
  m_laidOut = false;
  if (!gone) return;
  std::erase_if(m_items, [this](const Ref<Widget>& item) { return item->parent() != &inner(); });
}

Widget* ListView::item(size_t index) const {
  return index < m_items.size() ? m_items[index].get() : nullptr;
}

int ListView::indexOf(const Widget* item) const {
  const auto found = std::find(m_items.begin(), m_items.end(), item);
  return found == m_items.end() ? -1 : static_cast<int>(found - m_items.begin());
}

void ListView::itemTouched(const Widget& item, TouchPhase phase) {
  const int index = indexOf(&item);
  if (index >= 0 && phase == TouchPhase::Ended) m_onSelect(*this, index);
}

// --- Places

void ListView::setItemMargin(float margin) {
  m_itemMargin = margin;
  m_laidOut = false;
}

void ListView::setItemAlign(Align align) {
  m_align = align;
  m_laidOut = false;
}

void ListView::layOutItems() {
  m_laidOut = true;
  const bool horizontal = direction() == Direction::Horizontal;
  const auto sizeOf = [](const Widget& item) {
    return Size{item.size().width * item.scaleX(), item.size().height * item.scaleY()};
  };
  float length = 0;
  for (const Ref<Widget>& item : m_items) {
    if (length > 0) length += m_itemMargin;
    length += horizontal ? sizeOf(*item).width : sizeOf(*item).height;
  }
  resizeInner(horizontal ? Size{length, 0} : Size{0, length});

  const Size room = inner().size();
  const float share = shareBefore(m_align);
  float passed = 0;
  for (const Ref<Widget>& item : m_items) {
    const Size size = sizeOf(*item);
    const Point corner =
        horizontal ? Point{passed, (room.height - size.height) * (1 - share)}
                   : Point{(room.width - size.width) * share, room.height - passed - size.height};
    item->setPosition(corner +
                      Point{size.width * item->anchor().x, size.height * item->anchor().y});
    passed += (horizontal ? size.width : size.height) + m_itemMargin;
  }
}

void ListView::layOutContent() {
  if (!m_laidOut) layOutItems();
}

void ListView::beforeDraw() {
  ScrollView::beforeDraw();
  layOutContent();
}

void ListView::placeParts() {
  ScrollView::placeParts();
  m_laidOut = false;
}

// --- Copies

void ListView::copyFrom(const Widget& other) {
  if (const auto* const list = dynamic_cast<const ListView*>(&other)) {
    m_itemMargin = list->m_itemMargin;
    m_align = list->m_align;
    m_onSelect = list->m_onSelect;
  }
  ScrollView::copyFrom(other);
}

void ListView::copyChildren(const Widget& other) {
  const auto* const list = dynamic_cast<const ListView*>(&other);
  if (!list) return ScrollView::copyChildren(other);
  for (const Ref<Widget>& item : list->items()) {
    const Ref<Widget> copy = item->clone();
    addItem(copy);
    copy->setTouchEnabled(item->isTouchEnabled());
  }
}

}  // namespace eng::ui
