/*
 * Decides which modules are open from the main task's number and state, and turns a committed task
 * or a finished fight into entries of AutoPopControl's queue. Modules with a panel of their own go
 * straight into that queue; the others wait in m_openModules until AutoPopControl fetches them.
 * The screen and panels are made on demand, and the update functions pass a change on only if the
 * screen exists. Both checkModuleOpen() and popAfterFight() queue first and call popPanel() last.
 */
#include "Classes/game/city/CityControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ModuleOpenCfgMaster.h"
#include "Classes/ProtoDescCpp/ModuleID.pb.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/city/AutoPopControl.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/hud/CityScreenView.h"
#include "Classes/game/city/hud/SubEntryPanel.h"
#include "Classes/game/city/popup/GetAwardPanel.h"
#include "Classes/game/city/popup/LevelUpPanel.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/game/shop/BuyMonthCardPanel.h"
#include "Classes/game/shop/FirstChargePanel.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/signin/SignInControl.h"
#include "Classes/game/signin/SignInPanel.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/result/BeStrongerPanel.h"

namespace {

// Modules that introduce themselves by a panel in place of a fly-in.
BasePanel* offerOf(unsigned moduleID) {
  switch (moduleID) {
    case vmsg::MODULE_MONTH_CARD:
      return &the<ShopControl>().getBuyMonthCardPanel();
    case vmsg::MODULE_FIRST_CHARGE:
      return &the<ShopControl>().getFirstChargePanel();
    case vmsg::MODULE_SIGN_IN:
      return &the<SignInControl>().getSignInPanel();
    default:
      return nullptr;
  }
}

// Where the advice that the player chose after a defeat leads; 0 when none was chosen.
unsigned entryAfterDefeat(unsigned chosen) {
  switch (chosen) {
    // The group leads to one entry within it; the other pieces of advice are entries themselves.
    case ENTRY_WEAPONS_GROUP:
      return ENTRY_WEAPON_LIB;
    case ENTRY_EQUIPMENT:
    case ENTRY_GOLD_STORE:
    case ENTRY_REFIT:
    case ENTRY_EVOLUTION:
    case ENTRY_GENES:
      return chosen;
    default:
      return 0;
  }
}

}  // namespace

// Stamina is told unasked, so its proxy must listen from the start.
CityControl::CityControl() { the<ManualControl>(); }
// Defined here because the header only declares CityProxy, and deleting it needs the whole type.
CityControl::~CityControl() = default;

CityProxy& CityControl::getProxy() {
  if (!m_proxy) m_proxy = std::make_unique<CityProxy>();
  return *m_proxy;
}

CityScreenView& CityControl::getCityScreenView() { return m_screen.get(); }
CityScreenView* CityControl::peekCityScreenView() const { return m_screen.peek(); }
SubEntryPanel& CityControl::getSubEntryPanel() { return m_subEntryPanel.get(); }
LevelUpPanel& CityControl::getLevelUpPanel() { return m_levelUpPanel.get(); }
GetAwardPanel& CityControl::getGetAwardPanel() { return m_getAwardPanel.get(); }

// --- Modules

bool CityControl::isModuleOpen(unsigned moduleID) const {
  const auto* const row = the<ModuleOpenCfgMaster>().getModuleOpenCfg(moduleID);
  // A module without a row depends on no task.
  if (!row) return true;
  const vmsg::CSTask& task = the<TaskControl>().getCurTask();
  const bool isCommitted = task.taskstat() > vmsg::TASK_COMMITTABLE;
  // With task 12 current, a module of task 11 is open; one of task 12 opens only once the state
  // has passed TASK_COMMITTABLE.
  return isCommitted ? row->taskid() <= task.taskid() : row->taskid() < task.taskid();
}

bool CityControl::checkModuleOpen(unsigned taskID) {
  // The list holds the modules of one task only, so each call begins it anew.
  m_openModules.clear();
  bool hasOpened = false;
  for (const vo::ModuleOpenCfg& row : the<ModuleOpenCfgMaster>().rows()) {
    if (row.taskid() != taskID) continue;
    // Set for both kinds, so a task whose modules all have panels also answers true.
    hasOpened = true;
    if (BasePanel* const offer = offerOf(row.moduleid()))
      the<AutoPopControl>().addPopPanel(offer);
    else
      m_openModules.push_back(row.moduleid());
  }
  if (m_openModules.empty()) updateEntry();  // else the fly-in brings the entries
  the<AutoPopControl>().popPanel();
  return hasOpened;
}

void CityControl::returnToCity() {
  SceneManager::sharedSceneManager().enterScene(the<UserObj>().info.sceneID);
}

void CityControl::popAfterFight() {
  // Leaves the fight's flags and the delayed entry as they are, for a call made once the player is
  // in the city.
  if (!isInCity()) return;
  CFightControl& fight = the<CFightControl>();
  AutoPopControl& popUps = the<AutoPopControl>();
  const vmsg::CSTask& task = the<TaskControl>().getCurTask();
  if (fight.isLastFightFailed()) {
    // Reading the advice also clears it, so it serves one defeat only.
    const unsigned advice = entryAfterDefeat(std::exchange(m_delayedEntryID, 0));
    if (advice) {
      // The panel that would end the defeat is not queued on this path, so the flag is cleared
      // here.
      fight.setLastFightFailed(false);
      popUps.addPopEntry(advice);
    } else {
      // It ends the defeat when it opens, and wants to open no more from then on.
      popUps.addPopPanel(&the<WarMapControl>().getBeStrongerPanel());
      // Queued behind the panel, so the map comes after the advice.
      if (fight.isWarMapFight()) popUps.addPopEntry(ENTRY_WAR_MAP);
    }
  } else if (fight.isWarMapFight() && task.has_taskid() &&
             task.taskstat() != vmsg::TASK_COMMITTABLE) {
    // A won fight leads back to the map, unless the task can now be committed; then the player
    // stays in the city.
    popUps.addPopEntry(ENTRY_WAR_MAP);
  }
  // Cleared only after both branches have read it; otherwise a later call would queue the map
  // again.
  fight.setWarMapFight(false);
  popUps.popPanel();
}

// --- The screen

void CityControl::updateExp() { m_screen.ifMade(&CityScreenView::updateExp); }
void CityControl::updateFightPower() { m_screen.ifMade(&CityScreenView::updateFightPower); }
void CityControl::updateCoin() { m_screen.ifMade(&CityScreenView::updateCoin); }
void CityControl::updateGold() { m_screen.ifMade(&CityScreenView::updateGold); }
void CityControl::updateManual() { m_screen.ifMade(&CityScreenView::updateManual); }
void CityControl::updateTask() { m_screen.ifMade(&CityScreenView::updateTask); }
void CityControl::updateEntry() { m_screen.ifMade(&CityScreenView::updateEntry); }
