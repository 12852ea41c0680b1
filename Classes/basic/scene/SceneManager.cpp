/*
 * Takes a scene from its id to the stage. enterScene() with an id ignores the running scene, goes
 * back to one in the stack, or has load() make a new one and keep it in m_pending.
 * prepareNextSceneRes() then loads a piece per call and, when all is there, hands the scene to the
 * other enterScene(), which gives it to the director and updates m_idStack. Files of scenes left
 * behind gather in m_leftResources and m_leftSounds until that switch, when those the new scene
 * does not list are unloaded.
 */
#include "Classes/basic/scene/SceneManager.h"

#include <algorithm>
#include <iterator>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/scene/LoadingScreen.h"
#include "Classes/basic/scene/SceneTypes.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "engine/app/Director.h"
#include "engine/base/Log.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Touch.h"

using namespace eng;

namespace {

// The one that the player has been in last. It goes with him when he logs out.
struct LastCity {
  // 0 means that no city has been entered yet.
  unsigned sceneID = 0;
};

// What stands in the one set alone.
std::set<std::string> unshared(const std::set<std::string>& used,
                               const std::set<std::string>& kept) {
  // Used {a, b} and kept {b, c} give {a}. The algorithm needs sorted input, which sets provide.
  std::set<std::string> rest;
  std::set_difference(used.begin(), used.end(), kept.begin(), kept.end(),
                      std::inserter(rest, rest.end()));
  return rest;
}

// The ending decides how a file is released; one of another type stays loaded and is only logged.
void unload(const std::string& resource) {
  const std::string type = CToolUtils::getResType(resource);
  if (type == ".ExportJson")
    CToolUtils::removeArmatureFile(resource);
  else if (type == ".png")
    textures().remove(resource);
  else if (type == ".plist")
    CToolUtils::removePlistTexFile(resource);
  else
    log("[warn]SceneManager::cleanPreSceneRes,ignore clean %s", resource.c_str());
}

}  // namespace

SceneManager& SceneManager::sharedSceneManager() { return the<SceneManager>(); }

bool SceneManager::isSceneInStack(unsigned sceneID) const {
  return std::find(m_idStack.begin(), m_idStack.end(), sceneID) != m_idStack.end();
}

Ref<BaseScene> SceneManager::createScene(unsigned sceneID) {
  const Ref<BaseScene> scene = makeSceneOf(sceneID);
  ENG_ASSERT(scene, "create a scene fail in SceneManager::createScene");
  if (scene) scene->loadCfg(sceneID);
  return scene;
}

void SceneManager::enterScene(unsigned sceneID, bool push) {
  BaseScene* const running = BaseScene::running();
  if (running && running->getSceneID() == sceneID) return;
  if (isSceneInStack(sceneID)) return returnTo(sceneID);
  load(sceneID, push);
}

// The scene is made first, so that an id without a scene leaves the running one uncovered and a
// pending load untouched.
void SceneManager::load(unsigned sceneID, bool push) {
  const Ref<BaseScene> scene = createScene(sceneID);
  if (!scene) return;
  if (BaseScene* const running = BaseScene::running()) coverWithLoadingScreen(*running);
  // An abandoned scene may have loaded files already; noting them here lets the next switch unload
  // them.
  if (m_pending) leaveBehind(*m_pending);
  m_pending = scene;
  m_pendingPush = push;
  // Comes last, so that m_pending is already this scene if loadRes() itself asks for another.
  scene->loadRes();
}

void SceneManager::returnTo(unsigned sceneID) {
  while (m_idStack.size() > 1 && m_idStack.back() != sceneID) m_idStack.pop_back();
  // With ids 10, 20, 30 and 10 wanted, the loop drops 30 and 20, and the director is cut back to
  // depth 1.
  director().popTo(m_idStack.size());
  if (m_idStack.size() != 1) m_idStack.pop_back();
}

void SceneManager::coverWithLoadingScreen(BaseScene& running) {
  LoadingScreen& screen = LoadingScreen::getInstance();
  // An open screen would ignore open(), so it is closed first and can then join the scene that
  // runs now.
  screen.close();
  if (dynamic_cast<ui::TouchGroup*>(running.childByTag(LAYER_ID_UI))) {
    BasePanel::closeLoading();  // one wait is enough
    running.cleanUI();
    running.disableHudLayer();
    screen.open();
    log("[trace]SceneManager::enterScene,drawScene");
  }
  log("[trace]SceneManager::enterScene,loading in scene %u", running.getSceneID());
  touches().cancelAll();  // a finger that is down must not tap what is now covered
}

void SceneManager::prepareNextSceneRes() {
  if (!m_pending) {
    // The notice waits until nothing is pending, so it comes after the way back to the city and
    // not under the loading screen. The exchange clears the flag, so it is told once.
    if (std::exchange(m_failureToTell, false)) tellThatWayIsBlocked();
    return;
  }
  // Holds the scene through this call, even if loadNextRes() puts another into m_pending.
  const Ref<BaseScene> next = m_pending;
  if (next->hasFailed()) return giveUpLoading();
  if (!next->loadNextRes() || next != m_pending) return;  // loading may ask for another scene
  // Asked before the switch, since afterwards there may be a running scene in any case.
  const bool isFirst = !BaseScene::running();
  if (!isFirst) LoadingScreen::getInstance().close();
  // The false for push does not count here: enterScene() finds the scene pending and takes
  // m_pendingPush instead.
  enterScene(next, true, false);
  // So that no frame of the scene waits for a picture. But nothing shall hold up the title.
  if (!isFirst) textures().unpackAll();
}

void SceneManager::tellThatWayIsBlocked() {
  constexpr int kBlockedText = 9801;
  the<CPopTipLayer>().ShowErrorStr(TextStr(kBlockedText));
}

// The city is entered anew also when it is still running: it has been cleared for the change.
void SceneManager::giveUpLoading() {
  const unsigned failed = m_pending->getSceneID();
  log("[error]SceneManager::giveUpLoading,scene %u cannot be entered", failed);
  leaveBehind(*m_pending);
  m_pending.reset();
  m_failureToTell = true;
  const auto& cities = the<OSDCfgMaster>().rows();
  const unsigned last = the<LastCity>().sceneID;
  // Before the first city has been entered, the first row of the table serves as home.
  const unsigned home = last == 0 && !cities.empty() ? cities[0].sceneid() : last;
  // If home itself has failed it is not tried again, which would go on forever. The loading screen
  // then closes over the scene that still runs.
  if (home != 0 && home != failed) return load(home, false);
  LoadingScreen::getInstance().close();
}

void SceneManager::enterScene(BaseScene* scene, bool unloadPrevious, bool push) {
  if (!scene) return log("[Error]SceneManager::enterScene, scene is null.");
  // Resetting m_pending below may drop the last other reference to the scene.
  const Ref<BaseScene> held = scene;
  if (m_pending && m_pending->getSceneID() == scene->getSceneID()) {
    push = m_pendingPush;
    m_pending.reset();
  }
  touches().cancelAll();  // while the scene that hears of it still has its figures
  const bool isFirst = m_idStack.empty();
  // The first scene has nothing to lie on, so it is run even when a push is asked for.
  if (push && !isFirst) {
    director().push(scene);
  } else {
    director().run(scene);
    // A run scene takes the place of the last id: 10, 20 becomes 10, 30 once 30 is appended below,
    // while a push gives 10, 20, 30.
    if (!isFirst) m_idStack.pop_back();
  }
  if (unloadPrevious) {
    if (const BaseScene* const running = BaseScene::running()) leaveBehind(*running);
    // Whatever has been gathered, files that the new scene lists stay loaded, so they must be
    // recorded in it before this point.
    cleanPreSceneRes(*scene);
  }
  m_idStack.push_back(scene->getSceneID());
  if (scene->isCity()) the<LastCity>().sceneID = scene->getSceneID();
}

void SceneManager::leaveBehind(const BaseScene& scene) {
  m_leftResources.insert(scene.resources().begin(), scene.resources().end());
  m_leftSounds.insert(scene.effectSounds().begin(), scene.effectSounds().end());
}

void SceneManager::cleanPreSceneRes(const BaseScene& next) {
  for (const std::string& resource : unshared(m_leftResources, next.resources())) {
    log("[trace]SceneManager::compareRes,the resoure is no use need to clean %s", resource.c_str());
    unload(resource);
  }
  for (const std::string& sound : unshared(m_leftSounds, next.effectSounds())) {
    log("[trace]SceneManager::compareRes,the effect sound is no use need to clean %s",
        sound.c_str());
    AudioManager::unloadEffect(sound);
  }
  // Emptied so that the next switch does not unload the same files a second time.
  m_leftResources.clear();
  m_leftSounds.clear();
}
