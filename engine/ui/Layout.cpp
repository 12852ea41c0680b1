/*
 * Draws a panel's background, clips its children and sets them side by side. Changes merely clear
 * m_arranged; the next visit then arranges once, before anything is drawn.
 */
#include "engine/ui/Layout.h"

#include <algorithm>

#include "engine/graphics/Canvas.h"

namespace eng::ui {

Layout::Layout() { Node::setAnchor({0, 0}); }

void Layout::setBackground(Color color, uint8_t opacity) {
  m_background = Background{color, opacity};
}

void Layout::setArrangement(Arrangement arrangement) {
  m_arrangement = arrangement;
  m_arranged = false;
}

void Layout::arrange() {
  // Set before the early return, so that a layout without arrangement is not tried again at each
  // visit.
  m_arranged = true;
  if (m_arrangement == Arrangement::None) return;
  std::vector<Widget*> widgets;
  for (const Ref<Node>& child : children()) {
    if (auto* const widget = dynamic_cast<Widget*>(child.get())) widgets.push_back(widget);
  }
  // The time of adding decides, whatever order children() has.
  std::sort(widgets.begin(), widgets.end(),
            [](const Widget* a, const Widget* b) { return a->arrival() < b->arrival(); });

  const Rect area = localRect();
  float left = area.x;
  // With a height of 100, a child 40 high with a top margin of 10 has its bottom at 50, or at 30
  // when centred, where the top margin does not count. Hidden children take up room as well.
  for (Widget* const widget : widgets) {
    const Size size{widget->size().width * widget->scaleX(),
                    widget->size().height * widget->scaleY()};
    const Margin margin = widget->margin();
    const float bottom = widget->gravity() == Widget::kCentred
                             ? area.y + (area.height - size.height) / 2
                             : area.top() - margin.top - size.height;
    left += margin.left;
    widget->setPosition(
        Point{left + size.width * widget->anchor().x, bottom + size.height * widget->anchor().y});
    left += size.width + margin.right;
  }
}

void Layout::visit(Canvas& canvas, const Look& parent) {
  // A hidden or disabled layout stays unarranged until it is seen again.
  if (!isEnabled() || !isVisible()) return;
  if (!m_arranged) arrange();
  if (!m_clipping) return Widget::visit(canvas, parent);
  canvas.pushClip(lookBelow(parent).transform.apply(localRect()));
  Widget::visit(canvas, parent);
  canvas.popClip();
}

void Layout::draw(Canvas& canvas, const Look& look) {
  if (!m_background) return;
  // Both opacities multiply: half a look and a background of 128 give about 0.25.
  fillTiles(canvas, localRect(),
            {look.transform, m_background->color,
             look.opacity * static_cast<float>(m_background->opacity) / 255});
}

void Layout::copyFrom(const Widget& other) {
  if (const auto* const layout = dynamic_cast<const Layout*>(&other)) {
    m_background = layout->m_background;
    m_clipping = layout->m_clipping;
    setArrangement(layout->m_arrangement);
  }
  Widget::copyFrom(other);
}

}  // namespace eng::ui
