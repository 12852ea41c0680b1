#pragma once
// Switches scenes by their id in the scene table. The next scene loads a few files per frame
// under the loading screen while the old one runs on; what only the old one needed is then
// unloaded.
//
//   SceneManager::sharedSceneManager().enterScene(sceneID);

#include <set>
#include <string>
#include <vector>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/BaseScene.h"

class SceneManager : public eng::Object, public CVLib::Lasting {
public:
  static SceneManager& sharedSceneManager();

  // Nothing happens for the running scene's id. A pushed scene keeps the old one below it.
  void enterScene(unsigned sceneID, bool push = false);
  // Even the running one, in place of whatever is being loaded.
  void enterSceneAnew(unsigned sceneID) { load(sceneID, false); }
  // Makes a loaded scene the running one.
  void enterScene(BaseScene* scene, bool unloadPrevious, bool push);
  // Loads one more piece of the next scene: called every frame.
  void prepareNextSceneRes();
  // A scene of the class that its table row names; null, with an assertion in the log, without one.
  eng::Ref<BaseScene> createScene(unsigned sceneID);
  bool isSceneInStack(unsigned sceneID) const;
  bool isLoading() const { return m_pending; }
  // The player reads that a scene's files are missing or damaged.
  static void tellThatWayIsBlocked();

private:
  void load(unsigned sceneID, bool push);
  void giveUpLoading();
  void returnTo(unsigned sceneID);
  void coverWithLoadingScreen(BaseScene& running);
  void leaveBehind(const BaseScene& scene);
  void cleanPreSceneRes(const BaseScene& next);

  std::vector<unsigned> m_idStack;  // of the director's scenes, the running one last
  eng::Ref<BaseScene> m_pending;
  bool m_pendingPush = false;
  bool m_failureToTell = false;
  // What the scenes before the next one have loaded, an abandoned one included.
  std::set<std::string> m_leftResources;
  std::set<std::string> m_leftSounds;
};
