#pragma once
// Shows a part of a larger container and lets the finger move it. A touch becomes a scroll once it
// has moved 8 points along the view's direction; the widget under the finger is then cancelled.

#include "engine/ui/Layout.h"

namespace eng::ui {

enum class Direction { Vertical, Horizontal, Both };

class ScrollView : public Layout {
public:
  enum class Event {
    Scrolling,
    ReachedTop,
    ReachedBottom,
    ReachedLeft,
    ReachedRight,
    BouncedTop,
    BouncedBottom,
    BouncedLeft,
    BouncedRight
  };

  ScrollView();

  void setDirection(Direction direction) { m_direction = direction; }
  Direction direction() const { return m_direction; }
  void setBounce(bool on) { m_bounce = on; }
  // While on, a drag does not move the content; code does.
  void setScrollByCodeOnly(bool on) { m_codeOnly = on; }

  // --- The container: never smaller than the view, its top at the view's top at first
  void setInnerSize(Size size);
  Size innerSize() const { return m_inner->size(); }
  void setInnerPosition(Point position);
  Point innerPosition() const { return m_inner->position(); }
  Layout& inner() const { return *m_inner; }

  // --- Scrolling by code
  void jumpToTop();
  void jumpToBottom();
  void jumpToPercent(float percent);
  void scrollToTop(float seconds, bool attenuated = false);
  void scrollToBottom(float seconds, bool attenuated = false);
  void scrollTo(Point innerPosition, float seconds, bool attenuated = false);

  void onScroll(Handler<ScrollView&, Event> handler) { m_onScroll = std::move(handler); }

  // Widgets and nodes go into the container.
  void add(Node* child, int z = 0, int tag = -1) override;
  void remove(Node* child, bool cleanUp = true) override;
  void removeAll(bool cleanUp = true) override;
  Node* childByTag(int tag) const override;

  // --- What the touch group calls: the view watches a finger that a widget inside it holds, and
  // takes it over when it answers true.
  virtual bool watchTouch(TouchPhase phase, const Touch& touch);
  void touched(TouchPhase phase, const Touch& touch) override;
  void update(float seconds) override;
  void onEnter() override;
  std::string description() const override { return "ScrollView"; }

protected:
  Ref<Widget> createSame() const override { return make<ScrollView>(); }
  void copyFrom(const Widget& other) override;
  void sizeChanged() override;
  // The finger that scrolled has left, or a scroll by code has arrived.
  virtual void scrollEnded() {}

private:
  Point clamped(Point innerPosition) const;
  void raise(Event event);

  Ref<Layout> m_inner;
  Direction m_direction = Direction::Vertical;
  bool m_bounce = false;
  bool m_codeOnly = false;
  bool m_dragging = false;
  Point m_speed;
  struct Glide {
    Point from, to;
    float seconds, elapsed;
    bool attenuated;
  };
  std::optional<Glide> m_glide;
  unsigned m_edgesTold = 0;
  Handler<ScrollView&, Event> m_onScroll;
};

}  // namespace eng::ui
