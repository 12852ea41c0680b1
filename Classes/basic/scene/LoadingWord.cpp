/*
 * Places the word beside the layout's loading icon and runs its frames in a loop for as long as it
 * is shown.
 */
#include "Classes/basic/scene/LoadingWord.h"

#include "engine/actions/Actions.h"
#include "engine/ui/Controls.h"

using namespace eng;

LoadingWord::LoadingWord() : Sprite("loading_ui/loding_img_0.png") {}

void LoadingWord::addTo(ui::Layout& layout, Point anchor, Point distance) {
  const auto& place = layout.get<ui::Image>("icon_loading");
  const Ref<LoadingWord> word = make<LoadingWord>();
  word->setAnchor(anchor);
  word->setPosition(place.position() + Point{place.size().width / 2, 0} + distance);
  layout.add(word);
}

void LoadingWord::onEnter() {
  Sprite::onEnter();
  // Four frames of about 0.307 seconds make a round of about 1.23 seconds.
  FrameAnimation dots{.frames = {}, .secondsPerFrame = 0.3071429f};
  for (const char* number : {"0", "1", "2", "3"})
    dots.frames.push_back(std::string("loading_ui/loding_img_") + number + ".png");
  // onEnter() runs again when the word comes back on stage; without this a second loop would run
  // beside the first.
  stopAllActions();
  run(forever(make<Animate>(dots)));
}
