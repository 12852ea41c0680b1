#pragma once
// The step-by-step guide that leads new players through the screens. It has no guides yet: none is
// ever running.

#include "engine/nodes/Node.h"

// The screens that a step can point into.
enum GuideUIType {
  GUIDE_UI_WAR_MAP = 13,
  GUIDE_UI_LEVEL_ENTER = 14,
  GUIDE_UI_ELITE_WAR_ENTRY = 23,
  GUIDE_UI_COMMON_DIALOG = 20
};

class GuideControl : public eng::Object {
public:
  // Loads the guides; once per run.
  bool init() override;

  bool isGuideDuring() const { return false; }
  bool isGuideNode(const eng::Node*) const { return false; }
  bool isGuideContainer(GuideUIType) const { return false; }
  void execStep() {}
  void nextStep() {}
  void endGuide() {}

  // Whether the role was made in this login: it starts with the tutorial fight.
  void setNewcomer(bool isNewcomer) { m_isNewcomer = isNewcomer; }
  bool isNewcomer() const { return m_isNewcomer; }

  // Goes on when the running step points at the node.
  void nodeTapped(const eng::Node* node) {
    if (isGuideDuring() && isGuideNode(node)) nextStep();
  }
  // Runs the step again when it points into the screen, whose widgets are now in place.
  void containerShown(GuideUIType type) {
    if (isGuideDuring() && isGuideContainer(type)) execStep();
  }

private:
  bool m_isNewcomer = false;
};
