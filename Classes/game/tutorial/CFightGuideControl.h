#pragma once
// Leads a new role through its first fight: it goes through the rows of FightGuideCfg and has the
// scene show each. Whatever ends a step (a tap on the talk, the last monster's arrival or its
// death) calls nextStep().

#include <cstdint>

namespace com::cfg::vo {
class FightGuideCfg;
}
class CFightGuideScene;

// The Type of a row.
enum class LessonStep : uint32_t { NONE, TALK, WALK_IN, FIRE, UP, DOWN, MOVE_ON, TRICK, END };

class CFightGuideControl {
public:
  // The first lesson and the second. Each begins when the server has told the hero's values.
  void enterFightGuideScene();
  void enterGuideNormalScene();

  void startGuide();
  void nextStep();
  void endGuide() { m_isInGuide = false; }

  // Null, and NONE, while no lesson runs.
  const com::cfg::vo::FightGuideCfg* step() const;
  LessonStep getNowStepType() const;

private:
  void show(CFightGuideScene& scene);

  uint32_t m_stepID = 0;
  bool m_isInGuide = false;
};
