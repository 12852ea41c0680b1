#include "Classes/basic/scene/NamedScene.h"

#include "engine/app/View.h"
#include "engine/text/Label.h"

using namespace eng;

bool NamedScene::init() {
  if (!BaseScene::init()) return false;
  for (const ELayerID id : {LAYER_ID_SCENE_UI, LAYER_ID_UI, LAYER_ID_POP, LAYER_ID_TOP})
    addLayer(id);
  return true;
}

void NamedScene::onEntered() {
  BaseScene::onEntered();
  const Ref<Label> name = make<Label>(getSceneName(), Font{"fonts/vondufont.ttf", 48});
  name->setPosition(view().visibleMiddle());
  getLayer(LAYER_ID_SCENE_UI)->add(name);
}
