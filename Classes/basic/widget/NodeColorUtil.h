#pragma once
// Gives labels a stroke or a shadow.

#include "engine/ui/Controls.h"

class NodeColorUtil {
public:
  static void addStroke(eng::ui::Label& label, float width, eng::Color color) {
    label.renderer().setOutline({width, color});
  }
  static void addShadow(eng::ui::Label& label) { label.renderer().setShadow({{2, -2}, 1, 1}); }
  // A faint one, to the upper right.
  static void addSoftShadow(eng::ui::Label& label) {
    label.renderer().setShadow({{2, 2}, 0.4f, 1});
  }
};
