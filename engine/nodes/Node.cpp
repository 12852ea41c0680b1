/*
 * Keeps a tree of nodes: where each one lies, who its children are, and when its callbacks,
 * actions and steps run. Place setters only mark the cached transform as stale, and it is worked
 * out again when somebody asks. Entering, leaving and cleaning up go down the tree from parent to
 * child, and any of these steps may change the tree, so liveness and parenthood are checked again
 * after calls to them. The child list is sorted by z on demand and owns its children, while the
 * parent pointer is a plain one that drop() and the destructor reset.
 */
#include "engine/nodes/Node.h"

#include <algorithm>
#include <limits>

#include "engine/actions/Runner.h"
#include "engine/app/Scheduler.h"
#include "engine/app/View.h"
#include "engine/base/Angles.h"
#include "engine/base/Log.h"

namespace eng {

Node::Node() = default;

// The derived parts are gone by now, so only Node's own leaving runs, not an override. Children
// that others still hold live on and must not point back here.
Node::~Node() {
  endLife();
  if (m_onStage) Node::onLeave();
  Node::unscheduleAll();
  Node::stopAllActions();
  if (m_parent) m_parent->drop(this);
  for (const Ref<Node>& child : m_children) child->m_parent = nullptr;
}

// --- Place

void Node::setPosition(Point position) {
  m_position = position;
  placeChanged();
}

void Node::setAnchor(Point anchor) {
  m_anchor = anchor;
  placeChanged();
}

void Node::setSize(Size size) {
  m_size = size;
  placeChanged();
}

void Node::setScale(float scale) {
  m_scaleX = m_scaleY = scale;
  placeChanged();
}

void Node::setScaleX(float scale) {
  m_scaleX = scale;
  placeChanged();
}

void Node::setScaleY(float scale) {
  m_scaleY = scale;
  placeChanged();
}

void Node::setRotation(float degrees) {
  m_rotation = degrees;
  placeChanged();
}

void Node::setTurn(float widthFactor) {
  m_turn = widthFactor;
  placeChanged();
}

void Node::setChildrenFromAnchor(bool on) {
  m_childrenFromAnchor = on;
  placeChanged();
}

// The scale must be set first, as the offset from anchor to middle is measured in scaled units.
// With a size of 100 x 50, anchor (0, 0) and scale 2, the position lands 100 to the left of the
// middle and 50 below it.
void Node::coverVisibleArea() {
  const Size own = size();
  setScale(view().coverScale(own));
  const Point onScreen = view().visibleMiddle();
  const Point middle = parent() ? parent()->toLocal(onScreen) : onScreen;
  const Point offset = Point{0.5f, 0.5f} - anchor();
  setPosition(middle - Point{offset.x * own.width * scaleX(), offset.y * own.height * scaleY()});
}

// With the origin on the anchor, the rectangle begins at negative coordinates: a size of 100 x 50
// and anchor (0.5, 0.5) give (-50, -25).
Rect Node::localRect() const {
  if (!m_childrenFromAnchor) return {Point{}, m_size};
  return {Point{-m_anchor.x * m_size.width, -m_anchor.y * m_size.height}, m_size};
}

// Scales and turns about the origin first, then shifts so that the anchor falls on the position.
// For a size of 100 x 50, anchor (0.5, 0.5), scale 2 and position (300, 200), the anchor (50, 25)
// goes to (100, 50), which leaves a shift of (200, 150).
Transform Node::toParentTransform() const {
  if (m_transformKnown) return m_transform;
  Transform& t = m_transform;
  t = placed({}, {m_scaleX * m_turn, m_scaleY}, m_rotation);
  const Point anchor =
      m_childrenFromAnchor ? Point{} : Point{m_anchor.x * m_size.width, m_anchor.y * m_size.height};
  const Point moved = t.apply(anchor);
  t.tx = m_position.x - moved.x;
  t.ty = m_position.y - moved.y;
  m_transformKnown = true;
  return t;
}

// Only the step to the parent is cached, never the product, so a node that moves need not tell its
// descendants.
Transform Node::worldTransform() const {
  Transform transform = toParentTransform();
  for (const Node* node = m_parent; node; node = node->m_parent)
    transform = transform.then(node->toParentTransform());
  return transform;
}

Point Node::toWorld(Point local) const { return worldTransform().apply(local); }
Point Node::toLocal(Point world) const { return worldTransform().inverse().apply(world); }

// --- Children

void Node::add(Node* child, int z, int tag) {
  ENG_ASSERT(child, "a child is needed");
  if (!child) return;
  ENG_ASSERT(!child->m_parent, "the child already has a parent");
  if (child->m_parent) return;
  // A ring of parents would make every walk up the tree endless.
  for (const Node* node = this; node; node = node->m_parent) {
    ENG_ASSERT(node != child, "a node cannot stand below itself");
    if (node == child) return;
  }

  // One counter for all nodes: a later arrival has the higher number, which settles the order
  // among equal z.
  static uint32_t order = 0;
  child->m_order = ++order;
  child->m_z = z;
  if (tag != -1) child->m_tag = tag;
  child->m_parent = this;
  // Appending keeps the order only if nobody before has a higher z. After z 0 and 5, a child with
  // 5 fits at the end, one with 3 calls for a sort.
  m_sorted = m_sorted && (m_children.empty() || m_children.back()->m_z <= z);
  child->m_place = m_children.size();
  m_children.emplace_back(child);
  childrenChanged();

  // The child's steps may remove it again, or even us.
  if (!m_onStage) return;
  const Keep kept(child);
  child->onEnter();
  // While this node is itself still entering, m_entered is false and its own onEntered() will
  // reach the child.
  if (kept.alive() && child->m_parent == this && m_entered && !child->m_entered) child->onEntered();
}

void Node::remove(Node* child, bool cleanUp) {
  if (child && child->m_parent == this) detach(child, cleanUp);
}

void Node::removeAll(bool cleanUp) {
  forEachChild([this, cleanUp](Node& child) { detach(&child, cleanUp); });
}

void Node::removeFromParent(bool cleanUp) {
  if (m_parent) m_parent->remove(this, cleanUp);
}

// Leaving comes before clean-up, and the child is let go last, so its steps still see their
// parent. Those steps may destroy this node, so after them only the child is read until the last
// check.
void Node::detach(Node* child, bool cleanUp) {
  if (child->m_leavingParent) return;  // its own steps ask for it again
  const Keep kept(child);
  child->m_leavingParent = true;
  if (child->m_onStage) child->onLeave();
  if (kept.alive() && cleanUp) child->onCleanUp();
  if (!kept.alive()) return;
  child->m_leavingParent = false;
  if (child->m_parent == this) drop(child);  // else its steps have ended us
}

// The child must be in the list, for the search has no other end. Its m_place is never below its
// true index: when A leaves the sorted A, B, C, C still says 2 but stands at 1, so the search
// starts at the smaller of 2 and the last index and goes down.
void Node::drop(const Node* child) {
  size_t place = std::min(child->m_place, m_children.size() - 1);
  while (m_children[place].get() != child) --place;
  const Ref<Node> held = std::move(m_children[place]);
  if (m_sorted) {
    m_children.erase(m_children.begin() + static_cast<std::ptrdiff_t>(place));
  } else {  // there is no order to keep
    m_children[place] = std::move(m_children.back());
    m_children.pop_back();
    // Not so when the child itself was the last one.
    if (place < m_children.size()) m_children[place]->m_place = place;
  }
  held->m_parent = nullptr;
  childrenChanged();
}

// Only marks the parent's list, so many changes in one frame cost a single sort at the next look.
void Node::setZ(int z) {
  if (z == m_z) return;
  m_z = z;
  if (!m_parent) return;
  m_parent->m_sorted = false;
  m_parent->childrenChanged();
}

Node* Node::childByTag(int tag) const {
  for (const Ref<Node>& child : children()) {
    if (child->m_tag == tag) return child;
  }
  return nullptr;
}

// Sorts in place, so a list that is being walked can change its order when a z changes and
// somebody asks again.
const std::vector<Ref<Node>>& Node::children() const {
  sortChildren();
  return m_children;
}

// Only when somebody looks: fighters change their z nearly every frame.
void Node::sortChildren() const {
  if (m_sorted) return;
  m_sorted = true;
  // std::sort may swap equal elements, so the order of adding has to decide between them.
  std::sort(m_children.begin(), m_children.end(), [](const Ref<Node>& a, const Ref<Node>& b) {
    return a->m_z != b->m_z ? a->m_z < b->m_z : a->m_order < b->m_order;
  });
  for (size_t i = 0; i < m_children.size(); ++i) m_children[i]->m_place = i;
}

template <class Step>
void Node::forEachChild(Step step) {
  if (m_children.empty()) return;
  if (m_children.size() == 1) {  // shots and their like come and go all the time
    const Keep only(m_children.front());
    return step(*m_children.front());
  }
  // The steps run over a copy of the list, and children that have died or left in the meantime are
  // skipped.
  std::vector<Keep> now;
  now.reserve(m_children.size());
  for (const Ref<Node>& child : children()) now.emplace_back(child);
  const Keep self(this);
  const bool dying = !self.alive();  // our destructor runs: it waits for us
  for (const Keep& kept : now) {
    // Nothing of this node may be touched once a step has destroyed it. In the destructor it
    // counts as dead from the start, and the loop has to go on.
    if (!dying && !self.alive()) return;
    auto* const child = static_cast<Node*>(kept.object());
    if (child && child->m_parent == this) step(*child);
  }
}

// --- Time

void Node::restOrWake() {
  if (!m_hasCallbacks) return;
  if (m_onStage && !m_paused)
    scheduler().resume(*this);
  else
    scheduler().pause(*this);
}

// The flag goes first, else restOrWake() would return at once. Scheduled off the stage or while
// paused, the callback is put to rest right away.
void Node::scheduleUpdate() {
  m_hasCallbacks = true;
  scheduler().everyFrame({this, &Node::update});
  restOrWake();
}

void Node::unscheduleUpdate() { unschedule({this, &Node::update}); }

void Node::schedule(float seconds, OwnedHandler<float> handler) {
  m_hasCallbacks = true;
  scheduler().every(seconds, std::move(handler));
  restOrWake();
}

void Node::scheduleOnce(float seconds, OwnedHandler<float> handler) {
  m_hasCallbacks = true;
  scheduler().once(seconds, std::move(handler));
  restOrWake();
}

void Node::unschedule(const Handler<float>& handler) { scheduler().cancel(handler); }

void Node::unscheduleAll() {
  if (m_hasCallbacks) scheduler().cancelAll(*this);
}

void Node::pause() {
  m_paused = true;
  restOrWake();
}

void Node::resume() {
  m_paused = false;
  restOrWake();
}

// --- Actions

Action* Node::run(Action* action) {
  ENG_ASSERT(action, "an action is needed");
  if (!action) return nullptr;
  m_hasActions = true;
  actionRunner().run(*this, action);
  return action;
}

void Node::stopAllActions() {
  if (m_hasActions) actionRunner().stopAll(*this);
}

size_t Node::actionCount() const { return m_hasActions ? actionRunner().count(*this) : 0; }

// --- Steps

void Node::onEnter() {
  m_onStage = true;
  m_entered = false;
  restOrWake();
  forEachChild([](Node& child) {
    if (!child.m_onStage) child.onEnter();
  });
}

void Node::onEntered() {
  m_entered = true;
  forEachChild([](Node& child) {
    if (child.m_onStage && !child.m_entered) child.onEntered();
  });
}

// Callbacks are only put to rest here and go on at the next onEnter(); it is onCleanUp() that
// cancels them.
void Node::onLeave() {
  m_onStage = false;
  m_entered = false;
  restOrWake();
  forEachChild([](Node& child) {
    if (child.m_onStage) child.onLeave();
  });
}

void Node::onCleanUp() {
  unscheduleAll();
  stopAllActions();
  forEachChild([](Node& child) { child.onCleanUp(); });
}

// --- Drawing

Look Node::lookBelow(const Look& parent) const {
  Look look{toParentTransform().then(parent.transform), parent.color, parent.opacity};
  if (m_opacity != 255) look.opacity *= static_cast<float>(m_opacity) / 255;
  if (m_color == kWhite) return look;
  // Adding 127 rounds to the nearest value: 128 tinted by 200 gives 25727 / 255 = 100, and 255
  // leaves the other factor as it is.
  const auto tinted = [](int a, int b) { return static_cast<uint8_t>((a * b + 127) / 255); };
  look.color = {tinted(look.color.r, m_color.r), tinted(look.color.g, m_color.g),
                tinted(look.color.b, m_color.b)};
  return look;
}

// Children with a negative z lie behind the node's own picture, the others in front. An invisible
// node hides its whole branch.
void Node::visit(Canvas& canvas, const Look& parent) {
  if (!isVisible()) return;
  const Look look = lookBelow(parent);
  drawChildren(canvas, look, std::numeric_limits<int>::min(), 0);
  draw(canvas, look);
  drawChildren(canvas, look, 0, std::numeric_limits<int>::max());
}

// By index, each child held: what is drawn may still change the list.
void Node::drawChildren(Canvas& canvas, const Look& look, int fromZ, int belowZ) {
  sortChildren();
  for (size_t i = 0; i < m_children.size(); ++i) {
    const Ref<Node> child = m_children[i];
    // The list is sorted by z, so nothing after this child can belong to the range.
    if (child->m_z >= belowZ) return;
    if (child->m_z >= fromZ) child->visit(canvas, look);
  }
}

}  // namespace eng
