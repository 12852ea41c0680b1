#pragma once
// The base of every scene: who it is in the scene table, what it has loaded, and seven numbered
// layers that are made when somebody adds them. Scenes are entered through SceneManager, which lets
// them load a few files per frame.

#include <set>
#include <string>

#include "engine/nodes/Layer.h"
#include "engine/nodes/Scene.h"

// Also the layer's tag and its z; higher layers see touches first.
enum ELayerID {
  LAYER_ID_GAME = 0,      // the map or the game
  LAYER_ID_SCENE_UI = 1,  // the scene's own screen
  LAYER_ID_HUD = 2,       // the direction stick
  LAYER_ID_FIGHT_UI = 3,
  LAYER_ID_UI = 4,   // the open panels
  LAYER_ID_POP = 5,  // floating tips and pop effects
  LAYER_ID_TOP = 6   // stories, movies and guides
};

class BaseScene : public eng::Scene {
public:
  // The running scene when it is one of the game's; else null.
  static BaseScene* running();

  // --- Loading, driven by SceneManager
  virtual void loadRes() {}
  // Loads one more piece; true when everything is there.
  virtual bool loadNextRes() { return true; }
  virtual void build() {}
  // The scene cannot be played and is not entered: the player comes to the city and is told so.
  void failLoading() { m_hasFailed = true; }
  bool hasFailed() const { return m_hasFailed; }
  // What is recorded here is unloaded when the next scene does not use it.
  virtual void addResToList(const std::string& armatureFile);
  void addEffSound(const std::string& soundFile);
  const std::set<std::string>& resources() const { return m_resources; }
  const std::set<std::string>& effectSounds() const { return m_effectSounds; }

  // --- The scene table
  void loadCfg(unsigned sceneID);
  unsigned getSceneID() const { return m_sceneID; }
  unsigned getSceneType() const { return m_sceneType; }
  bool isCity() const;

  // --- Layers
  eng::Layer* getLayer(ELayerID id) const;  // null when missing, which is logged
  template <class T>
  T* getLayer(ELayerID id) const {
    return dynamic_cast<T*>(getLayer(id));
  }
  void addLayer(ELayerID id);
  void removeLayer(ELayerID id);
  static int getLayerZOrder(ELayerID id);
  // Closes all panels.
  void cleanUI();
  void disableHudLayer();

  void onEntered() override;
  void onLeave() override;

protected:
  // For scenes that load their resources one by one: records it and loads nothing.
  void listResource(const std::string& file) { m_resources.insert(file); }
  void clearResources() { m_resources.clear(); }

  eng::Ref<eng::Layer> createLayer(ELayerID id);

private:
  unsigned m_sceneID = 0;
  unsigned m_sceneType = 0;
  bool m_hasFailed = false;
  std::set<std::string> m_resources;
  std::set<std::string> m_effectSounds;
};
