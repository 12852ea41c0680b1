/*
 * Animates a sprite by moving its frame along a strip texture. create sets it up with the first
 * picture; entering the scene starts the timer that calls showNext, and leaving stops it.
 */
#include "Classes/ext/AnimSprite.h"

using namespace eng;

Ref<AnimSprite> AnimSprite::create(std::string_view file, Size frameSize, int frameCount,
                                   float secondsPerFrame) {
  const Ref<Texture> strip = textures().get(file);
  if (!strip) return nullptr;
  const Ref<AnimSprite> sprite = make<AnimSprite>();
  sprite->m_strip = strip;
  sprite->m_frameSize = frameSize;
  // At least 1, because showNext divides by it.
  sprite->m_frameCount = std::max(frameCount, 1);
  sprite->m_delay = secondsPerFrame;
  // m_shown starts at -1, so this shows picture 0.
  sprite->showNext();
  return sprite;
}

void AnimSprite::showNext() {
  m_shown = (m_shown + 1) % m_frameCount;
  const Size shownSize = size();
  // With frames 48 wide, picture 2 begins at x 96.
  setFrame(Frame{m_strip, {{static_cast<float>(m_shown) * m_frameSize.width, 0}, m_frameSize}});
  if (shownSize.width > 0) setSize(shownSize);  // the owner may have stretched it
}

void AnimSprite::play() {
  if (m_frameCount > 1 && m_delay > 0) schedule(m_delay, {this, &AnimSprite::showNext});
}

void AnimSprite::stop() { unschedule({this, &AnimSprite::showNext}); }

void AnimSprite::onEntered() {
  Sprite::onEntered();
  play();
}

void AnimSprite::onLeave() {
  stop();
  Sprite::onLeave();
}
