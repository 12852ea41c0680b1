#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

namespace eng::ui {
namespace {

constexpr float kDragDistance = 8;      // points until a touch becomes a scroll
constexpr float kMomentum = 0.25f;      // seconds that the speed at release carries on
constexpr float kRestingSpeed = 20;     // points per second that are no momentum
constexpr float kBounceSeconds = 0.2f;  // for the way back from beyond an edge
constexpr float kBounceResistance = 0.5f;

float eased(float part) { return 1 - (1 - part) * (1 - part); }

}  // namespace

// Tells the view what comes and goes, also by a child's own removal.
class ScrollView::Container : public Layout {
protected:
  void childrenChanged() override {
    Layout::childrenChanged();
    const bool gone = childCount() < m_count;
    m_count = childCount();
    tellView(gone);
  }
  void childResized() override { tellView(false); }

private:
  void tellView(bool gone) const {
    if (auto* const view = dynamic_cast<ScrollView*>(parent())) view->contentChanged(gone);
  }

  size_t m_count = 0;
};

ScrollView::ScrollView() : m_inner(make<Container>()) {
  setTouchEnabled(true);
  setClipping(true);
  Node::add(m_inner);
}

void ScrollView::setDirection(Direction direction) {
  m_direction = direction;
  layOutContent();
}

// --- The container

Size ScrollView::innerSize() {
  layOutContent();
  return m_inner->size();
}

void ScrollView::setInnerSize(Size wanted) {
  m_inner->setSize({std::max(wanted.width, size().width), std::max(wanted.height, size().height)});
  setInnerPosition(topPosition());
}

void ScrollView::resizeInner(Size wanted) {
  const Point scrolled = innerPosition() - topPosition();
  setInnerSize(wanted);
  setInnerPosition(clamped(topPosition() + scrolled));
}

void ScrollView::placeParts() {
  Layout::placeParts();
  resizeInner(m_inner->size());
}

Point ScrollView::innerPosition() const { return m_inner->position() - localRect().corner(); }

void ScrollView::setInnerPosition(Point position) {
  m_inner->setPosition(position + localRect().corner());
}

Point ScrollView::topPosition() const { return {0, size().height - m_inner->size().height}; }

Point ScrollView::clamped(Point position) const {
  const Size inner = m_inner->size();
  return {std::clamp(position.x, std::min(0.0f, size().width - inner.width), 0.0f),
          std::clamp(position.y, std::min(0.0f, size().height - inner.height), 0.0f)};
}

void ScrollView::add(Node* child, int z, int tag) { m_inner->add(child, z, tag); }
void ScrollView::remove(Node* child, bool cleanUp) { m_inner->remove(child, cleanUp); }
void ScrollView::removeAll(bool cleanUp) { m_inner->removeAll(cleanUp); }
Node* ScrollView::childByTag(int tag) const { return m_inner->childByTag(tag); }

// --- Moving

void ScrollView::moveTo(Point wanted) {
  const Point old = innerPosition();
  const Point way = wanted - old;
  const Point least = clamped({-HUGE_VALF, -HUGE_VALF});
  setInnerPosition(m_bounce ? wanted : clamped(wanted));

  const struct {
    Event event;
    bool happened;
  } kEvents[] = {{Event::Scrolling, clamped(wanted) != clamped(old)},
                 {Event::ReachedTop, way.y < 0 && wanted.y <= least.y},
                 {Event::ReachedBottom, way.y > 0 && wanted.y >= 0},
                 {Event::ReachedLeft, way.x > 0 && wanted.x >= 0},
                 {Event::ReachedRight, way.x < 0 && wanted.x <= least.x}};
  const Keep self(this);
  for (const auto& [event, happened] : kEvents) {
    const unsigned bit = 1u << static_cast<unsigned>(event);
    if (!happened || m_edgesTold & bit) continue;
    if (event != Event::Scrolling) m_edgesTold |= bit;
    m_onScroll(*this, event);
    if (!self.alive()) return;
  }
}

void ScrollView::jumpToTop() { scrollToTop(0); }
void ScrollView::jumpToBottom() { scrollToBottom(0); }

void ScrollView::jumpToPercent(float percent) {
  layOutContent();
  const float part = std::clamp(percent, 0.0f, 100.0f) / 100;
  const Point top = topPosition();
  const float right = size().width - m_inner->size().width;
  scrollTo({m_direction == Direction::Vertical ? innerPosition().x : right * part,
            m_direction == Direction::Horizontal ? innerPosition().y : top.y * (1 - part)},
           0);
}

void ScrollView::scrollToTop(float seconds, bool attenuated) {
  layOutContent();
  scrollTo({innerPosition().x, topPosition().y}, seconds, attenuated);
}

void ScrollView::scrollToBottom(float seconds, bool attenuated) {
  scrollTo({innerPosition().x, 0}, seconds, attenuated);
}

void ScrollView::scrollTo(Point position, float seconds, bool attenuated) {
  layOutContent();
  const bool isOnItsWay = m_glide && !m_glide->byFinger && m_glide->to == clamped(position);
  if (isOnItsWay && seconds > 0) return;  // quick taps on an arrow don't hold it up
  m_edgesTold = 0;
  startGlide({innerPosition(), clamped(position), seconds, attenuated, false});
}

void ScrollView::startGlide(const Glide& way) {
  m_glide = way;
  if (way.seconds > 0)
    scheduleUpdate();
  else
    glide(0);
}

void ScrollView::glide(float seconds) {
  Glide& way = *m_glide;
  way.elapsed += seconds;
  const float part = way.seconds > 0 ? std::min(way.elapsed / way.seconds, 1.0f) : 1;
  const Point position =
      part < 1 ? way.from + (way.to - way.from) * (way.attenuated ? eased(part) : part) : way.to;
  const bool arrives = part >= 1;
  const bool byFinger = way.byFinger;
  if (arrives) m_glide.reset();
  const Keep self(this);
  moveTo(position);
  if (self.alive() && arrives && !byFinger && !m_glide) arrived();
}

void ScrollView::onEnter() {
  Layout::onEnter();
  if (m_glide) scheduleUpdate();  // it left the stage on its way
}

void ScrollView::update(float seconds) {
  Layout::update(seconds);
  if (m_dragging && seconds > 0) {
    m_speed = (m_speed + m_dragged * (1 / seconds)) * 0.5f;
    m_dragged = {};
  } else if (m_glide) {
    glide(seconds);
  } else {
    unscheduleUpdate();
  }
}

// --- The finger

bool ScrollView::watchTouch(TouchPhase phase, const Touch& touch) {
  if (phase == TouchPhase::Began && m_glide && m_glide->byFinger) m_glide.reset();
  if (phase != TouchPhase::Moved || m_codeOnly) return false;
  const Point way = touch.current - touch.start;
  return (m_direction != Direction::Horizontal && std::abs(way.y) >= kDragDistance) ||
         (m_direction != Direction::Vertical && std::abs(way.x) >= kDragDistance);
}

void ScrollView::touched(TouchPhase phase, const Touch& touch) {
  const Keep self(this);
  const bool startsDrag = !m_dragging && watchTouch(phase, touch);
  if (startsDrag) {
    layOutContent();
    m_dragging = true;
    m_glide.reset();
    m_edgesTold = 0;
    m_speed = m_dragged = {};
    scheduleUpdate();
  }
  if (phase == TouchPhase::Moved && m_dragging) drag(touch);
  if (!self.alive()) return;
  if (m_dragging && (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled)) {
    m_dragging = false;
    released(m_speed);
  }
  if (self.alive()) Layout::touched(phase, touch);
}

void ScrollView::drag(const Touch& touch) {
  Point way = toLocal(touch.current) - toLocal(touch.previous);
  if (m_direction == Direction::Vertical) way.x = 0;
  if (m_direction == Direction::Horizontal) way.y = 0;
  m_dragged = m_dragged + way;
  const Point position = innerPosition();
  moveTo(position + way * (position == clamped(position) ? 1 : kBounceResistance));
}

void ScrollView::released(Point speed) {
  const Point position = innerPosition();
  const Point inside = clamped(position);
  if (position != inside) {
    const Point beyond = position - inside;
    startGlide({position, inside, kBounceSeconds, true, false});
    const Event bounced = beyond.y < 0   ? Event::BouncedTop
                          : beyond.y > 0 ? Event::BouncedBottom
                          : beyond.x > 0 ? Event::BouncedLeft
                                         : Event::BouncedRight;
    return m_onScroll(*this, bounced);
  }
  const Point target = clamped(position + speed * kMomentum);
  const float way = target.distance(position);
  // The glide begins as fast as the finger was.
  if (way > 0 && speed.length() > kRestingSpeed)
    startGlide({position, target, 2 * way / speed.length(), true, true});
}

void ScrollView::copyFrom(const Widget& other) {
  if (const auto* const view = dynamic_cast<const ScrollView*>(&other)) {
    m_direction = view->m_direction;
    m_bounce = view->m_bounce;
    m_codeOnly = view->m_codeOnly;
    m_onScroll = view->m_onScroll;
    m_inner->setSize(view->m_inner->size());
  }
  Layout::copyFrom(other);
  placeParts();
}

}  // namespace eng::ui
