/*
 * Converts screen and map coordinates into those of the foreground, where y counts up from the
 * bottom edge.
 */
#include "Classes/game/fight/Battlefield.h"

#include "engine/app/View.h"

eng::Rect Battlefield::shownArea() {
  const eng::Rect screen(eng::view().visibleOrigin(), eng::view().visibleSize());
  return foreground().worldTransform().inverse().apply(screen);
}

eng::Point Battlefield::placeOnMap(int x, int y) {
  return {static_cast<float>(x), foreground().size().height - static_cast<float>(y)};
}
