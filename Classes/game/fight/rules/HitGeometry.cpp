/*
 * Turns the boxes of an armature's bones into upright rectangles on the map and tests them against
 * each other. boxOnMap applies a bone's origin and scale, and both forms of DoesContoursCollide
 * rest on it. The area tests need no figure, only an offset from the middle. The frame lookups
 * return pointers into the figure's own data, so they must not outlive it.
 */
#include "Classes/game/fight/rules/HitGeometry.h"

#include <algorithm>
#include <cmath>

#include "Classes/game/fight/rules/KeyFrames.h"

using namespace eng;

namespace {

constexpr float kHighestY = 700;

// Corners 0 and 3 give the two sides, corners 0 and 1 the two heights, so a contour needs at least
// four points in that order. A negative scale mirrors the middle: a box from 10 to 30 at -1.5 has
// its middle 30 to the left of the origin.
Point middleOf(const Contour& contour, const BoxPlace& place) {
  return place.origin + Point{(contour[3].x + contour[0].x) / 2 * place.scale.x,
                              (contour[0].y + contour[1].y) / 2 * place.scale.y};
}

Size sizeOf(const Contour& contour) {
  return {contour[3].x - contour[0].x, contour[3].y - contour[2].y};
}

}  // namespace

const KeyFrame* CAnimationUtils::getFrameDataByFrameIdx(const Armature& figure,
                                                        std::string_view movement,
                                                        std::string_view bone, int frame) {
  const std::vector<KeyFrame>* const keys = figure.keyFrames(movement, bone);
  if (!keys) return nullptr;
  // Only a key exactly on this frame is found; a frame between two keys gives null.
  const auto key = std::ranges::find(*keys, frame, &KeyFrame::frame);
  return key == keys->end() ? nullptr : &*key;
}

const MovementCue* CAnimationUtils::getFrameDataByEvent(const Armature& figure,
                                                        std::string_view movement,
                                                        std::string_view event) {
  const MovementData* const data = figure.movement(movement);
  if (!data) return nullptr;
  for (const MovementCue& cue : data->cues) {
    // Whole keys are compared, so "hit" does not find "hit_key".
    if (hasKey(cue.text, event)) return &cue;
  }
  return nullptr;
}

Rect CAnimationUtils::getColliderRect(const Contour& contour, Point origin, Point scale) {
  const Size size = sizeOf(contour);
  return {middleOf(contour, {origin, scale}) - Point{size.width / 2, size.height / 2}, size};
}

Rect CAnimationUtils::getBlockRect(Armature& figure, std::string_view bone) {
  const Bone* const found = figure.bone(bone);
  if (!found || found->contours().empty()) return {};
  return getColliderRect(found->contours().front(), found->restPosition());
}

Rect boxOnMap(const Contour& contour, const BoxPlace& place) {
  const Size drawn = sizeOf(contour);
  // A mirrored figure has a negative scale, which would give a rectangle of negative size. The
  // mirroring is already in the middle.
  const Size size{std::abs(drawn.width * place.scale.x), std::abs(drawn.height * place.scale.y)};
  return {middleOf(contour, place) - Point{size.width / 2, size.height / 2}, size};
}

namespace CInstanceUtils {

bool DoesContoursCollide(const Contour& a, const BoxPlace& placeOfA, const Contour& b,
                         const BoxPlace& placeOfB) {
  return boxOnMap(a, placeOfA).intersects(boxOnMap(b, placeOfB));
}

bool DoesContoursCollide(const Bone& a, const BoxPlace& placeOfA, const Bone& b,
                         const BoxPlace& placeOfB) {
  for (const Contour& ofA : a.contours()) {
    for (const Contour& ofB : b.contours()) {
      if (DoesContoursCollide(ofA, placeOfA, ofB, placeOfB)) return true;
    }
  }
  return false;
}

bool IsEntityInCircle(Point offset, float radius) { return offset.length() < radius; }

bool IsEntityInRect(Point offset, Size area) {
  return std::abs(offset.x) <= area.width / 2 && std::abs(offset.y) <= area.height / 2;
}

bool IsEntityInCross(Point offset, Size arms, float thickness) {
  return IsEntityInT(offset, arms, thickness, 1) || IsEntityInT(offset, arms, thickness, -1);
}

// The facing must be 1 or -1, and makes the distance ahead positive on the side he looks to. With
// arms of 200 by 100, a thickness of 40 and facing 1, (90, 10) is inside and (-90, 10) is not,
// while (-10, 40) lies in the bar across.
bool IsEntityInT(Point offset, Size arms, float thickness, float facing) {
  const float ahead = offset.x * facing;
  const float aside = std::abs(offset.y);
  return (ahead >= 0 && ahead <= arms.width / 2 && aside < thickness / 2) ||
         (aside < arms.height / 2 && std::abs(ahead) < thickness / 2);
}

// Figures run from 3000 at y 0 down to 2000 at y 700. Effects share that floor instead of having a
// band of their own: at y 350 a figure gets 2500 and an effect 2505, so the effect covers a figure
// beside it but not one standing clearly lower.
int GetZOrderByType(ZOrderKind kind, float y) {
  const int floor = kind == Z_EFFECTS ? Z_MARKS : kind - 1000;
  return static_cast<int>((kHighestY - y) / kHighestY * static_cast<float>(kind - floor) +
                          static_cast<float>(floor));
}

}  // namespace CInstanceUtils
