/*
 * Holds what widgets share: size, drawing order, touch state, search and copying. Size changes go
 * through fit(), which places the parts again and tells the parent widget only if the size really
 * changed. Parts are the children that make up a widget's own look; m_parts sets them apart, so
 * that colour, grey and opacity reach them and removeAll() leaves them. Handlers and hooks may
 * change the tree or destroy the widget, which is why several methods hold a Keep or a Ref while
 * they work.
 */
#include "engine/ui/Widget.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace eng::ui {

Widget::Widget() {
  Node::setAnchor({0.5f, 0.5f});
  setChildrenFromAnchor(true);
}

// --- Size

void Widget::setSize(Size size) {
  m_setSize = size;
  fit(size);
}

void Widget::setAdaptToContent(bool on) {
  m_adapt = on;
  // Goes back to the size that was set: 100 wide by setSize() and 160 wide by its content, a
  // widget becomes 160 when this is turned on and 100 again when it is turned off.
  fit(m_setSize.value_or(size()));
  placeParts();
}

void Widget::contentSizeChanged() {
  fit(size());
  // Needed even when fit() found the same size, since the new content still has to be put in its
  // place.
  placeParts();
}

// Takes the size unless there is content to follow.
void Widget::fit(Size wanted) {
  const Size old = size();
  // Set before contentSize() is asked, because that may depend on the present size, as in a
  // TextField with a set size.
  Node::setSize(wanted);
  if (m_adapt) Node::setSize(contentSize());
  if (size() == old) return;
  placeParts();
  tellParent();
}

void Widget::tellParent() const {
  if (auto* const around = dynamic_cast<Widget*>(parent())) around->childResized();
}

void Widget::setMargin(Margin margin) {
  m_margin = margin;
  tellParent();
}

void Widget::setGravity(int gravity) {
  m_gravity = gravity;
  tellParent();
}

void Widget::setAnchor(Point anchor) {
  Node::setAnchor(anchor);
  placeParts();
}

// --- Look

void Widget::addPart(Node* part, int z) {
  m_parts.push_back(part);
  // Names Node's add(), because a subclass may send its children elsewhere, as ScrollView does
  // into its container. The part added first is the one that carries colour and grey.
  Node::add(part, z);
}

void Widget::removePart(Node* part) {
  std::erase(m_parts, part);
  Node::remove(part);
}

bool Widget::isPart(const Node* child) const {
  return std::find(m_parts.begin(), m_parts.end(), child) != m_parts.end();
}

void Widget::setColor(Color color) {
  if (m_parts.empty())
    Node::setColor(color);
  else
    m_parts.front()->setColor(color);
}

Color Widget::color() const { return m_parts.empty() ? Node::color() : m_parts.front()->color(); }

void Widget::setGrey(bool grey) {
  Node::setGrey(grey);
  if (!m_parts.empty()) m_parts.front()->setGrey(grey);
}

// visit() does not hand a widget's opacity on to its children, so it has to be set on each widget
// below.
void Widget::setSubtreeOpacity(uint8_t opacity) {
  setOpacity(opacity);
  for (const Ref<Node>& child : childHost().children()) {
    if (auto* const widget = dynamic_cast<Widget*>(child.get())) widget->setSubtreeOpacity(opacity);
  }
}

void Widget::removeAll(bool cleanUp) {
  const Keep self(this);
  std::vector<Keep> leaving;  // their steps may end one another, and us
  for (const Ref<Node>& child : children()) {
    if (!isPart(child)) leaving.emplace_back(child);
  }
  for (const Keep& child : leaving) {
    if (!self.alive()) return;
    remove(static_cast<Node*>(child.object()), cleanUp);
  }
}

void Widget::visit(Canvas& canvas, const Look& parent) {
  if (!m_enabled || !isVisible()) return;
  beforeDraw();
  const Look own = lookBelow(parent);
  // Children follow the widget's transform but keep the parent's colour and opacity; parts also
  // take the widget's own opacity. At half opacity the widget's picture fades and the widgets
  // inside it do not.
  const Look forChildren{own.transform, parent.color, parent.opacity};
  const Look forParts{own.transform, parent.color, own.opacity};

  // By index and held: a hook before drawing may change the children.
  size_t next = 0;
  const auto drawChildrenWhile = [&](auto&& condition) {
    for (; next < children().size() && condition(*children()[next]); ++next) {
      const Ref<Node> child = children()[next];
      child->visit(canvas, isPart(child) ? forParts : forChildren);
    }
  };
  // Both passes share next. With children at z -1, 0 and 3, the first pass draws -1 and stops at
  // 0; the widget draws itself, and the second pass goes on with 0 and 3. This relies on children
  // being sorted by z.
  drawChildrenWhile([](const Node& child) { return child.z() < 0; });
  draw(canvas, own);
  drawChildrenWhile([](const Node&) { return true; });
}

// --- Touch

void Widget::onTouch(Handler<Widget&, TouchPhase> handler) {
  m_onTouch = std::move(handler);
  m_onTap = nullptr;
}

void Widget::onTap(Handler<Widget&> handler) {
  m_onTap = std::move(handler);
  m_onTouch = nullptr;
}

bool Widget::hitTest(Point world) const {
  const Transform place = worldTransform();
  // Such a transform has a determinant of zero and therefore no inverse to bring the point back
  // with.
  const bool isFlat = place.a * place.d == place.b * place.c;  // scaled to nothing
  return !isFlat && localRect().contains(place.inverse().apply(world));
}

void Widget::touched(TouchPhase phase, const Touch& touch) {
  const bool begins = phase == TouchPhase::Began;
  if (begins) m_touchStart = touch.start;
  m_touchCurrent = touch.current;
  if (phase != TouchPhase::Moved) {
    // Ended and Cancelled clear the finger before the handler runs, so a handler already finds the
    // widget free for the next touch.
    m_finger = begins ? std::optional(touch.finger) : std::nullopt;
    setFocused(begins);
  }
  // The handler may destroy this widget: nothing comes after it.
  if (phase == TouchPhase::Ended && m_onTap) return m_onTap(*this);
  m_onTouch(*this, phase);
}

void Widget::onLeave() {
  // Whoever acts while a finger holds must hear that it no longer does.
  if (m_finger)
    touched(TouchPhase::Cancelled, {*m_finger, m_touchStart, m_touchCurrent, m_touchCurrent});
  Node::onLeave();
}

// --- Finding

Widget* findWidget(const Node& root, std::string_view name) {
  // Searches level by level, so of two widgets with the same name the one nearer to the root wins,
  // and on one level the earlier. The root itself is not compared, and plain nodes are not
  // searched.
  std::vector<const Node*> level{&root};
  while (!level.empty()) {
    std::vector<const Node*> below;
    for (const Node* const parent : level) {
      for (const Ref<Node>& child : parent->children()) {
        auto* const widget = dynamic_cast<Widget*>(child.get());
        if (!widget) continue;
        if (widget->name() == name) return widget;
        below.push_back(&widget->childHost());
      }
    }
    level = std::move(below);
  }
  return nullptr;
}

Widget* Widget::find(std::string_view name) const { return findWidget(childHost(), name); }

Widget& Widget::addStandIn(std::string_view name, Ref<Widget> widget) {
  const std::string wanted(name);
  logOnce("[engine]no %s \"%s\" in %s \"%s\"", widget->typeName().c_str(), wanted.c_str(),
          typeName().c_str(), this->name().c_str());
  widget->setName(wanted);
  // m_standIns keeps the widget alive, so the reference stays good after the call. It is not added
  // as a child here.
  return *m_standIns.emplace_back(wanted, std::move(widget)).second;
}

void Widget::replaceWith(Widget* other) {
  if (!other || other == this || !parent()) return;
  Node* const host = parent();
  const Keep keepOther(other);
  // z() and tag() are still read after the host has let go of this widget, which may have been its
  // last owner.
  const Keep keepThis(this);
  other->removeFromParent(false);
  other->setPosition(position());
  host->remove(this, false);
  host->add(other, z(), tag());
}

// --- Copies

Ref<Widget> Widget::clone() const {
  Ref<Widget> copy = createSame();
  copy->copyFrom(*this);
  copy->copyChildren(*this);
  return copy;
}

void Widget::copyFrom(const Widget& other) {
  setName(other.name());
  setTag(other.tag());
  setAnchor(other.anchor());
  setPosition(other.position());
  setScaleX(other.scaleX());
  setScaleY(other.scaleY());
  setRotation(other.rotation());
  setVisible(other.isVisible());
  setOpacity(other.opacity());
  setColor(other.color());
  setGrey(other.isGrey());
  setEnabled(other.isEnabled());
  setTouchEnabled(other.isTouchEnabled());
  setBright(other.isBright());
  setHighlighted(other.isHighlighted());
  setMargin(other.margin());
  setGravity(other.gravity());
  m_keys = other.m_keys;
  m_onTouch = other.m_onTouch;
  m_onTap = other.m_onTap;
  // Written directly, because setSize() would mark the size as set even where the other's was not.
  // fit() comes last, when m_adapt already holds the copied value.
  m_setSize = other.m_setSize;
  m_adapt = other.m_adapt;
  fit(other.size());
}

void Widget::copyChildren(const Widget& other) {
  for (const Ref<Node>& child : other.childHost().children()) {
    // Plain nodes are left out. add() is virtual, so the copies land where the subclass keeps its
    // children.
    const auto* const widget = dynamic_cast<const Widget*>(child.get());
    if (widget) add(widget->clone(), widget->z());
  }
}

}  // namespace eng::ui
