/*
 * Works through a queue of functions, one success at a time, and turns to guides and new modules
 * when the queue is empty. popPanel() starts a chain of timed calls to showNext(), which renews
 * itself while hasWork() holds and the player is in the city. Each call does nothing until
 * isCityFree() agrees. The add functions only queue, so a popPanel() has to follow them if no
 * chain is running.
 */
#include "Classes/game/city/AutoPopControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/hud/CityScreenView.h"
#include "Classes/game/city/popup/GetAwardPanel.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/shop/BuyMonthCardPanel.h"
#include "Classes/game/shop/FirstChargePanel.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/signin/SignInControl.h"
#include "Classes/game/signin/SignInPanel.h"
#include "Classes/game/task/TaskControl.h"
#include "engine/app/Scheduler.h"

namespace {

constexpr float kSecondsBetween = 0.2f;

// The panel is asked when its turn comes, not when it is queued; a refusal uses up its place.
bool offer(BasePanel& panel) {
  if (!panel.isMeetAutoOpen()) return false;
  panel.open();
  return true;
}

// Also false while no main task is known. A running guide blocks the pop-ups except at a step that
// waits for them.
bool isCityFree() {
  const GuideControl& guide = the<GuideControl>();
  return the<TaskControl>().getCurTask().has_taskid() &&  // offers depend on the open modules
         !the<CityControl>().isCovered() && !SceneManager::sharedSceneManager().isLoading() &&
         (!guide.isGuideDuring() || guide.isWaitingForPopUps());
}

}  // namespace

// These are tried once for each player who comes in.
AutoPopControl::AutoPopControl()
    : m_queue{[] { return offer(the<SignInControl>().getSignInPanel()); },
              [] { return offer(the<ShopControl>().getBuyMonthCardPanel()); },
              [] { return offer(the<ShopControl>().getFirstChargePanel()); },
              [] { return offer(the<CityControl>().getGetAwardPanel()); }} {}

void AutoPopControl::addPopPanel(BasePanel* panel) {
  if (!panel) return;
  // The life is tested first, since the bare pointer must not be followed once the panel is gone.
  m_queue.push_back([panel, life = panel->life()] { return !life.expired() && offer(*panel); });
}

void AutoPopControl::addPopEntry(unsigned entryID) {
  m_queue.push_back([entryID] {
    the<EntryControl>().enter(entryID);
    return true;
  });
}

void AutoPopControl::addPopGuide(unsigned triggerType, unsigned linkID) {
  m_queue.push_back([=] {
    the<GuideControl>().trigger(triggerType, linkID);
    return true;
  });
}

void AutoPopControl::popPanel() {
  // With a call already scheduled there is nothing to do, so repeated requests neither start a
  // second chain nor shorten the pause.
  if (!eng::scheduler().has({this, &AutoPopControl::showNext})) showNext();
}

bool AutoPopControl::hasWork() const {
  const GuideControl& guide = the<GuideControl>();
  return !m_queue.empty() || guide.isNewcomer() ||
         guide.getGuideID() == GuideControl::kNewcomerGuide ||
         !the<CityControl>().getOpenModules().empty();
}

// Outside the city all rests: the next arrival asks again.
void AutoPopControl::showNext() {
  if (!the<CityControl>().isInCity() || !hasWork()) return;
  // Scheduled before anything is shown, so every way out below keeps the chain going; it ends at
  // the check above.
  eng::scheduler().once(kSecondsBetween, {this, &AutoPopControl::showNext});
  if (!isCityFree()) return;

  while (!m_queue.empty()) {
    // Taken out of the queue before it runs, so that what it shows may add to the queue or clear
    // it. If two entries refuse and the third shows something, all three are gone after this one
    // call.
    const std::function<bool()> show = std::move(m_queue.front());
    m_queue.pop_front();
    if (show()) return;
  }
  GuideControl& guide = the<GuideControl>();
  if (guide.isNewcomer()) {
    // Cleared before the start, so that the next call does not start the guide again.
    guide.setNewcomer(false);
    guide.startGuide(GuideControl::kNewcomerGuide);
  } else if (guide.isWaitingForPopUps()) {
    guide.execStep();
  } else {
    showNewModule();
  }
}

// Only a task's first module flies in; the entries of the others are simply there.
void AutoPopControl::showNewModule() {
  // Emptying the list in CityControl as it is read keeps the same module from flying in twice and
  // lets hasWork() come to an end.
  const std::vector<unsigned> modules = std::exchange(the<CityControl>().getOpenModules(), {});
  if (modules.empty()) return;
  CityScreenView& screen = the<CityControl>().getCityScreenView();
  screen.moduleOpen(modules.front());
  screen.updateEntry();
}
