/*
 * Turns elapsed time into movement frames, callbacks and bone poses, and draws the result.
 * advanceArmatures() walks the list of staged armatures and calls advance(), which repeats
 * playPass() until the time is used up; endPass() wraps or finishes a movement, and pose() places
 * the bones once at the end. Listeners run in the middle of this and may restart, unstage or
 * destroy the armature, so m_plays, the life token and the gaps in the stage list tell the running
 * code what has changed.
 */
#include "engine/armature/Armature.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/graphics/Canvas.h"

namespace eng {
namespace {

// With kFastestMovement this holds the rate to 60 * 100 * 100 = 600000 frames a second, which
// bounds the passes a short loop makes in one update.
constexpr float kFastest = 100;
// Frame times are floats: a frame that is so near is reached.
constexpr double kNear = 1e-3;

// In the order of entering. Who leaves during an update leaves a gap until that is over.
std::vector<Armature*>& onStageNow() {
  static auto* const list = new std::vector<Armature*>;
  return *list;
}

Rect around(const Rect& a, const Rect& b) {
  const float left = std::min(a.x, b.x), bottom = std::min(a.y, b.y);
  return {left, bottom, std::max(a.right(), b.right()) - left, std::max(a.top(), b.top()) - bottom};
}

}  // namespace

// An armature before a callback, which may play something else, take the armature from the stage or
// destroy it.
class Armature::Turn {
public:
  explicit Turn(const Armature& armature)
      : m_armature(armature),
        m_life(armature.life()),
        m_play(armature.m_plays),
        m_staged(armature.onStage()) {}

  // The life is asked first: once it has expired, m_armature refers to a destroyed object.
  // Restarting the same movement and stopAnimation() raise m_plays too, so both count as a change.
  bool playsSame() const { return !m_life.expired() && m_armature.m_plays == m_play; }
  bool goesOn() const {
    return playsSame() && m_armature.isPlaying() && (!m_staged || m_armature.onStage());
  }

private:
  const Armature& m_armature;
  std::weak_ptr<void> m_life;
  uint32_t m_play;
  bool m_staged;
};

Armature::Armature(std::string_view name) : m_data(armatures().find(name)), m_name(name) {
  if (!m_data) {
    logOnce("[engine]no armature %s", m_name.c_str());
    m_data = std::make_shared<ArmatureData>();
  }
  m_bones.resize(m_data->bones.size());
  for (size_t i = 0; i < m_bones.size(); ++i) {
    Bone& bone = m_bones[i];
    bone.m_data = &m_data->bones[i];
    for (const BoneDisplay& display : bone.m_data->displays) {
      // Adds an entry even when the picture is not found, so the indices match the display numbers
      // of the key frames.
      bone.addDisplay(display.picture);
      if (auto& picture = bone.m_pictures.back()) picture->anchor = display.anchor;
    }
  }
  if (!m_data->movements.empty()) m_movement = 0;
  pose();
  m_box = poseBox();
  // The share of the box at which the origin lies: a box from x = -20 with width 80 gives 20 / 80
  // = 0.25. poseBox() answers sides of at least 1, so this never divides by 0.
  m_boxAnchor = {-m_box.x / m_box.width, -m_box.y / m_box.height};
  setSize(m_box.size());
}

Armature::~Armature() { leaveStage(); }

Ref<Armature> Armature::find(std::string_view name) {
  return armatures().find(name) ? make<Armature>(name) : nullptr;
}

// --- Playing

void Armature::play(std::string_view movement, Loop loop) {
  const int index = m_data->movementIndex(movement);
  if (index >= 0) return play(index, loop);
  logOnce("[engine]armature %s has no movement %s", m_name.c_str(), std::string(movement).c_str());
}

void Armature::play(int movement, Loop loop) {
  if (movement < 0 || static_cast<size_t>(movement) >= m_data->movements.size()) {
    return logOnce("[engine]armature %s has no movement %d", m_name.c_str(), movement);
  }
  begin(movement, loop);
}

void Armature::begin(int movement, Loop loop) {
  // Makes an update that is waiting for a callback drop the rest of its time.
  ++m_plays;
  m_movement = movement;
  m_frame = 0;
  m_nextCue = 0;
  m_playing = true;
  m_complete = false;
  m_looped = loop == Loop::AsData ? m_data->movements[static_cast<size_t>(movement)].loop
                                  : loop == Loop::Forever;
  pose();
}

void Armature::stopAnimation() {
  ++m_plays;
  m_playing = false;
}

void Armature::setSpeed(float speed) { m_speed = speed > 0 ? std::min(speed, kFastest) : 0; }

// In a crowd most are not: the shots.
bool Armature::isHeard() const { return m_onMovement || m_onFrame; }

void Armature::advance(float seconds) {
  const bool mayDie = isHeard();  // by a callback
  const std::weak_ptr<void> alive = mayDie ? life() : std::weak_ptr<void>();
  const std::shared_ptr<const ArmatureData> data = m_data;  // a callback reads texts of it
  const bool staged = onStage();
  // Zero seconds must skip the loop, since even a pass without time hears the cues at the present
  // frame. Inside the loop 0 is valid: a pass that ends exactly on time still hears the cues of
  // the new frame 0.
  double left = seconds > 0 ? seconds : -1;
  while (left >= 0 && isPlaying() && (!staged || onStage())) {
    left = playPass(left);
    // Must come before the loop condition, which reads members.
    if (mayDie && alive.expired()) return;
  }
  // The bones move only now, so a listener that reads one sees the earlier pose unless it calls
  // advance(0) first.
  pose();
}

// Plays on to the end of the pass at most. Answers the seconds left over, below 0 when the update
// ends here.
double Armature::playPass(double seconds) {
  const MovementData& movement = m_data->movements[static_cast<size_t>(m_movement)];
  const double end = movement.bones.empty() ? 0 : movement.frames;
  const double rate = kFramesPerSecond * movement.speed * m_speed;
  // At a rate of 60, 0.05 seconds are 3 frames. From frame 8 of a loop of 10 this reaches 11: the
  // pass ends at 10 and 1 / 60 second is left for the next.
  const double reached = m_frame + seconds * rate;
  const bool over = reached + kNear >= end;
  // Held at the end, so cues on the last frame are heard before a loop wraps, and none of the next
  // pass are.
  m_frame = over ? end : reached;

  while (m_nextCue < movement.cues.size() && movement.cues[m_nextCue].frame <= m_frame + kNear) {
    // Stepped on before the call, so a pause does not repeat the cue and a play() in the listener
    // keeps its reset to 0.
    const MovementCue& cue = movement.cues[m_nextCue++];
    if (!m_onFrame) continue;
    const Turn turn(*this);
    m_onFrame(*this,
              {m_bones[static_cast<size_t>(cue.bone)].name(), cue.text, cue.frame, currentFrame()});
    // What a pause leaves unheard comes when the movement goes on.
    if (!turn.goesOn()) return -1;
  }
  if (!over) return -1;
  // A pass that ends by kNear has reached slightly less than the end; without the clamp its
  // negative rest would stop the loop.
  const double left = rate > 0 ? std::max(0.0, (reached - end) / rate) : 0;
  // A movement of length 0 uses no time and would loop forever, so it completes instead.
  return endPass(m_looped && end > 0) ? left : -1;
}

// Answers whether the update goes on: not when the listener has played something else.
bool Armature::endPass(bool looped) {
  // The state is settled before the call: the listener sees it, and a play() from there is not
  // overwritten.
  if (looped) {
    m_frame = 0;
    m_nextCue = 0;
  } else {
    m_playing = false;
    m_complete = true;
  }
  if (!m_onMovement) return true;
  const Turn turn(*this);
  m_onMovement(*this, looped ? MovementEvent::LoopComplete : MovementEvent::Complete,
               m_data->movements[static_cast<size_t>(m_movement)].name);
  return turn.playsSame();
}

const std::string& Armature::currentMovement() const {
  static const std::string none;
  return m_playing ? m_data->movements[static_cast<size_t>(m_movement)].name : none;
}

// Rounds down with the same tolerance as the cues: 4.9995 is frame 5.
int Armature::currentFrame() const { return static_cast<int>(m_frame + kNear); }

// --- What the data say

bool Armature::hasMovement(std::string_view movement) const {
  return m_data->movementIndex(movement) >= 0;
}

size_t Armature::movementCount() const { return m_data->movements.size(); }

std::vector<std::string> Armature::movementNames() const {
  std::vector<std::string> names;
  for (const MovementData& movement : m_data->movements) names.push_back(movement.name);
  return names;
}

const MovementData* Armature::movement(std::string_view movement) const {
  const int index = m_data->movementIndex(movement);
  return index < 0 ? nullptr : &m_data->movements[static_cast<size_t>(index)];
}

const std::vector<KeyFrame>* Armature::keyFrames(std::string_view movementName,
                                                 std::string_view boneName) const {
  const MovementData* const data = movement(movementName);
  const BoneMovement* const part = data ? data->find(m_data->boneIndex(boneName)) : nullptr;
  return part ? &part->keys : nullptr;
}

Bone* Armature::bone(std::string_view name) {
  const int index = m_data->boneIndex(name);
  return index < 0 ? nullptr : &m_bones[static_cast<size_t>(index)];
}

void Armature::onMovement(Handler<Armature&, MovementEvent, const std::string&> handler) {
  m_onMovement = std::move(handler);
}

void Armature::onFrame(Handler<Armature&, const FrameEvent&> handler) {
  m_onFrame = std::move(handler);
}

// --- On the stage

void Armature::setAnchor(Point anchor) {
  // With the box from x = -20 and width 80, an anchor of 0.5 gives the base 0.5 - 0.25 = 0.25,
  // which is 20 right of the origin: the middle of the box.
  m_boxAnchor = anchor;
  // The base places the point that lies so many widths and heights from our origin.
  Node::setAnchor({anchor.x + m_box.x / m_box.width, anchor.y + m_box.y / m_box.height});
}

void Armature::leaveStage() {
  if (!onStage()) return;
  std::vector<Armature*>& list = onStageNow();
  // Compacting the list only moves entries towards the front, so the remembered place is never too
  // low and the search goes down from it.
  size_t place = std::min(m_stagePlace, list.size() - 1);
  while (list[place] != this) --place;
  // Leaves a gap instead of erasing, because advanceArmatures() may be walking the list by index.
  list[place] = nullptr;
}

void Armature::onEnter() {
  leaveStage();
  m_stagePlace = onStageNow().size();
  onStageNow().push_back(this);
  Node::onEnter();
}

void Armature::onLeave() {
  leaveStage();
  Node::onLeave();
}

void Armature::pose() {
  // A movement need not name every bone; the others would otherwise keep the pose of the movement
  // before.
  for (Bone& bone : m_bones) bone.rest();
  if (m_movement < 0) return;
  for (const BoneMovement& part : m_data->movements[static_cast<size_t>(m_movement)].bones) {
    m_bones[static_cast<size_t>(part.bone)].follow(part.keys, static_cast<float>(m_frame));
  }
}

Rect Armature::poseBox() const {
  std::optional<Rect> box;
  for (const Bone& bone : m_bones) {
    const Bone::Picture* const picture = bone.shown();
    if (!picture || bone.m_opacity <= 0) continue;
    const Rect place = bone.m_transform.apply(bone.box(*picture));
    box = box ? around(*box, place) : place;
  }
  if (!box) return {0, 0, 1, 1};
  return {box->x, box->y, std::max(box->width, 1.0f), std::max(box->height, 1.0f)};
}

void Armature::draw(Canvas& canvas, const Look& look) {
  for (const size_t index : m_data->drawingOrder) {
    const Bone& bone = m_bones[index];
    const Bone::Picture* const picture = bone.shown();
    if (!picture || bone.m_opacity <= 0) continue;
    const Look own{bone.m_transform.then(look.transform), look.color,
                   look.opacity * bone.m_opacity};
    canvas.picture(*picture->frame.texture, picture->frame.source, bone.box(*picture), own, {},
                   isGrey());
  }
}

void advanceArmatures(float seconds) {
  std::vector<Armature*>& list = onStageNow();
  // Who enters now waits for the next frame.
  for (size_t i = 0, count = list.size(); i < count; ++i) {
    // Read by index each time, as a listener that brings in armatures may make the vector
    // reallocate.
    Armature* const armature = list[i];
    if (!armature) continue;
    armature->m_stagePlace = i;
    if (armature->isPaused() || !armature->isPlaying()) continue;
    // Its listener may remove it and still ask it something.
    const Keep kept(armature->isHeard() ? armature : nullptr);
    armature->advance(seconds);
  }
  std::erase(list, nullptr);
}

}  // namespace eng
