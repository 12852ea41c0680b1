#pragma once
// The direction pad in the lower left corner: a ring and a knob. It turns a finger into one of
// eight directions and tells its delegate. The ring stays at its home, or follows a finger that
// leaves it. Scenes get theirs with addLayer(LAYER_ID_HUD).

#include <string>

#include "engine/graphics/Sprite.h"
#include "engine/nodes/Layer.h"

class HudLayer;

// Both parts of a direction are -1, 0 or 1, so a diagonal one is longer than the others.
class HudLayerDelegate {
public:
  // Whenever the finger comes down or moves, also when the direction stays the same.
  virtual void didChangeDirectionTo(HudLayer& pad, eng::Point direction) = 0;
  // Every frame while the finger is down.
  virtual void isHoldingDirection(HudLayer& pad, eng::Point direction) = 0;
  virtual void simpleDPadTouchEnded(HudLayer& pad) = 0;

protected:
  ~HudLayerDelegate() = default;
};

class HudLayer : public eng::Layer {
public:
  static eng::Ref<HudLayer> HudLayerWithCenter(eng::Point centre, float radius, bool followRole);
  HudLayer(eng::Point centre, float radius, bool followRole);
  ~HudLayer() override;

  // The nearest of the eight directions.
  static eng::Point directionOf(eng::Point offset);

  // It must outlive the pad. Without one the pad goes inactive.
  void setDelegate(HudLayerDelegate* delegate);
  void setIsFollowRole(bool follow);
  void Active();
  // Lets go of the finger without telling the delegate, and takes no other.
  void Inactive();

  // Where the ring is now, in the world.
  eng::Point baseCentre() const { return m_base->position(); }
  // From the knob back to there, and how far that is.
  eng::Point getDirection() const { return (baseCentre() - m_knobTarget).unit(); }
  float getVelocity() const { return baseCentre().distance(m_knobTarget); }
  bool getIsHeld() const { return m_isHeld; }

  bool touchBegan(const eng::Touch& touch) override;
  void touchMoved(const eng::Touch& touch) override;
  void touchEnded(const eng::Touch& touch) override;
  void touchCancelled(const eng::Touch& touch) override { touchEnded(touch); }
  void update(float seconds) override;

private:
  void updateDirectionForTouchLocation(eng::Point finger);
  void moveKnobTo(eng::Point finger);
  void setIsHeld(bool held);

  const eng::Point m_home;
  const float m_radius;
  const eng::Rect m_activeArea;
  const eng::Ref<eng::Sprite> m_base = eng::make<eng::Sprite>();
  const eng::Ref<eng::Sprite> m_knob = eng::make<eng::Sprite>();
  HudLayerDelegate* m_delegate = nullptr;
  std::string m_delegateName;  // for the log: the delegate may be dying with the pad
  eng::Point m_knobTarget;
  eng::Point m_direction;
  bool m_followRole;
  bool m_isHeld = false;
};
