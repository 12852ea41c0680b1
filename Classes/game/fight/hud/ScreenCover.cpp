/*
 * Builds the content and stretches the cover 100 past each edge of the screen; finish takes it
 * away again.
 */
#include "Classes/game/fight/hud/ScreenCover.h"

#include "engine/app/View.h"

using namespace eng;

namespace {
constexpr float kOverhang = 100;
}

bool ScreenCover::init() {
  if (!BaseLayout::init()) return false;
  buildUI();
  const Size screen = view().visibleSize();
  setSize({screen.width + 2 * kOverhang, screen.height + 2 * kOverhang});
  // Puts the anchor on the screen's corner: a width of 1000 gives a size of 1200 and an anchor of
  // 100 / 1200, so 100 hang over on the left.
  setAnchor({kOverhang / size().width, kOverhang / size().height});
  setPosition(view().visibleOrigin());
  return true;
}

void ScreenCover::finish(std::string_view event) {
  // Removal may drop the last other reference, and the event still needs the object.
  const Keep self(this);
  removeFromParent();
  DispatchEvent(event, this);
}
