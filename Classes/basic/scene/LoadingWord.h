#pragma once
// The word "Loading" with dots that grow, for the screens that show "ui_v2/loading_ui":
//   LoadingWord::addTo(layout, {0, 0.5f}, {10, -30});

#include "engine/graphics/Sprite.h"
#include "engine/ui/Layout.h"

class LoadingWord : public eng::Sprite {
public:
  // The layout keeps a place for the word. The distance counts from the middle of that place's
  // right edge.
  static void addTo(eng::ui::Layout& layout, eng::Point anchor, eng::Point distance);

  LoadingWord();
  void onEnter() override;
};
