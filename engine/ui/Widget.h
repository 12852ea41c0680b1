#pragma once
// The base of buttons, labels, lists and layouts: nodes that layout files describe, that take
// touches and that are found by name. Children are placed from the widget's anchor point.
//
// Four switches stand side by side: enabled (drawn and touchable at all), visible, touch-enabled,
// and bright (off shows the dull look; touch stays).

#include <optional>
#include <string>
#include <string_view>

#include "engine/nodes/Node.h"
#include "engine/ui/TouchTarget.h"

namespace eng::ui {

struct Margin {
  float left = 0;
  float top = 0;
  float right = 0;
  float bottom = 0;
  bool operator==(const Margin&) const = default;
};

class Widget : public Node, public TouchTarget {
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

  // --- Size: follows the content until adapting is switched off, then the set size holds. Without
  // content (a missing picture, a plain widget) the set size holds as well.
  void setSize(Size size) override;
  void setAdaptToContent(bool on);
  bool adaptsToContent() const { return m_adapt; }
  // The own size while there is no content.
  virtual Size contentSize() const { return size(); }

  // --- Look. The colour is that of the widget's picture or text; children keep their own colour
  // and opacity.
  void setAnchor(Point anchor) override;
  void setColor(Color color) override;
  Color color() const override;
  void setGrey(bool grey) override;
  // Gives the opacity to the widget and to every widget below it.
  void setSubtreeOpacity(uint8_t opacity);

  // --- Touch. One handler hears every phase, or only a tap (ended inside the widget).
  void onTouch(Handler<Widget&, TouchPhase> handler);
  void onTap(Handler<Widget&> handler);
  // In the world; they stay readable afterwards.
  Point touchStart() const { return m_touchStart; }
  Point touchCurrent() const { return m_touchCurrent; }
  // A finger holds the widget. Clearing it changes the look only.
  virtual void setFocused(bool on) { m_focused = on; }
  bool isFocused() const { return m_focused; }

  // What taps it where there is a keyboard: "enter", "escape", or both.
  void setKeys(std::string keys) { m_keys = std::move(keys); }
  bool hasKey(std::string_view key) const { return m_keys.find(key) != std::string::npos; }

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
    for (const auto& [missing, widget] : m_standIns) {
      T* const known = missing == name ? dynamic_cast<T*>(widget.get()) : nullptr;
      if (known) return *known;
    }
    return static_cast<T&>(addStandIn(name, make<T>()));
  }
  // Puts another widget at this one's place, order and parent.
  void replaceWith(Widget* other);

  // --- In an arranged parent
  void setMargin(Margin margin);
  Margin margin() const { return m_margin; }
  static constexpr int kCentred = 5;  // across the row; all other gravities are at its top
  void setGravity(int gravity);
  int gravity() const { return m_gravity; }

  // Properties, children, name, switches and touch handler; not actions, timers or plain nodes.
  Ref<Widget> clone() const;
  // Callers tell cells and cards apart by it.
  virtual std::string description() const { return "Widget"; }

  void removeAll(bool cleanUp = true) override;
  void visit(Canvas& canvas, const Look& parent) override;
  void onLeave() override;

  // --- What the touch group calls
  bool hitTest(Point world) const override;
  void touched(TouchPhase phase, const Touch& touch) override;
  std::optional<int> finger() const override { return m_finger; }
  // Where the children lie: a scroll view keeps them in its container.
  virtual const Node& childHost() const { return *this; }

protected:
  // A new widget of the same kind, and the copying of its own properties and children.
  virtual Ref<Widget> createSame() const { return make<Widget>(); }
  virtual void copyFrom(const Widget& other);
  virtual void copyChildren(const Widget& other);
  // A child has another size or margin: whoever arranges children does it again.
  virtual void childResized() {}
  // Called before each drawing while visible.
  virtual void beforeDraw() {}

  // --- For widgets with a picture or a text. It is a node of its own that the widget's colour,
  // opacity and greying reach and that removeAll() spares; the first one is the widget's face.
  void addPart(Node* part, int z);
  void removePart(Node* part);
  bool hasSetSize() const { return m_setSize.has_value(); }
  // To be called when the content has another size.
  void contentSizeChanged();
  // The size or the anchor has changed: the parts are to be put in their place.
  virtual void placeParts() {}

private:
  Widget& addStandIn(std::string_view name, Ref<Widget> widget);
  void fit(Size wanted);
  void tellParent() const;
  bool isPart(const Node* child) const;

  std::string m_keys;
  bool m_enabled = true;
  bool m_touchEnabled = false;
  bool m_bright = true;
  bool m_highlighted = false;
  bool m_focused = false;
  bool m_adapt = true;
  int m_gravity = 0;
  Margin m_margin;
  std::optional<Size> m_setSize;
  std::vector<Node*> m_parts;
  std::optional<int> m_finger;
  Point m_touchStart;
  Point m_touchCurrent;
  Handler<Widget&, TouchPhase> m_onTouch;
  Handler<Widget&> m_onTap;
  std::vector<std::pair<std::string, Ref<Widget>>> m_standIns;
};

// The widget of that name among the node's children and theirs, nearest level first.
Widget* findWidget(const Node& root, std::string_view name);

}  // namespace eng::ui
