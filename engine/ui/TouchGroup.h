#pragma once
// The layer that hosts widgets. It claims a finger when a widget that takes touches lies under it,
// and gives it to the topmost one; it then swallows the finger. Plain nodes stand beside the
// widgets in one order and one set of tags.

#include <vector>

#include "engine/nodes/Layer.h"
#include "engine/ui/Widget.h"

namespace eng::ui {

class TouchGroup : public Layer {
public:
  TouchGroup();

  Widget* find(std::string_view name) const;

  bool touchBegan(const Touch& touch) override;
  void touchMoved(const Touch& touch) override;
  void touchEnded(const Touch& touch) override;
  void touchCancelled(const Touch& touch) override;

private:
  struct Held {
    int finger;
    Ref<Widget> widget;
  };
  std::vector<Held> m_held;
};

}  // namespace eng::ui
