#pragma once
// A strip of equal pictures from one file, shown one after the other for ever: the emoticons of the
// chat.

#include <string_view>

#include "engine/graphics/Sprite.h"

class AnimSprite : public eng::Sprite {
public:
  // Null when the file is missing.
  static eng::Ref<AnimSprite> create(std::string_view file, eng::Size frameSize, int frameCount,
                                     float secondsPerFrame);

  void play();
  void stop();
  void onEntered() override;
  void onLeave() override;

private:
  void showNext();

  eng::Ref<eng::Texture> m_strip;
  eng::Size m_frameSize;
  int m_frameCount = 1;
  float m_delay = 0.1f;
  int m_shown = -1;
};
