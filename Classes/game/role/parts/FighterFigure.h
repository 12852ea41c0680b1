#pragma once
// What is seen of a fighter: the body with its facing, size and tint, the shadow below and the bar
// above. All are children of the fighter's node. Without a body every call does nothing.

#include <string>
#include <string_view>

#include "Classes/game/role/CBloodBar.h"
#include "engine/armature/Armature.h"

class FighterFigure {
public:
  using Loop = eng::Armature::Loop;

  explicit FighterFigure(eng::Node& fighter) : m_fighter(fighter) {}

  // Takes the place of an earlier body. False, and no change, when that figure is not loaded.
  bool setBody(const std::string& name, bool isDrawnLookingLeft);
  void addBarAndShadow();
  eng::Armature* body() const { return m_body; }
  CBloodBar* bar() const { return m_bar; }
  // In the fighter's own coordinates.
  float top() const { return m_body ? m_body->localRect().top() : 0; }
  float GetBloodPosY() const;
  void showBar(bool isShown);
  void showShadow(bool isShown);

  // False when the body has no such movement.
  bool play(std::string_view movement, Loop loop, float speed = 1);
  bool has(std::string_view movement) const { return m_body && m_body->hasMovement(movement); }
  const std::string& movement() const;
  bool plays(std::string_view name) const { return movement() == name; }
  bool playsAny(std::string_view partOfName) const;
  // How long so many frames of the movement take.
  static float seconds(const eng::MovementData& movement, int frames);

  float facing() const { return m_facing; }
  void face(float x);
  // What turns a point of the body into an offset on the map.
  eng::Point scaleOnMap() const;

  // Grows or shrinks to that size within half a second. 1 is the usual size.
  void growTo(float size);
  void tint(eng::Color color);
  void resetColor();
  void update(float seconds);

  // A figure that plays "fly" once and removes itself. Null when the name is none or not loaded.
  static eng::Ref<eng::Armature> makeEffect(const std::string& name);

private:
  void applyScale();

  eng::Node& m_fighter;
  eng::Ref<eng::Armature> m_body;
  eng::Ref<CBloodBar> m_bar;
  eng::Ref<eng::Node> m_shadow;
  bool m_isDrawnLookingLeft = false;
  float m_facing = 1;
  float m_size = 1;
  float m_targetSize = 1;
  float m_growth = 0;  // per second
  float m_tintLeft = 0;
};
