#pragma once
// How the hero comes to his floor with a rush gen: a helicopter crosses the sky (CopterEffLayer),
// comes down on the floor, leaves him there and flies off.

#include "engine/base/Handler.h"
#include "engine/base/Types.h"

class CBaseFightScene;

class CopterRush : public eng::Object {
public:
  static constexpr char kSky[] = "ui_bg/sky.png";
  static constexpr char kCopter[] = "ma00053";

  explicit CopterRush(CBaseFightScene& scene) : m_scene(scene) {}

  void loadBrushRes();
  // Calls back when the helicopter is gone.
  void startCopterEff(eng::Handler<> then);

private:
  void startCopterFly();
  // Of the helicopter over the hero's head.
  void play(const char* movement, void (CopterRush::*next)());
  void dropHero();
  void copterFlyOut();
  eng::Point hoverPlace() const;

  CBaseFightScene& m_scene;
  eng::Handler<> m_then;
};
