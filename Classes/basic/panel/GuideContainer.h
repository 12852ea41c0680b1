#pragma once
// A screen that the step-by-step guide points into. It names its number and says when its widgets
// are in place; taps wired by whenTapped() and TabRow reach the guide by themselves.
//
//   class RefitPanel : public BasePanel, public GuideContainer {
//     RefitPanel() : BasePanel("ui_v2/RefitPanelUI.ExportJson"), GuideContainer(GUIDE_UI_REFIT) {}
//     void updateUI() { ...; guideShown(); }

#include <string>

namespace eng {
class Node;
}

// The ViewType of a guide's step.
enum GuideUIType : unsigned {
  GUIDE_UI_CITY = 1,
  GUIDE_UI_SUB_ENTRY = 2,
  GUIDE_UI_ROLE_INFO = 3,
  GUIDE_UI_EQUIP_INFO = 4,
  GUIDE_UI_EQUIP_LIB = 5,
  GUIDE_UI_EQUIP_SEL = 6,
  GUIDE_UI_WEAPON_LIB = 7,
  GUIDE_UI_WEAPON_INFO = 9,
  GUIDE_UI_WEAPON_SEL_MAT = 10,
  GUIDE_UI_WEAPON_ADV_DONE = 11,
  GUIDE_UI_WAR_MAP = 13,
  GUIDE_UI_LEVEL_ENTER = 14,
  GUIDE_UI_FRIEND = 15,
  GUIDE_UI_ARENA = 16,
  GUIDE_UI_ARENA_MATCH = 17,
  GUIDE_UI_NIHILITY = 18,
  GUIDE_UI_BACK_BTN = 19,  // no screen: the back button of the panel layer
  GUIDE_UI_COMMON_DIALOG = 20,
  GUIDE_UI_EQUIP_LIB_LIST = 21,
  GUIDE_UI_NIHILITY_GEN = 22,
  GUIDE_UI_ELITE_WAR_ENTRY = 23,
  GUIDE_UI_REFIT = 24,
  GUIDE_UI_REFIT_MATERIAL = 25,
  GUIDE_UI_WEAPON_ARRAY = 26,
  GUIDE_UI_WEAPON_SEL = 27,
  GUIDE_UI_GEN_STRENGTHEN = 28,
  GUIDE_UI_GEN_STRENGTHEN_EFFECT = 29,
};

class GuideContainer {
public:
  explicit GuideContainer(GuideUIType type);
  virtual ~GuideContainer();
  GuideContainer(const GuideContainer&) = delete;
  GuideContainer& operator=(const GuideContainer&) = delete;

  // The screen of that number; null while nobody has made it.
  static GuideContainer* ofType(unsigned type);
  // Lets a step that points at the node go on.
  static void tellTapped(const eng::Node& node);

  // A step wants to point at that node: the screen shows it, where it can.
  virtual void makeWayForGuide(const std::string& /*name*/) {}
  // The node that a step of that name points at; null when there is none now. Unless the screen
  // knows better it is its widget of that name, while that can be tapped. Asked again and again
  // until it answers.
  virtual eng::Node* getGuideNodeByName(const std::string& name);
  // The node while it is on the stage, shown and takes touches; else null.
  static eng::Node* ifTappable(eng::Node* node);

protected:
  // The widgets are in place: a step that points into this screen runs.
  void guideShown() const;

private:
  const GuideUIType m_guideType;
};
