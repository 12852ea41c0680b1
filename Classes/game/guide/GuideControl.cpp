/*
 * Leads the player through a guide, step by step, as the configuration tables lay it down. A
 * trigger picks the guide, pushStep prepares a step and execStep points at a widget, shows a story
 * or waits; a tap on the widget leads through nextStep to the following step or the end. Meanwhile
 * watch runs every frame: it looks again for widgets that are late, keeps the hole on the one
 * found and gives up when the player has been held too long. Calls into a screen may end the
 * guide, so step() is asked again after them.
 */
#include "Classes/game/guide/GuideControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GuideCfgMaster.h"
#include "Classes/CfgMaster/GuideStepCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/basic/scene/Cover.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/equiplib/EquipSelPanel.h"
#include "Classes/game/guide/GuideView.h"
#include "Classes/game/plot/PlotControl.h"
#include "engine/app/Scheduler.h"
#include "engine/app/View.h"
#include "engine/ui/Pointer.h"

using namespace eng;

namespace {

constexpr float kPatience = 5;  // seconds that the screen may be locked, or the widget gone
constexpr float kSmallestHole = 20;
constexpr unsigned kStepBehindPopUps = 5;

// If several rows match, the first in the table wins.
const vo::GuideCfg* guideOn(unsigned triggerType, unsigned linkID) {
  for (const vo::GuideCfg& guide : the<GuideCfgMaster>().rows()) {
    if (guide.triggertype() == triggerType && guide.linkid() == linkID) return &guide;
  }
  return nullptr;
}

// The screen that the step points into; null while nobody has made it. Nothing but a guide asks for
// the choice of equipment, so it is made here.
GuideContainer* screenOf(const vo::GuideStepCfg& step) {
  if (step.viewtype() == GUIDE_UI_EQUIP_SEL) return &the<EquipLibControl>().getEquipSelPanel();
  return GuideContainer::ofType(step.viewtype());
}

// A tap on the node would land on a panel above it.
bool isCovered(const Node& node) {
  // The first panel on the way up decides: the node is free if that panel is on top. A node
  // directly in the UIBoxLayer is never covered, and one outside both is covered as soon as any
  // panel is open.
  for (const Node* above = &node; above; above = above->parent()) {
    if (const auto* const panel = dynamic_cast<const BasePanel*>(above))
      return !panel->isPanelOnTop();
    if (dynamic_cast<const UIBoxLayer*>(above)) return false;
  }
  return UIBoxLayer::isAnyPanelOpen();
}

// Another panel than the step's own lies on top: it may ask something that must be answered.
bool isInterrupted(const vo::GuideStepCfg& step) {
  const auto* const own = dynamic_cast<const BasePanel*>(screenOf(step));
  // If the step's screen is not a panel, or is not made yet, any open panel interrupts.
  return UIBoxLayer::isAnyPanelOpen() && !(own && own->isPanelOnTop());
}

// Things that end by themselves, and bring the next step nearer.
bool isGameBusy() {
  return the<PlotControl>().isShowing() || the<CityControl>().isHeroMoving() ||
         BasePanel::getIsInLoading();
}

}  // namespace

GuideControl::GuideControl() = default;
GuideControl::~GuideControl() { finalize(); }

bool GuideControl::init() {
  the<GuideCfgMaster>().Init("xlscfg/GuideCfg.cfg");
  the<GuideStepCfgMaster>().Init("xlscfg/GuideStepCfg.cfg");
  log("guide ================ init");
  return true;
}

void GuideControl::finalize() {
  // Without an overlay there is nothing to undo, and a second call finds it released already.
  if (!m_view.peek()) return;
  m_view.get().removeFromParent();
  m_view.release();
  unloadEffect(GuideView::kHand);
  log("guide ================ finalize");
}

// --- Start and end

void GuideControl::trigger(unsigned triggerType, unsigned linkID) {
  const vo::GuideCfg* const guide = guideOn(triggerType, linkID);
  if (!guide) return;
  log("guide ================ trigger TriggerType=%u LinkID=%u", triggerType, linkID);
  startGuide(guide->guideid());
}

bool GuideControl::isTaskTriggerGuide(unsigned taskID) const {
  return guideOn(GUIDE_TRIGGER_TASK_COMMITTED, taskID) != nullptr;
}

void GuideControl::startGuide(unsigned guideID) {
  const vo::GuideCfg* const guide = the<GuideCfgMaster>().getGuideCfg(guideID);
  if (!guide) return log("guide ================ error code=%d", static_cast<int>(Error::NO_GUIDE));
  // A locked guide is no error; it just does not start.
  if (guide->islocked()) return;

  if (BaseScene* const scene = BaseScene::running()) scene->cleanUI();
  log("guide ================ clean ui,start GuideID=%d", guideID);
  // Both have to be set before pushStep, which finds its row by them. A guide still running is
  // simply replaced.
  m_guideID = guideID;
  m_stepIndex = 0;
  attachView();
  // When one guide replaces another, the watch is still running and must not be entered again.
  if (!scheduler().has({this, &GuideControl::watch}))
    scheduler().everyFrame({this, &GuideControl::watch});
  pushStep();
}

void GuideControl::endGuide() {
  if (!isGuideDuring()) return;
  // Logged before the id is cleared, as getStepID looks the step up by it.
  log("guide ================ end GuideID=%d StepID=%d", m_guideID, getStepID());
  scheduler().cancel({this, &GuideControl::watch});
  m_view.get().hide();
  m_view.get().removeFromParent();
  m_node.reset();
  m_guideID = 0;
  // The watch that clears this every frame is cancelled; left set, it would swallow a tap in the
  // next guide.
  m_tappedThisFrame = false;
}

void GuideControl::fail(Error error) {
  log("guide ================ error code=%d", static_cast<int>(error));
  // Relies on the order of the enumerators: those from OFF_SCREEN to TOO_SMALL must stay together.
  if (error >= Error::OFF_SCREEN && error <= Error::TOO_SMALL) log("guide error");
  endGuide();
}

// --- Where it stands

const vo::GuideStepCfg* GuideControl::step() const {
  if (!isGuideDuring()) return nullptr;
  const auto& steps = the<GuideStepCfgMaster>().getSteps(m_guideID);
  // Null also for a guide without steps, or past the last one; the callers treat that as a failure
  // or do nothing.
  return m_stepIndex < steps.size() ? steps[m_stepIndex] : nullptr;
}

unsigned GuideControl::getStepID() const { return step() ? step()->stepid() : 0; }

bool GuideControl::isStoryStep() const { return step() && step()->steptype() == GUIDE_STEP_STORY; }

bool GuideControl::isGuideContainer(GuideUIType type) const {
  return step() && step()->viewtype() == type;
}

bool GuideControl::isGuideNode(const Node* node) const {
  // Only the widget now pointed at counts, and only while it can be seen.
  return node && node == m_node && ui::isShown(*node);
}

bool GuideControl::isWaitingForPopUps() const {
  return m_guideID == kNewcomerGuide && getStepID() == kStepBehindPopUps &&
         m_phase == Phase::WAITING;
}

// --- Going on

void GuideControl::pushStep() {
  const vo::GuideStepCfg* const row = step();
  if (!row) return fail(Error::NO_STEP);
  log("guide ================ step push GuideID=%d StepID=%d", m_guideID, row->stepid());
  m_finishes = 0;
  m_secondsLost = 0;
  m_node.reset();
  m_view.get().hide();
  m_view.get().forced(row->isforced() == 1);
  // A waiting step rests until something calls execStep, such as containerShown. Any other is
  // tried at once, and if its widget is not there, watch repeats the search every frame.
  m_phase = row->iswaiting() ? Phase::WAITING : Phase::SEARCHING;
  if (m_phase == Phase::SEARCHING && seekNode()) execStep();
}

void GuideControl::execStep() {
  const vo::GuideStepCfg* const row = step();
  // While a story runs, its screen may be shown again; that must not start the story a second
  // time.
  if (!row || m_phase == Phase::STORY) return;
  log("guide ================ step exec GuideID=%d StepID=%d", m_guideID, row->stepid());
  if (row->steptype() == GUIDE_STEP_HIGHLIGHT) {
    m_phase = Phase::POINTING;
    // Makes showGuide search afresh, since the widget may have been rebuilt since the last time.
    m_node.reset();
    showGuide();
  } else if (row->steptype() != GUIDE_STEP_STORY) {
    m_phase = Phase::WAITING;
  } else if (the<PlotControl>().isShowing()) {
    // Back to searching: watch calls here again when the other story has ended and the widget is
    // found.
    m_phase = Phase::SEARCHING;  // one story after the other
  } else {
    m_phase = Phase::STORY;
    the<PlotControl>().setStoryID(row->linkid());
    the<PlotControl>().showDialog();
  }
}

void GuideControl::nextStep() {
  const vo::GuideStepCfg* const row = step();
  if (!row) return;
  // This call also raises m_finishes, which the test below reads, so it cannot be dropped as mere
  // logging. With times at 3, the first two finishes repeat the step and the third goes on.
  log("guide ================ step finish GuideID=%d StepID=%d times=%d", m_guideID, row->stepid(),
      ++m_finishes);
  if (m_finishes < row->times()) {
    // Needed before execStep, which does nothing while the phase is still STORY.
    m_phase = Phase::SEARCHING;
    return execStep();
  }
  if (row == the<GuideStepCfgMaster>().getSteps(m_guideID).back()) return endGuide();
  ++m_stepIndex;
  pushStep();
}

void GuideControl::nodeTapped(const Node* node) {
  if (m_tappedThisFrame || !isGuideNode(node)) return;
  // Set before nextStep, because the next step may point at the same widget and one tap would then
  // finish both. The next frame's watch clears it.
  m_tappedThisFrame = true;
  nextStep();
}

void GuideControl::containerShown(GuideUIType type) {
  if (isGuideContainer(type)) execStep();
}

// --- Pointing

Node* GuideControl::seekNode() {
  const vo::GuideStepCfg& row = *step();
  // The screen first gets the chance to bring the widget into view; only then is it looked up.
  if (GuideContainer* const screen = screenOf(row)) screen->makeWayForGuide(row.viewname());
  return step() ? findNode() : nullptr;  // the screen may have ended the guide
}

Node* GuideControl::findNode() const {
  const vo::GuideStepCfg& row = *step();
  if (row.viewtype() == GUIDE_UI_BACK_BTN) {
    // The back button belongs to the panel layer and to no screen of a step, and it counts only
    // while it can be used.
    const UIBoxLayer* const panels = UIBoxLayer::running();
    return panels && panels->isBackBtnEnabled() ? panels->getBackBtn() : nullptr;
  }
  GuideContainer* const screen = screenOf(row);
  Node* const node = screen ? screen->getGuideNodeByName(row.viewname()) : nullptr;
  return node && ui::isShown(*node) ? node : nullptr;
}

// Widgets come late, move, and are made anew with their lists: the hole keeps up with them.
void GuideControl::watch(float seconds) {
  m_tappedThisFrame = false;
  if (!step()) return fail(Error::NO_STEP);
  if (m_phase == Phase::SEARCHING && !the<PlotControl>().isShowing() && seekNode())
    return execStep();

  // Stays the reason given if the screen remains locked in a phase other than POINTING.
  Error error = Error::NO_NODE;
  if (m_phase == Phase::POINTING)
    error = showGuide();
  else
    m_view.get().forced(step()->isforced() == 1 && !isInterrupted(*step()));
  // Only who locks the screen, or has lost what it pointed at, may not wait for ever.
  const bool isStuck = m_phase == Phase::POINTING ? error != Error::NONE : m_view.get().isLocked();
  // Counts only an unbroken spell: after four lost seconds a moment of loading sets it back to 0,
  // and a full five must pass anew.
  m_secondsLost = isStuck && !isGameBusy() ? m_secondsLost + seconds : 0;
  if (m_secondsLost > kPatience) fail(error);
}

GuideControl::Error GuideControl::showGuide() {
  // The widget found is kept while it is shown; the search, which may rearrange the screen, runs
  // only when it is lost.
  if (!m_node || !ui::isShown(*m_node)) m_node = seekNode();
  if (!step()) return Error::NONE;  // the screen has ended the guide while it looked

  // Checked from the plainest fault on: 0 by 0 is NO_SIZE, 15 by 40 is TOO_SMALL, and 20 by 20
  // passes if it touches the visible part.
  const Rect hole = m_node ? m_node->worldRect() : Rect{};
  Error error = Error::NONE;
  if (!m_node)
    error = Error::NO_NODE;
  else if (hole.size() == Size{})
    error = Error::NO_SIZE;
  else if (hole.width < kSmallestHole || hole.height < kSmallestHole)
    error = Error::TOO_SMALL;
  else if (!hole.intersects(view().visibleRect()))
    error = Error::OFF_SCREEN;

  GuideView& overlay = m_view.get();
  // A covered widget is no error. The overlay hides and frees the screen, so that the player can
  // deal with the panel on top, and the patience does not run out meanwhile.
  const bool stepsAside = error == Error::NONE && isCovered(*m_node);
  overlay.forced(step()->isforced() == 1 && !stepsAside);
  if (error != Error::NONE || stepsAside) {
    overlay.hide();
    return error;
  }
  // Comes before toLocal, which depends on where the overlay lies. It matters when the overlay has
  // lost its stage since the guide began.
  attachView();
  overlay.show({overlay.toLocal(hole.corner()), hole.size()}, step()->viewshape());
  return Error::NONE;
}

void GuideControl::attachView() {
  GuideView& overlay = m_view.get();
  if (overlay.onStage()) return;
  overlay.setPosition(view().visibleOrigin());
  // Called outside the assertion, so that the overlay is put up whatever ENG_ASSERT does with its
  // condition.
  const bool hasScene = coverScene(overlay);
  ENG_ASSERT(hasScene, "No scene for the guide");
}
