#pragma once
// The moment of a win: time slows down, the hero poses, all other enemies fall, and a banner
// crosses the screen. The fight is decided from then on.

#include "engine/base/Handler.h"

class CBaseFightScene;
class CEnemy;

class Victory : public eng::Object {
public:
  explicit Victory(CBaseFightScene& scene) : m_scene(scene) {}

  // Calls back when the banner has gone, and the monster whose death has won the fight, if any.
  void celebrate(CEnemy* lastKill, eng::Handler<> then);

private:
  void oneHasEnded();

  CBaseFightScene& m_scene;
  eng::Handler<> m_then;
  int m_running = 0;
};
