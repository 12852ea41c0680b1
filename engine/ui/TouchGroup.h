#pragma once
// The layer that hosts widgets. It claims a finger when a widget that takes touches lies under it,
// and gives it to the topmost one; it then swallows the finger. Plain nodes stand beside the
// widgets in one order and one set of tags.

#include <map>
#include <vector>

#include "engine/nodes/Layer.h"
#include "engine/ui/Widget.h"

namespace eng::ui {

class ListView;
class ScrollView;

class TouchGroup : public Layer {
public:
  TouchGroup() { setTouchEnabled(true); }

  Widget* find(std::string_view name) const { return findWidget(*this, name); }
  // What a finger there would be given to; null when nothing takes it.
  TouchTarget* targetAt(Point world) const;

  bool touchBegan(const Touch& touch) override;
  void touchMoved(const Touch& touch) override;
  void touchEnded(const Touch& touch) override;
  void touchCancelled(const Touch& touch) override;

private:
  // What holds a finger.
  struct Holder {
    explicit Holder(TouchTarget& wanted);
    // Null when it has gone, or no longer waits for this finger.
    TouchTarget* get(int finger) const;

    Keep kept;
    TouchTarget* target;
  };
  // An item of a list that the finger went down on.
  struct Item {
    Keep keptList;
    Keep kept;
    ListView* list;
    Widget* item;
  };
  struct Held {
    Holder holder;
    std::vector<Item> items;
  };

  static std::vector<Item> itemsAround(Node& node);
  static void tellLists(const std::vector<Item>& items, TouchPhase phase);
  void takeOver(ScrollView& view, const Touch& touch);

  std::map<int, Held> m_held;  // by finger
};

}  // namespace eng::ui
