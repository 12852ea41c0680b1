#pragma once
// The word "Loading" with dots that grow, for the screens that show "ui_v2/loading_ui". It is added
// to that layout.

#include "engine/graphics/Sprite.h"
#include "engine/ui/Layout.h"

class LoadingWord : public eng::Sprite {
public:
  explicit LoadingWord(eng::ui::Layout& layout);
  void onEnter() override;
};
