#pragma once
// The hero's evolution: how many of its steps he has taken, the skills that they have brought, and
// which of these he takes into fights. Keeps what the server last told, and marks the entry.

#include <vector>

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/evolution/EvolutionProxy.h"

class EvolutionPanel;

struct EvolutionObj {
  uint32_t evolutionID = 0;  // the last step taken
  std::vector<vmsg::CSEvolutionSkill> skills;
  uint32_t usedSkillIdx = 0;  // as the server says: it may lie outside the list
};

class EvolutionControl {
public:
  EvolutionProxy& getProxy() { return m_proxy; }
  EvolutionPanel& getEvolutionPanel();
  void openEvolutionPanel();
  void finalizePanel() { m_panel.release(); }

  uint32_t getEvolutionID() const { return m_data.evolutionID; }
  const std::vector<vmsg::CSEvolutionSkill>& getSkills() const { return m_data.skills; }
  uint32_t getUsedSkillIdx() const { return m_data.usedSkillIdx; }

  // Whether there is a next step, and the player has the level, the coins and the stones for it.
  bool canEvolve() const;
  // Marks the city's entry while he can, and lets the open panel count anew.
  void notifyEvolution() const;

  // --- The server's answers
  void onEvolved(const vmsg::CSPlayerEvolutionInfo& info);
  void onEvolution(const vmsg::CSPlayerEvolutionInfo& info);
  void onSkills(const vmsg::CSPlayerEvolutionSkillInfo& info);
  void onSkillChosen(const vmsg::CSChangePlayerEvolutionSkillRsp& reply);

private:
  EvolutionProxy m_proxy;
  EvolutionObj m_data;
  OnDemand<EvolutionPanel> m_panel;
};
