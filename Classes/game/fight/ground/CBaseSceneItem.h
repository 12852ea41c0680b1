#pragma once
// What floor buffs and traps have in common: a figure on the ground that emerges, idles and is gone
// at last, and a patch on which a fighter's feet touch it.

#include "engine/armature/Armature.h"

class CBaseSceneItem : public eng::Node {
public:
  uint32_t getOwnerParty() const { return m_party; }
  // Whether any of it lies between the area's left and right edge.
  bool reachesInto(const eng::Rect& area) const;
  bool covers(eng::Point feet) const;
  // Its owner takes it away then.
  bool isGone() const { return m_isGone; }

protected:
  CBaseSceneItem(const std::string& figure, uint32_t party);

  eng::Armature& figure() const { return *m_figure; }
  void appear(bool fromStart);
  virtual void Idle();
  void vanish() { m_isGone = true; }
  // Goes on at once when the figure lacks the movement.
  void playOnce(std::string_view movement, eng::Handler<> then);

private:
  eng::Ref<eng::Armature> m_figure;
  uint32_t m_party;
  bool m_isGone = false;
};

// Flat things lie below all fighters; those with a model stand among them.
int groundZ(uint32_t modelType, float y);
