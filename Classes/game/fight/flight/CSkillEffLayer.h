#pragma once
// One effect of a skill on the map: a fireball, a frozen patch, a warning on the ground. It is
// started in one of the ways below, moves as its skill's trigger says, and passes the key frames of
// its figure on. Skills owns it and decides what its touch does.
//
// Its figure is drawn looking right, that of a chaser looking up. "fly" is the movement on its way
// or in its place; "hit", "spawn", "wait" and "boom" are those of its ends.

#include "Classes/game/fight/flight/SkillCast.h"
#include "Classes/game/fight/rules/HitCounts.h"
#include "engine/armature/Armature.h"

class CSkillEffLayer : public eng::Node {
public:
  static constexpr std::string_view SPAWN_KEY_FRAME_EVENT = "spawn_key";
  static constexpr std::string_view PLAY_SOUND_KEY_FRAME_EVENT = "play_sound_key";
  static constexpr std::string_view SHAKE_SCREEN_KEY_FRAME = "shake_screen";

  enum class FlyState { WARNING, IN_PLACE, LAUNCHING, CHASING, FLYING, HITTING, LANDED, DONE };

  // With the skill's own figure.
  CSkillEffLayer(const SkillCast& cast, eng::Point place, float lane);
  // The mark where the skill will come down.
  static eng::Ref<CSkillEffLayer> Warning(const SkillCast& cast, eng::Point place);

  // --- Ways to start
  void playInPlace();
  void stretchTo(float length);
  void flyAhead();
  // Up to that point; there a chaser turns on its target, and a carrier opens.
  void launchTo(eng::Point destination, CQStageEntity* target);
  void chase(CQStageEntity& target);
  // In an arc that comes down beyond the point, at its height.
  void throwTo(eng::Point destination);
  // Towards the point, but at least EffectX ahead and at most EffectY up or down.
  void FlyToPosWithDir(eng::Point point);

  // --- On its way
  // The handler hears the events of its key frames, one by one.
  void onKey(eng::Handler<CSkillEffLayer&, std::string_view> handler);
  void advance(float seconds);
  // Whether it has played to its end or lost its purpose.
  bool isOver() const;
  bool hasLeft(const eng::Rect& area) const;

  const SkillCast& cast() const { return m_cast; }
  FlyState getFlyState() const { return m_state; }
  bool IsFollowType() const;
  const CQStageEntity* getTarget() const { return m_target.get(); }
  // The y of the feet among which it is.
  float getZalias() const { return m_lane; }
  // The z that it should have now.
  int depth() const;

  // --- Its touch
  // Whether it acts on contact just now, and not only at its key frames.
  bool IsCollideType() const;
  eng::Armature& figure() const { return *m_figure; }
  // The scale of the figure's boxes.
  eng::Point boxScale() const;
  HitCounts& hits() { return m_hits; }
  void PlayHitAnimation();
  void Boom(FlyState then);
  void spend() { m_isSpent = true; }

private:
  CSkillEffLayer(const SkillCast& cast, eng::Point place, float lane, const std::string& figure);

  void fly(eng::Point direction, FlyState state);
  void end(std::string_view movement, FlyState state);
  void steer(float seconds);
  void fall(float seconds);
  void arrive();
  bool hasPassedDestination() const;

  const SkillCast m_cast;
  const eng::Ref<eng::Armature> m_figure;
  FlyState m_state = FlyState::IN_PLACE;
  Watched<CQStageEntity> m_target;
  eng::Point m_origin;
  std::optional<eng::Point> m_destination;
  eng::Point m_velocity;
  eng::Point m_acceleration;
  float m_speed;
  float m_lane;
  float m_waited = 0;
  bool m_isSpent = false;
  HitCounts m_hits;
};
