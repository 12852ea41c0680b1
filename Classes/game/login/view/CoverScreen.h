#pragma once
// Backgrounds of full-screen layouts.

#include <algorithm>

#include "engine/app/View.h"
#include "engine/ui/Widget.h"

// Scales a widget that stands in the middle of the screen until it covers all of it.
inline void coverScreen(eng::ui::Widget& background) {
  const eng::Size screen = eng::view().visibleSize();
  const eng::Size size = background.size();
  if (size.width > 0 && size.height > 0)
    background.setScale(std::max(screen.width / size.width, screen.height / size.height));
}
