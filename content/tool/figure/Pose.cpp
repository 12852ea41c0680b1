#include "content/tool/figure/Pose.h"

#include <cmath>
#include <numbers>
#include <set>

namespace content {

namespace {

// What one bone does itself, before its parent's movement.
struct Own {
  double x = 0, y = 0, turn = 0, spin = 0, grow = 1, wide = 1, high = 1, alpha = 100, show = 0;

  double& of(Channel channel) {
    double* const values[] = {&x, &y, &turn, &spin, &grow, &wide, &high, &alpha, &show};
    return *values[int(channel)];
  }
};

double valueAt(const Track& track, const FigureMove& move, double frame) {
  const auto& keys = track.keys;
  size_t next = 0;
  while (next < keys.size() && keys[next].first <= frame) ++next;
  if (next == 0) return keys.front().second;
  const auto [from, value] = keys[next - 1];
  // A loop runs back to its first key.
  const bool closing = next == keys.size() && move.loop && keys.front().first == 0;
  if ((next == keys.size() && !closing) || track.channel == Channel::show) return value;
  const auto [to, target] = closing ? std::pair{move.frames, keys.front().second} : keys[next];
  if (to <= from) return value;
  const double t = (frame - from) / (to - from);
  const double eased = track.channel == Channel::spin ? t : t * t * (3 - 2 * t);
  return value + (target - value) * eased;
}

}  // namespace

std::vector<BonePose> poseAt(const Figure& figure, const FigureMove* move, double frame) {
  std::vector<BonePose> poses;
  poses.reserve(figure.bones.size());
  for (const FigureBone& bone : figure.bones) {
    Own own;
    if (move) {
      for (const Track& track : move->tracks) {
        if (track.bone == bone.name) own.of(track.channel) = valueAt(track, *move, frame);
      }
    }
    const FigureBone* on = bone.on.empty() ? nullptr : figure.bone(bone.on);
    const BonePose parent = on ? poses[size_t(on - figure.bones.data())] : BonePose{};

    const double angle = parent.turn * std::numbers::pi / 180;
    const double x = (bone.x + own.x) * parent.wide, y = (bone.y + own.y) * parent.high;
    poses.push_back({.x = parent.x + x * std::cos(angle) - y * std::sin(angle),
                     .y = parent.y + x * std::sin(angle) + y * std::cos(angle),
                     .turn = parent.turn + bone.turn + own.turn + own.spin,
                     .wide = parent.wide * own.grow * own.wide,
                     .high = parent.high * own.grow * own.high,
                     .alpha = parent.alpha * own.alpha / 100,
                     .show = parent.show < 0 ? -1 : int(own.show)});
  }
  return poses;
}

std::vector<int> keyFrames(const FigureMove& move) {
  constexpr int kSteps = 4;  // an eased half swing in four straight pieces looks round
  std::set<int> frames{0, move.frames};
  for (const auto& [at, text] : move.events) frames.insert(at);
  for (const Track& track : move.tracks) {
    for (size_t i = 0; i < track.keys.size(); ++i) {
      const int from = track.keys[i].first;
      const int to = i + 1 < track.keys.size() ? track.keys[i + 1].first : move.frames;
      if (track.channel == Channel::show && from > 0) frames.insert(from - 1);
      for (int step = 0; step < kSteps; ++step) frames.insert(from + (to - from) * step / kSteps);
    }
  }
  frames.erase(frames.upper_bound(move.frames), frames.end());
  return {frames.begin(), frames.end()};
}

}  // namespace content
