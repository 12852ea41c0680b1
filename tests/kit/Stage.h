#pragma once
// The running game with an empty scene of the test's own: for panels, tips and whatever else stands
// on a scene.

#include <gmock/gmock.h>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/SceneManager.h"
#include "tests/kit/Game.h"
#include "tests/kit/Vondu.h"

class EmptyScene : public BaseScene {
public:
  bool init() override {
    for (const ELayerID id : {LAYER_ID_GAME, LAYER_ID_SCENE_UI, LAYER_ID_UI, LAYER_ID_POP})
      addLayer(id);
    return BaseScene::init();
  }
};

// The files of the sounds that were asked for so: "effect", "preload".
inline std::vector<std::string> soundsOf(const kit::Game& game, std::string_view kind) {
  std::vector<std::string> paths;
  for (const eng::SoundCall& call : game.sounds()) {
    if (call.kind == kind) paths.push_back(call.path);
  }
  return paths;
}

class Stage : public testing::Test {
protected:
  explicit Stage(eng::Size frame = kit::usualFrame(),
                 const std::filesystem::path& resources = kit::builtResources())
      : game(kit::makeVondu, frame, resources) {
    enter(eng::make<EmptyScene>());
    game.forget();
  }

  void enter(BaseScene* scene) {
    SceneManager::sharedSceneManager().enterScene(scene, true, false);
    game.step(2);
  }

  std::vector<std::string> effects() const { return soundsOf(game, "effect"); }

  kit::Game game;
};
