/*
 * Gives each finger to one target and remembers the pair in m_held until the finger leaves.
 * touchBegan() searches the tree from the front; the later phases look the finger up and ask
 * Holder whether the target still waits for it, since handlers may remove or destroy widgets.
 * While the target does not drag by itself, the scroll views around it watch the moves, and
 * takeOver() hands the finger to the nearest that wants it. Lists around the target are told after
 * the target.
 */
#include "engine/ui/TouchGroup.h"

#include <algorithm>

#include "engine/ui/ListView.h"
#include "engine/ui/TableView.h"

namespace eng::ui {
namespace {

TouchTarget* topmostBelow(const Node& parent, Point at);

// What of this branch gets a finger there: the front child first, then the widget itself.
TouchTarget* topmost(Node& node, Point at) {
  // A table is a Node but no Widget, so it must be caught before the cast below, which turns plain
  // nodes and their branches away.
  if (auto* const table = dynamic_cast<TableView*>(&node)) {
    return table->isVisible() && table->isTouchEnabled() && table->hitTest(at) ? table : nullptr;
  }
  auto* const widget = dynamic_cast<Widget*>(&node);
  if (!widget || !widget->isEnabled() || !widget->isVisible()) return nullptr;
  const auto* const layout = dynamic_cast<const Layout*>(widget);
  // Calls Widget's own test by name to get the plain rectangle, whatever a subclass makes of
  // hitTest().
  const bool hidesChildren = layout && layout->isClipping() && !layout->Widget::hitTest(at);
  if (!hidesChildren) {
    if (TouchTarget* const child = topmostBelow(node, at)) return child;
  }
  return widget->isTouchEnabled() && widget->hitTest(at) ? widget : nullptr;
}

TouchTarget* topmostBelow(const Node& parent, Point at) {
  const auto& children = parent.children();
  // Widget::visit() draws the children from first to last, so the last one lies on top.
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    if (TouchTarget* const found = topmost(**child, at)) return found;
  }
  return nullptr;
}

}  // namespace

TouchGroup::Holder::Holder(TouchTarget& wanted)
    : kept(dynamic_cast<Object*>(&wanted)), target(&wanted) {}

TouchTarget* TouchGroup::Holder::get(int finger) const {
  // A widget that leaves the stage gives up its finger in Widget::onLeave(), so it no longer
  // matches even if it lives on.
  return kept.alive() && target->finger() == finger ? target : nullptr;
}

// --- Lists hear of touches on their items, after the widget that was touched

std::vector<TouchGroup::Item> TouchGroup::itemsAround(Node& node) {
  std::vector<Item> items;
  for (Node* below = &node; below && below->parent(); below = below->parent()) {
    // Items stand in the list's container, so the list is two levels up. Lists within lists each
    // give an entry, the innermost first.
    auto* const list = dynamic_cast<ListView*>(below->parent()->parent());
    auto* const item = dynamic_cast<Widget*>(below);
    if (list && item && item->isTouchEnabled() && list->indexOf(item) >= 0)
      items.push_back({Keep(list), Keep(item), list, item});
  }
  return items;
}

void TouchGroup::tellLists(const std::vector<Item>& items, TouchPhase phase) {
  for (const Item& held : items) {
    if (held.keptList.alive() && held.kept.alive() && held.list->onStage())
      held.list->itemTouched(*held.item, phase);
  }
}

// --- Fingers

TouchTarget* TouchGroup::targetAt(Point world) const { return topmostBelow(*this, world); }

bool TouchGroup::touchBegan(const Touch& touch) {
  // The search for a target looks only downwards, so a hidden parent of the group has to be
  // noticed here.
  for (const Node* node = this; node; node = node->parent()) {
    if (!node->isVisible()) return false;
  }
  TouchTarget* const target = targetAt(touch.current);
  if (!target) return false;
  // emplace() would leave an old entry for this finger in place.
  m_held.erase(touch.finger);
  Held held{Holder(*target), {}};
  // A second finger on the same widget is kept from what lies below, and does nothing.
  const bool isFirst = !target->finger();
  if (isFirst) held.items = itemsAround(*dynamic_cast<Node*>(target));
  // Stored as a copy and before any handler runs: held.items stays usable below even if a handler
  // changes the map or ends the group.
  m_held.emplace(touch.finger, held);
  if (!isFirst) return true;

  for (Node* around = dynamic_cast<Node*>(target)->parent(); around; around = around->parent()) {
    if (auto* const view = dynamic_cast<ScrollView*>(around))
      view->watchTouch(TouchPhase::Began, touch);
  }
  target->touched(TouchPhase::Began, touch);
  tellLists(held.items, TouchPhase::Began);
  return true;
}

void TouchGroup::touchMoved(const Touch& touch) {
  const auto held = m_held.find(touch.finger);
  if (held == m_held.end()) return;
  const Keep self(this);
  // Copied, because the handler may remove the map entry.
  const Holder holder = held->second.holder;
  if (holder.get(touch.finger)) holder.target->touched(TouchPhase::Moved, touch);
  if (!self.alive() || !holder.get(touch.finger) || holder.target->isDragging()) return;

  // The nearest view that wants to scroll by this finger gets it.
  for (Node* around = dynamic_cast<Node*>(holder.target)->parent(); around;
       around = around->parent()) {
    auto* const view = dynamic_cast<ScrollView*>(around);
    if (view && !view->finger() && view->watchTouch(TouchPhase::Moved, touch))
      return takeOver(*view, touch);
  }
}

void TouchGroup::takeOver(ScrollView& view, const Touch& touch) {
  const auto old = m_held.extract(touch.finger);
  if (!old) return;
  const Holder holder(view);
  m_held.emplace(touch.finger, Held{holder, {}});
  old.mapped().holder.target->touched(TouchPhase::Cancelled, touch);
  // The view missed the start as a target. Began makes it wait for this finger, and Moved then
  // passes on the move that decided the matter, so it is not lost.
  if (holder.kept.alive()) view.touched(TouchPhase::Began, touch);
  if (holder.get(touch.finger)) view.touched(TouchPhase::Moved, touch);
}

void TouchGroup::touchEnded(const Touch& touch) {
  const auto held = m_held.extract(touch.finger);
  TouchTarget* const target = held ? held.mapped().holder.get(touch.finger) : nullptr;
  if (!target) return;
  // Both are read before touched(), which ends the drag and may destroy the target. A finger
  // lifted outside cancels, so it is no tap; one that dragged is not reported to the lists.
  const bool scrolled = target->isDragging();
  const bool inside = target->hitTest(touch.current);
  const TouchPhase phase = inside ? TouchPhase::Ended : TouchPhase::Cancelled;
  target->touched(phase, touch);
  if (!scrolled) tellLists(held.mapped().items, phase);
}

void TouchGroup::touchCancelled(const Touch& touch) {
  const auto held = m_held.extract(touch.finger);
  TouchTarget* const target = held ? held.mapped().holder.get(touch.finger) : nullptr;
  if (target) target->touched(TouchPhase::Cancelled, touch);
}

}  // namespace eng::ui
