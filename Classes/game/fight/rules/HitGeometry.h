#pragma once
// The geometry of hits, as functions of values: the boxes that are drawn into the figures' bones,
// the shapes of areas on the ground, and the order in which things on a map are drawn.

#include <cstdint>
#include <string_view>

#include "engine/armature/Armature.h"

class CAnimationUtils {
public:
  // Null when there is no such movement, bone or key frame.
  static const eng::KeyFrame* getFrameDataByFrameIdx(const eng::Armature& figure,
                                                     std::string_view movement,
                                                     std::string_view bone, int frame);
  // The first key frame that raises the event, alone or among others.
  static const eng::MovementCue* getFrameDataByEvent(const eng::Armature& figure,
                                                     std::string_view movement,
                                                     std::string_view event);
  // The scale moves the box's middle but leaves its size.
  static eng::Rect getColliderRect(const eng::Contour& contour, eng::Point origin,
                                   eng::Point scale = {1, 1});
  // Of the bone's first box; empty without one.
  static eng::Rect getBlockRect(eng::Armature& figure, std::string_view bone);
};

// Where the boxes of a bone lie on the map.
struct BoxPlace {
  eng::Point origin;
  eng::Point scale{1, 1};
};

eng::Rect boxOnMap(const eng::Contour& contour, const BoxPlace& place);

// Monsters, skills and what lies on the ground are drawn so much larger than their figures.
constexpr float kFigureScale = 1.5f;

// The bands of z on a map's foreground.
enum ZOrderKind {
  Z_GROUND = 1000,
  Z_MARKS = 2000,
  Z_FIGURES = 3000,
  Z_EFFECTS = 3010,
};

namespace CInstanceUtils {

// Touching counts.
bool DoesContoursCollide(const eng::Contour& a, const BoxPlace& placeOfA, const eng::Contour& b,
                         const BoxPlace& placeOfB);
// Any box of the one with any of the other.
bool DoesContoursCollide(const eng::Bone& a, const BoxPlace& placeOfA, const eng::Bone& b,
                         const BoxPlace& placeOfB);

// The offset is that of a fighter's feet from the middle of the area.
bool IsEntityInCircle(eng::Point offset, float radius);
bool IsEntityInRect(eng::Point offset, eng::Size area);
bool IsEntityInCross(eng::Point offset, eng::Size arms, float thickness);
// A cross without the arm behind the caster.
bool IsEntityInT(eng::Point offset, eng::Size arms, float thickness, float facing);

// Within its band, what is lower on the map is drawn in front.
int GetZOrderByType(ZOrderKind kind, float y);

}  // namespace CInstanceUtils
