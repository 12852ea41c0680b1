#pragma once
// The base of buttons, labels, lists and layouts: nodes that layout files describe, that take
// touches and that are found by name. Children are placed from the widget's anchor point.
//
// Four switches stand side by side: enabled (drawn and touchable at all), visible, touch-enabled,
// and bright (off shows the dull look; touch stays).

#include <string>
#include <string_view>

#include "engine/input/Touch.h"
#include "engine/nodes/Node.h"

namespace eng::ui {

enum class TouchPhase { Began, Moved, Ended, Cancelled };

struct Margin {
  float left = 0;
  float top = 0;
  float right = 0;
  float bottom = 0;
};

class Widget : public Node {
public:
  Widget();

  // --- Switches
  void setEnabled(bool on) { m_enabled = on; }
  bool isEnabled() const { return m_enabled; }
  void setTouchEnabled(bool on) { m_touchEnabled = on; }
  bool isTouchEnabled() const { return m_touchEnabled; }
  virtual void setBright(bool on) { m_bright = on; }
  bool isBright() const { return m_bright; }
  // A second bright look, for chosen tabs.
  virtual void setHighlighted(bool on) { m_highlighted = on; }
  bool isHighlighted() const { return m_highlighted; }

  // --- Size: follows the content until adapting is switched off, then the set size holds
  void setSize(Size size) override;
  void setAdaptToContent(bool on);
  bool adaptsToContent() const { return m_adapt; }
  virtual Size contentSize() const { return size(); }

  // --- Touch. One handler hears every phase, or only a tap (ended inside the widget).
  void onTouch(Handler<Widget&, TouchPhase> handler);
  void onTap(Handler<Widget&> handler);
  // In the world; they stay readable afterwards.
  Point touchStart() const { return m_touchStart; }
  Point touchCurrent() const { return m_touchCurrent; }
  // Clears the pressed look only.
  virtual void setFocused(bool on) { m_focused = on; }
  bool isFocused() const { return m_focused; }
  // Whether a finger there belongs to this widget; overlays refuse fingers over their holes.
  virtual bool hitTest(Point world) const;

  // --- Finding: the whole subtree, nearest level first
  Widget* find(std::string_view name) const;  // null when missing
  template <class T>
  T* find(std::string_view name) const {
    return dynamic_cast<T*>(find(name));
  }
  // Never fails: a missing or wrongly typed widget is logged once and stands in as a detached one.
  template <class T>
  T& get(std::string_view name) {
    if (T* const found = find<T>(name)) return *found;
    return static_cast<T&>(standIn(name, make<T>()));
  }
  // Puts another widget at this one's place, order and parent.
  void replaceWith(Widget* other);

  // --- In an arranged parent
  void setMargin(Margin margin) { m_margin = margin; }
  Margin margin() const { return m_margin; }
  void setGravity(int gravity) { m_gravity = gravity; }  // 5 is centred vertically
  int gravity() const { return m_gravity; }

  // Properties, children, name, switches and touch handler; not actions, timers or plain nodes.
  Ref<Widget> clone() const;
  // Callers tell cells and cards apart by it.
  virtual std::string description() const { return "Widget"; }

  // --- What the touch group calls
  virtual void touched(TouchPhase phase, const Touch& touch);
  void visit(Canvas& canvas, const Look& parent) override;
  void onLeave() override;

protected:
  // A new widget of the same kind, and the copying of its own properties.
  virtual Ref<Widget> createSame() const { return make<Widget>(); }
  virtual void copyFrom(const Widget& other);
  // The widget's size is now another one: rows and bars space themselves again.
  virtual void sizeChanged() {}
  // Called before each drawing while visible.
  virtual void beforeDraw() {}
  Look lookForChildren(const Look& own) const override;
  // To be called when the content has grown or shrunk.
  void contentSizeChanged();

private:
  Widget& standIn(std::string_view name, Ref<Widget> widget);

  bool m_enabled = true;
  bool m_touchEnabled = false;
  bool m_bright = true;
  bool m_highlighted = false;
  bool m_focused = false;
  bool m_adapt = true;
  int m_gravity = 0;
  Margin m_margin;
  Point m_touchStart;
  Point m_touchCurrent;
  Handler<Widget&, TouchPhase> m_onTouch;
  std::vector<std::pair<std::string, Ref<Widget>>> m_standIns;
};

}  // namespace eng::ui
