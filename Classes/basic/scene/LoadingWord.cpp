#include "Classes/basic/scene/LoadingWord.h"

#include "engine/actions/Actions.h"
#include "engine/ui/Controls.h"

using namespace eng;

LoadingWord::LoadingWord(ui::Layout& layout) : Sprite("loading_ui/loding_img_0.png") {
  const auto& place = layout.get<ui::Image>("icon_loading");
  setAnchor({0, 0});
  setPosition(place.position() + Point{place.size().width / 2 + 5, -place.size().height / 2});
}

void LoadingWord::onEnter() {
  Sprite::onEnter();
  FrameAnimation dots{.frames = {}, .secondsPerFrame = 0.3071429f};
  for (const char* number : {"0", "1", "2", "3"})
    dots.frames.push_back(std::string("loading_ui/loding_img_") + number + ".png");
  stopAllActions();
  run(forever(make<Animate>(dots)));
}
