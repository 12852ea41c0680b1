#pragma once
// Greys nodes, and gives labels a stroke, a shadow or a colour.

#include "engine/ui/Controls.h"

class NodeColorUtil {
public:
  static void addGray(eng::Node& node) { node.setGrey(true); }
  static void removeGray(eng::Node& node) { node.setGrey(false); }

  static void addStroke(eng::ui::Label& label, float width, eng::Color color) {
    label.renderer().setOutline({width, color});
  }
  static void addShadow(eng::ui::Label& label) { label.renderer().setShadow({{2, -2}, 1, 1}); }
  // A faint one, to the upper right.
  static void addSoftShadow(eng::ui::Label& label) {
    label.renderer().setShadow({{2, 2}, 0.4f, 1});
  }
  static void setLabelColor(eng::ui::Label& label, eng::Color color) {
    label.renderer().setColor(color);
  }
};
