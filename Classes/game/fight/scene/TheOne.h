#pragma once
// The moment in which a great skill makes the hero the only one who moves: all others freeze under
// a dark mask, and light breaks out of him. His movement's key frames begin and end it.

#include <cstdint>

#include "engine/nodes/Node.h"

class CBaseFightScene;
class CMainHero;

class TheOne : public eng::Object {
public:
  explicit TheOne(CBaseFightScene& scene) : m_scene(scene) {}

  void watch(CMainHero& hero);
  // For fights that go on for other players meanwhile.
  void forbid() { m_isForbidden = true; }
  void setMainHeroAsTheOne();
  void unSetMainHeroAsTheOne();
  // Ends it after ten seconds, whatever has become of the movement.
  void checkTheOneState();

  bool isOn() const { return m_mask; }
  // Behind the fighters, so that the skill's victims are seen.
  void lowerMask();

private:
  CBaseFightScene& m_scene;
  eng::Ref<eng::Node> m_mask;
  eng::Ref<eng::Node> m_light;
  int64_t m_start = 0;
  bool m_isForbidden = false;
};
