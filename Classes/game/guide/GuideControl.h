#pragma once
// The step-by-step guide that leads players through the screens. A guide is rows of GuideStepCfg:
// each step plays a story, or dims the screen around one widget until that is tapped. Screens take
// part as a GuideContainer (docs/panels.md).
//
// No guide locks the screen: it steps aside while another panel covers its widget, and ends when
// for a few seconds it has taken every touch without its widget, or has lost that.

#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/tool/OnDemand.h"
#include "engine/nodes/Node.h"

class GuideView;
namespace com::cfg::vo {
class GuideStepCfg;
}

class GuideControl : public eng::Object {
public:
  // The first walk through the city: the one guide during which the hero follows the task.
  static constexpr unsigned kNewcomerGuide = 2;

  GuideControl();
  ~GuideControl() override;
  // Loads the guides; once per run.
  bool init() override;
  // Lets go of the overlay and its figure.
  void finalize();

  // --- Start and end
  // Starts the first guide that waits for it: a GUIDE_TRIGGER_TYPE with its module or task.
  void trigger(unsigned triggerType, unsigned linkID);
  bool isTaskTriggerGuide(unsigned taskID) const;
  void startGuide(unsigned guideID);
  void endGuide();
  // Whether the role was made in this login: it starts with the tutorial fight.
  void setNewcomer(bool isNewcomer) { m_isNewcomer = isNewcomer; }
  bool isNewcomer() const { return m_isNewcomer; }

  // --- Where it stands
  bool isGuideDuring() const { return m_guideID != 0; }
  unsigned getGuideID() const { return m_guideID; }
  unsigned getStepID() const;
  bool isStoryStep() const;
  bool isGuideContainer(GuideUIType type) const;
  bool isGuideNode(const eng::Node* node) const;
  // What it points at; null when it points at nothing.
  eng::Node* getGuideNode() const { return m_node; }
  // The newcomer's step that lets the city's pop-ups go first.
  bool isWaitingForPopUps() const;
  // A guide runs that keeps the hero from tasks, people and the portal.
  bool isHoldingHero() const { return isGuideDuring() && m_guideID != kNewcomerGuide; }

  // --- Going on
  void execStep();
  void nextStep();
  // Goes on when the step points at the node; once per tap, however many tell it.
  void nodeTapped(const eng::Node* node);
  // Runs the step when it points into the screen, whose widgets are now in place.
  void containerShown(GuideUIType type);

private:
  enum class Phase { WAITING, SEARCHING, POINTING, STORY };
  enum class Error { NONE, NO_GUIDE, NO_STEP, OFF_SCREEN, NO_SIZE, TOO_SMALL, NO_NODE };

  const com::cfg::vo::GuideStepCfg* step() const;
  void pushStep();
  // Lets the screen bring the step's widget into view, and finds it.
  eng::Node* seekNode();
  eng::Node* findNode() const;
  void watch(float seconds);
  Error showGuide();
  void attachView();
  void fail(Error error);

  OnDemand<GuideView> m_view;
  unsigned m_guideID = 0;
  size_t m_stepIndex = 0;
  unsigned m_finishes = 0;  // of the current step
  Phase m_phase = Phase::WAITING;
  eng::Ref<eng::Node> m_node;
  float m_secondsLost = 0;  // without anything to point at
  bool m_tappedThisFrame = false;
  bool m_isNewcomer = false;
};
