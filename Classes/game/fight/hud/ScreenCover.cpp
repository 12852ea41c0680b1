#include "Classes/game/fight/hud/ScreenCover.h"

#include "engine/app/View.h"

using namespace eng;

bool ScreenCover::init() {
  if (!BaseLayout::init()) return false;
  buildUI();
  setSize(view().visibleSize());
  setPosition(view().visibleOrigin());
  return true;
}

void ScreenCover::finish(std::string_view event) {
  const Keep self(this);
  removeFromParent();
  DispatchEvent(event, this);
}
