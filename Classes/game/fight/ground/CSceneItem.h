#pragma once
// One prop on the map, a row of SceneItemCfg. Those that can break shake under hits, look battered
// below half their health, and fall to pieces at the end of it.

#include "Classes/CfgDescCpp/SceneItemCfg.pb.h"
#include "Classes/basic/map/Placements.h"
#include "engine/armature/Armature.h"

class CSceneItem : public eng::Node {
public:
  using Row = com::cfg::vo::SceneItemCfg;
  enum class State { HEALTHY, HURTING, INJURED, DEAD, FALLEN, EXPIRED };

  CSceneItem(const Row& row, const CItemObj& placement);

  const CItemObj& getItemObj() const { return m_placement; }
  State getItemState() const { return m_state; }
  // Of the cells that it closes; zero when one can walk through it.
  eng::Size getBlockSize() const;
  bool touches(const eng::Rect& box) const;

  void age(float seconds);
  void hurtWithDemage(int64_t damage);

private:
  void stand();
  void showHurt();
  void die();
  void handleItemMoveCallEvent(eng::Armature&, eng::MovementEvent event,
                               const std::string& movement);
  bool isInjured() const { return m_hp < m_row.hp() / 2; }
  bool play(std::string_view movement, eng::Armature::Loop loop);

  const Row& m_row;
  const CItemObj m_placement;
  const eng::Ref<eng::Armature> m_figure;
  State m_state = State::HEALTHY;
  int64_t m_hp;
  float m_age = 0;
};
