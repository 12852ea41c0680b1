#pragma once
// A skeletal figure on the stage. It plays movements and tells one listener of each kind when a
// movement completes or a key frame with a text is reached: fights run on these events, so none is
// ever lost, however long a frame took.
//
//   auto hero = make<Armature>("hero_1_body_sq");          // never null; empty when not loaded
//   hero->onMovement({this, &Hero::movementEvent});
//   hero->play("attack", Armature::Loop::Once);

#include <optional>
#include <string>
#include <vector>

#include "engine/armature/ArmatureData.h"
#include "engine/graphics/Frames.h"
#include "engine/nodes/Node.h"

namespace eng {

class Armature;

enum class MovementEvent { Complete, LoopComplete };

// Its texts are those of the armature's file.
struct FrameEvent {
  const std::string& bone;
  const std::string& text;
  int originFrame;   // where the key frame lies
  int currentFrame;  // where the armature is
};

class Bone {
public:
  const std::string& name() const { return m_data->name; }
  Point restPosition() const { return m_data->rest; }
  // Of the display that is now shown.
  const std::vector<Contour>& contours() const;
  // In the armature's space, with the movement's offset.
  Transform transform() const { return m_transform; }

  // Adds a picture by frame name and answers its index. What is chosen to be shown stays through
  // all later movements.
  int addDisplay(std::string_view picture);
  void showDisplay(int index);

private:
  friend class Armature;
  struct Picture {
    Frame frame;
    Point anchor;
  };
  void rest();
  void follow(const std::vector<KeyFrame>& keys, float frame);
  const Picture* shown() const;
  // Where the shown picture lies in the bone's space.
  Rect box(const Picture& picture) const;

  const BoneData* m_data = nullptr;
  std::vector<std::optional<Picture>> m_pictures;
  std::optional<int> m_chosen;  // by showDisplay(): counts more than the movement
  int m_display = 0;
  Transform m_transform;
  float m_opacity = 1;
};

class Armature : public Node {
public:
  enum class Loop { AsData, Once, Forever };
  static constexpr float kFramesPerSecond = 60;  // at a movement's speed of 1

  explicit Armature(std::string_view name);
  ~Armature() override;
  // Null when no armature of that name is loaded.
  static Ref<Armature> find(std::string_view name);

  const std::string& armatureName() const { return m_name; }

  // --- Playing. Starts at frame 0, also when the movement already plays. An unknown name changes
  // nothing and is logged.
  void play(std::string_view movement, Loop loop = Loop::AsData);
  void play(int movement, Loop loop = Loop::AsData);
  void stopAnimation();
  void setSpeed(float speed);
  float speed() const { return m_speed; }
  // Lets the movement go on by so many seconds; 0 brings the pose up to date and calls nobody.
  void advance(float seconds);

  // Empty when a movement that played once is over.
  const std::string& currentMovement() const;
  int currentFrame() const;
  bool isComplete() const { return m_complete; }
  bool isPlaying() const { return m_playing; }

  // --- What the data say
  bool hasMovement(std::string_view movement) const;
  size_t movementCount() const;
  std::vector<std::string> movementNames() const;
  const MovementData* movement(std::string_view movement) const;  // null when missing
  const std::vector<KeyFrame>* keyFrames(std::string_view movement, std::string_view bone) const;
  Bone* bone(std::string_view name);  // null when missing
  std::vector<Bone>& bones() { return m_bones; }

  // --- Listeners; setting replaces, null removes
  void onMovement(Handler<Armature&, MovementEvent, const std::string&> handler);
  void onFrame(Handler<Armature&, const FrameEvent&> handler);

  // The armature's origin sits on the position until an anchor is set: then the anchor of its box
  // does. The box holds the first pose and is the armature's size.
  void setAnchor(Point anchor) override;
  Point anchor() const override { return m_boxAnchor; }
  Rect localRect() const override { return m_box; }
  void onEnter() override;
  void onLeave() override;

protected:
  void draw(Canvas& canvas, const Look& look) override;

private:
  class Turn;

  bool isHeard() const;
  void begin(int movement, Loop loop);
  double playPass(double seconds);
  bool endPass(bool looped);
  void pose();
  Rect poseBox() const;
  void leaveStage();
  friend void advanceArmatures(float seconds);

  std::shared_ptr<const ArmatureData> m_data;
  std::vector<Bone> m_bones;
  Handler<Armature&, MovementEvent, const std::string&> m_onMovement;
  Handler<Armature&, const FrameEvent&> m_onFrame;

  int m_movement = -1;  // whose pose is shown, also when it is over
  double m_frame = 0;
  size_t m_nextCue = 0;
  float m_speed = 1;
  bool m_playing = false;
  bool m_looped = false;
  bool m_complete = false;
  uint32_t m_plays = 0;  // tells an update that a callback has played something else
  // Where it stands among all on the stage, or behind that: it moves up when others leave.
  size_t m_stagePlace = 0;

  std::string m_name;
  Rect m_box{0, 0, 1, 1};
  Point m_boxAnchor;
};

// Lets all armatures on the stage go on, after the timers of a frame: the director does it.
void advanceArmatures(float seconds);

}  // namespace eng
