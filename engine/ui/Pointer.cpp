#include "engine/ui/Pointer.h"

#include <algorithm>

#include "engine/app/Director.h"
#include "engine/ui/PageView.h"
#include "engine/ui/TableView.h"
#include "engine/ui/TouchGroup.h"

namespace eng::ui {
namespace {

constexpr float kPointsPerNotch = 80;

// The nearest level first, as widgets themselves search.
template <class T, class Fits>
std::vector<T*> allBelow(const Node* root, Fits fits) {
  std::vector<T*> found;
  std::vector<const Node*> nodes;
  if (root) nodes.push_back(root);
  for (size_t i = 0; i < nodes.size(); ++i) {
    for (const Ref<Node>& child : nodes[i]->children()) {
      auto* const wanted = dynamic_cast<T*>(child.get());
      if (wanted && fits(*wanted)) found.push_back(wanted);
      nodes.push_back(child);
    }
  }
  return found;
}

bool isIn(const Node& node, const Node& around) {
  const Node* each = &node;
  while (each && each != &around) each = each->parent();
  return each != nullptr;
}

// Whether it had room to scroll.
bool scroll(ScrollView& view, float points) {
  const bool isHorizontal = view.direction() == Direction::Horizontal;
  const Size inner = view.innerSize();
  if (isHorizontal ? inner.width <= view.size().width : inner.height <= view.size().height)
    return false;
  view.scrollTo(view.innerPosition() + (isHorizontal ? Point{points, 0} : Point{0, -points}), 0);
  return true;
}

}  // namespace

Node* nodeAt(Point world) {
  auto groups = allBelow<TouchGroup>(director().runningScene(), [](const TouchGroup& group) {
    return touches().has(group) && isShown(group);
  });
  std::ranges::reverse(groups);  // the later one comes first among equals
  std::ranges::stable_sort(groups, {},
                           [](TouchGroup* group) { return touches().priority(*group); });
  for (const TouchGroup* const group : groups) {
    if (TouchTarget* const target = group->targetAt(world)) return dynamic_cast<Node*>(target);
  }
  return nullptr;
}

bool isShown(const Node& node) {
  for (const Node* each = &node; each; each = each->parent()) {
    const auto* const widget = dynamic_cast<const Widget*>(each);
    if (!each->isVisible() || (widget && !widget->isEnabled())) return false;
  }
  return node.onStage();
}

bool isInReach(const Widget& widget) {
  if (!isShown(widget)) return false;
  const Node* const reached = nodeAt(widget.worldRect().middle());
  // A table takes the touches on its rows by itself.
  return reached &&
         (isIn(*reached, widget) ||
          (dynamic_cast<const TableView*>(reached) != nullptr && isIn(widget, *reached)));
}

std::vector<Widget*> widgetsOnStage(std::string_view path) {
  const size_t slash = path.rfind('/');
  const std::string_view name = slash == path.npos ? path : path.substr(slash + 1);
  const auto isNamed = [name](const Widget& widget) { return widget.name() == name; };
  if (slash == path.npos) return allBelow<Widget>(director().runningScene(), isNamed);

  std::vector<Widget*> found;
  for (const Widget* const outer : widgetsOnStage(path.substr(0, slash)))
    std::ranges::copy(allBelow<Widget>(outer, isNamed), std::back_inserter(found));
  return found;
}

std::vector<Widget*> widgetsWithKey(std::string_view key) {
  return allBelow<Widget>(director().runningScene(),
                          [key](const Widget& widget) { return widget.hasKey(key); });
}

void turnWheel(Point world, float notches) {
  const float points = notches * kPointsPerNotch;
  for (Node* node = nodeAt(world); node; node = node->parent()) {
    if (auto* const table = dynamic_cast<TableView*>(node))
      return table->setOffset(table->offset() - Point{0, points});
    auto* const view = dynamic_cast<ScrollView*>(node);
    if (view && !dynamic_cast<PageView*>(view) && scroll(*view, points)) return;
  }
}

}  // namespace eng::ui
