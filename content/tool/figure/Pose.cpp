/*
 * Works out where each bone is at a frame and reduces a movement to a few key frames. The tracks
 * give each bone's own change, which is laid over its resting place and then carried along by its
 * parent. To make keys, all bones are posed at a shared set of frames, and each bone then drops
 * the poses that straight lines between its other keys already give. The tolerances of that last
 * step decide how closely the result follows the eased movement.
 */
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
    // The channel's number picks the entry, so this list must follow the order of the Channel
    // enum.
    double* const values[] = {&x, &y, &turn, &spin, &grow, &wide, &high, &alpha, &show};
    return *values[int(channel)];
  }
};

// Needs at least one key, and keys sorted by frame. Before the first key its value holds; after
// the last one that value holds too, unless the loop closes. From 0 at frame 0 to 20 at frame 10,
// frame 5 gives 10, but frame 2.5 gives 3.125 because of the easing.
double valueAt(const Track& track, const FigureMove& move, double frame) {
  const auto& keys = track.keys;
  size_t next = 0;
  while (next < keys.size() && keys[next].first <= frame) ++next;
  if (next == 0) return keys.front().second;
  const auto [from, value] = keys[next - 1];
  // A loop runs back to its first key.
  const bool closing = next == keys.size() && move.loop && keys.front().first == 0;
  // A picture cannot be half changed, so show keeps its value until the next key.
  if ((next == keys.size() && !closing) || track.channel == Channel::show) return value;
  const auto [to, target] = closing ? std::pair{move.frames, keys.front().second} : keys[next];
  // A last key at the movement's end leaves no stretch to run back over, and the division below
  // would be by zero.
  if (to <= from) return value;
  const double t = (frame - from) / (to - from);
  // Spin stays even, so a wheel does not slow down at each key; the other channels start and stop
  // softly.
  const double eased = track.channel == Channel::spin ? t : t * t * (3 - 2 * t);
  return value + (target - value) * eased;
}

// Frames close enough that straight lines between them look like the eased movement.
std::vector<int> framesToLookAt(const FigureMove& move) {
  constexpr int kSteps = 4;  // an eased half swing in four straight pieces looks round
  // The set sorts the frames and drops duplicates, so each frame is posed once.
  std::set<int> frames{0, move.frames};
  for (const auto& [at, text] : move.events) frames.insert(at);
  for (const Track& track : move.tracks) {
    for (size_t i = 0; i < track.keys.size(); ++i) {
      const int from = track.keys[i].first;
      const int to = i + 1 < track.keys.size() ? track.keys[i + 1].first : move.frames;
      // Also looks at the frame before a switch, so the pose there can end the stretch of the old
      // picture.
      if (track.channel == Channel::show && from > 0) frames.insert(from - 1);
      // Whole-number division rounds towards zero: keys at 0 and 10 give the frames 0, 2, 5 and 7.
      for (int step = 0; step < kSteps; ++step) frames.insert(from + (to - from) * step / kSteps);
    }
  }
  frames.erase(frames.upper_bound(move.frames), frames.end());
  return {frames.begin(), frames.end()};
}

// Whether the key adds nothing to the straight line from the one before to the one after.
bool isBetween(const PoseKey& before, const PoseKey& key, const PoseKey& after) {
  // The two outer keys must lie at different frames. Halfway from x 0 to x 10 the line is at 5, so
  // a key with x 4.9 is within the 0.2 allowed.
  const double t = double(key.frame - before.frame) / (after.frame - before.frame);
  const auto near = [t](double from, double there, double to, double tolerance) {
    return std::abs(from + (to - from) * t - there) <= tolerance;
  };
  const BonePose &a = before.pose, &b = key.pose, &c = after.pose;
  return a.show == b.show && b.show == c.show && near(a.x, b.x, c.x, 0.2) &&
         near(a.y, b.y, c.y, 0.2) && near(a.turn, b.turn, c.turn, 0.4) &&
         near(a.wide, b.wide, c.wide, 0.004) && near(a.high, b.high, c.high, 0.004) &&
         near(a.alpha, b.alpha, c.alpha, 1);
}

std::vector<PoseKey> withoutNeedless(const std::vector<PoseKey>& keys) {
  std::vector<PoseKey> kept{keys.front()};
  size_t last = 0;  // the kept one, among all
  for (size_t i = 1; i + 1 < keys.size(); ++i) {
    bool needless = true;
    // Tests all keys dropped since the last kept one against the longer line, not just the newest.
    // Otherwise small errors could add up along a slow curve.
    for (size_t j = last + 1; needless && j <= i; ++j) {
      needless = isBetween(keys[last], keys[j], keys[i + 1]);
    }
    if (needless) continue;
    kept.push_back(keys[i]);
    last = i;
  }
  // One key is enough for a bone that rests.
  const PoseKey& end = keys.back();
  // The made-up key one frame later repeats the first pose, so the line is flat and the test asks
  // whether the end still equals the start.
  const bool rests = last == 0 && isBetween(keys[0], end, {end.frame + 1, keys[0].pose});
  if (!rests) kept.push_back(end);
  return kept;
}

}  // namespace

// Parents must come before their children in the figure, because a child reads its parent's
// finished pose from the list being built.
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
    // The offset is stretched by the parent's scale before it is turned. As y counts downwards, a
    // parent turned by 90 degrees puts a joint at offset (10, 0) straight below, at (0, 10).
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

std::vector<std::vector<PoseKey>> keysOf(const Figure& figure, const FigureMove& move) {
  std::vector<std::vector<PoseKey>> keys(figure.bones.size());
  for (const int frame : framesToLookAt(move)) {
    const auto poses = poseAt(figure, &move, frame);
    for (size_t i = 0; i < poses.size(); ++i) keys[i].push_back({frame, poses[i]});
  }
  for (size_t i = 0; i < keys.size(); ++i) {
    // With events the first bone keeps every key, since a dropped one could be the frame that
    // carries an event.
    if (i > 0 || move.events.empty()) keys[i] = withoutNeedless(keys[i]);
  }
  return keys;
}

}  // namespace content
