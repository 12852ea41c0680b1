#pragma once
// The word "Loading" with dots that grow, for the screens that show "ui_v2/loading_ui":
//   LoadingWord::addTo(layout);

#include "engine/graphics/Sprite.h"
#include "engine/ui/Layout.h"

class LoadingWord : public eng::Sprite {
public:
  static void addTo(eng::ui::Layout& layout);

  LoadingWord();
  void onEnter() override;
};
