/*
 * Makes a scene of four layers with a single view on it; init() has to run before loadRes(), whose
 * build() needs a layer that init() adds.
 */
#include "Classes/game/city/EntryScene.h"

#include "Classes/game/city/scene/EntryScreenView.h"

using namespace eng;

EntryScene::~EntryScene() { log("[trace]=====destroy scene:EntryScene====="); }

bool EntryScene::init() {
  if (!BaseScene::init()) return false;
  for (const ELayerID id : {LAYER_ID_SCENE_UI, LAYER_ID_UI, LAYER_ID_POP, LAYER_ID_TOP})
    addLayer(id);
  return true;
}

void EntryScene::loadRes() {
  listResource(EntryScreenView::kPicture);
  build();
}

void EntryScene::build() { getLayer(LAYER_ID_SCENE_UI)->add(make<EntryScreenView>()); }
