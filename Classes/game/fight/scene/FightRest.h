#pragma once
// Decides whether the fight rests: as long as something lies over it that takes the player's
// touches, be it an offer, a question, a pause or the dialog about the lost link. Nobody has to
// stop or wake the fight; this looks for itself, each frame before anything moves.

#include "Classes/game/fight/scene/Freeze.h"

class CBaseFightScene;

class FightRest : public eng::Node {
public:
  explicit FightRest(CBaseFightScene& scene);

  // Whether a panel or the wait for an answer takes the player's touches.
  static bool isCovered();

  bool isOn() const { return m_resting != Part::NOTHING; }
  // For whoever cannot wait for the next frame.
  void look();
  void update(float) override { look(); }

private:
  // A revival is offered beside the fight's other signs; panels lie over all of them.
  enum class Part { NOTHING, MAP, ALL };

  Part mustRest() const;
  void hold(Part part);

  CBaseFightScene& m_scene;
  Part m_resting = Part::NOTHING;
  Freeze m_freeze;
};
