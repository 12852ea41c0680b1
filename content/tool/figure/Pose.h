#pragma once
// Where the bones of a figure are in one frame of a movement, each by itself: the game's armatures
// know no parents, so what hangs on a turning arm is worked out here.

#include "content/tool/figure/Figure.h"

namespace content {

struct BonePose {
  double x = 0, y = 0;  // of the joint, from the figure's feet, y downwards
  double turn = 0;
  double wide = 1, high = 1;
  double alpha = 100;
  int show = 0;
};

// One pose for each bone, in their order. Without a movement: the figure as its bones lie.
std::vector<BonePose> poseAt(const Figure& figure, const FigureMove* move, double frame);

struct PoseKey {
  int frame = 0;
  BonePose pose;
};

// For each bone the few poses of a movement between which it goes along straight lines, as the
// armature's key frames do. The first bone also has one wherever the movement tells an event.
std::vector<std::vector<PoseKey>> keysOf(const Figure& figure, const FigureMove& move);

}  // namespace content
