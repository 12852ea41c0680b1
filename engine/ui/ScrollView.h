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

  void setDirection(Direction direction);
  Direction direction() const { return m_direction; }
  // The finger may pull the content past its edges; it returns by itself.
  void setBounce(bool on) { m_bounce = on; }
  // While on, a drag does not move the content; code does.
  void setScrollByCodeOnly(bool on) { m_codeOnly = on; }

  // --- The container: never smaller than the view. A new size puts its top at the view's top.
  void setInnerSize(Size size);
  Size innerSize();
  // Of its lower left corner, from that of the view: 0 shows the bottom.
  void setInnerPosition(Point position);
  Point innerPosition() const;
  Layout& inner() const { return *m_inner; }

  // --- Scrolling by code
  void jumpToTop();
  void jumpToBottom();
  void jumpToPercent(float percent);  // 0 is the top, or the left end of a horizontal view
  void scrollToTop(float seconds, bool attenuated = false);
  void scrollToBottom(float seconds, bool attenuated = false);
  void scrollTo(Point innerPosition, float seconds, bool attenuated = false);

  // An edge is told once per drag or scroll, also when the content had no room to move.
  void onScroll(Handler<ScrollView&, Event> handler) { m_onScroll = std::move(handler); }

  // Widgets and nodes go into the container.
  void add(Node* child, int z = 0, int tag = -1) override;
  void remove(Node* child, bool cleanUp = true) override;
  void removeAll(bool cleanUp = true) override;
  Node* childByTag(int tag) const override;
  const Node& childHost() const override { return *m_inner; }

  // --- What the touch group calls: the view watches a finger that a widget inside it holds, and
  // takes it over when it answers true.
  bool watchTouch(TouchPhase phase, const Touch& touch);
  void touched(TouchPhase phase, const Touch& touch) override;
  bool isDragging() const override { return m_dragging; }
  void update(float seconds) override;
  void onEnter() override;
  std::string description() const override { return "ScrollView"; }

protected:
  Ref<Widget> createSame() const override { return make<ScrollView>(); }
  void copyFrom(const Widget& other) override;
  void placeParts() override;

  // Puts the content in its place when that is still to be done.
  virtual void layOutContent() {}
  // A child of the container has come, gone, or changed its size or z.
  virtual void contentChanged(bool /*gone*/) {}
  // The finger that scrolled has left; the speed is in points per second.
  virtual void released(Point speed);
  // A scroll by code has arrived.
  virtual void arrived() {}
  // Keeps what is seen at the top in its place.
  void resizeInner(Size size);
  Point topPosition() const;

private:
  class Container;
  struct Glide {
    Point from, to;
    float seconds;
    bool attenuated;
    bool byFinger;  // the next touch stops it
    float elapsed = 0;
  };

  Point clamped(Point innerPosition) const;
  void moveTo(Point innerPosition);
  void drag(const Touch& touch);
  void startGlide(const Glide& glide);
  void glide(float seconds);

  Ref<Layout> m_inner;
  Direction m_direction = Direction::Vertical;
  bool m_bounce = false;
  bool m_codeOnly = false;
  bool m_dragging = false;
  Point m_dragged;  // since the last frame
  Point m_speed;
  std::optional<Glide> m_glide;
  unsigned m_edgesTold = 0;
  Handler<ScrollView&, Event> m_onScroll;
};

}  // namespace eng::ui
