/*
 * Works out where a bone is and what it shows. Armature::pose() calls rest() and then, for bones
 * in the movement, follow(), which blends the two keys around the frame; shown() and box() serve
 * drawing and measuring.
 */
#include <algorithm>
#include <cmath>

#include "engine/armature/Armature.h"
#include "engine/base/Angles.h"

namespace eng {

const std::vector<Contour>& Bone::contours() const {
  static const std::vector<Contour> none;
  // A negative index turns into a huge number here and fails the range check, which is how "none"
  // works.
  const auto shown = static_cast<size_t>(m_chosen.value_or(m_display));
  return shown < m_data->displays.size() ? m_data->displays[shown].contours : none;
}

int Bone::addDisplay(std::string_view picture) {
  const auto frame = findPicture(picture);
  // A missing picture still takes its place, so later indices do not shift.
  m_pictures.push_back(frame ? std::optional(Picture{*frame, {0.5f, 0.5f}}) : std::nullopt);
  return static_cast<int>(m_pictures.size()) - 1;
}

void Bone::showDisplay(int index) { m_chosen = index; }

void Bone::rest() {
  m_transform = placed(m_data->rest, {1, 1}, 0);
  m_opacity = 1;
  m_display = 0;
}

void Bone::follow(const std::vector<KeyFrame>& keys, float frame) {
  const auto after = std::upper_bound(
      keys.begin(), keys.end(), frame,
      [](float at, const KeyFrame& key) { return at < static_cast<float>(key.frame); });
  // Before the first key and after the last, both ends are the same key and its pose is held.
  const KeyFrame& from = after == keys.begin() ? keys.front() : *std::prev(after);
  const KeyFrame& to = after == keys.end() ? from : *after;
  // With keys at 0 and 10, frame 4 gives 0.4, so an offset going from 0 to 50 stands at 20.
  const float part = to.frame > from.frame ? (frame - static_cast<float>(from.frame)) /
                                                 static_cast<float>(to.frame - from.frame)
                                           : 0;
  m_transform = placed(m_data->rest + from.offset + (to.offset - from.offset) * part,
                       from.scale + (to.scale - from.scale) * part,
                       std::lerp(from.rotation, to.rotation, part));
  m_opacity =
      std::lerp(static_cast<float>(from.opacity), static_cast<float>(to.opacity), part) / 255;
  // Displays do not blend: the earlier key's stays until the next key is reached.
  m_display = from.display;
}

const Bone::Picture* Bone::shown() const {
  const auto index = static_cast<size_t>(m_chosen.value_or(m_display));
  return index < m_pictures.size() && m_pictures[index] ? &*m_pictures[index] : nullptr;
}

Rect Bone::box(const Picture& picture) const {
  const Size size = picture.frame.source.size();
  return {-picture.anchor.x * size.width, -picture.anchor.y * size.height, size.width, size.height};
}

}  // namespace eng
