/*
 * Builds a plain scene in two steps: init() makes the layers, and onEntered() fills the lowest of
 * them with the picture and the name.
 */
#include "Classes/basic/scene/NamedScene.h"

#include "engine/app/View.h"
#include "engine/graphics/Sprite.h"
#include "engine/text/Label.h"

using namespace eng;

bool NamedScene::init() {
  if (!BaseScene::init()) return false;
  // onEntered() uses the scene's own layer without a check, so it must be in this list.
  for (const ELayerID id : {LAYER_ID_SCENE_UI, LAYER_ID_UI, LAYER_ID_POP, LAYER_ID_TOP})
    addLayer(id);
  return true;
}

void NamedScene::onEntered() {
  BaseScene::onEntered();
  Node* const layer = getLayer(LAYER_ID_SCENE_UI);
  // Without the picture file the name is shown alone. The picture is added before the name, which
  // is to lie over it.
  if (const Ref<Sprite> land = Sprite::fromFile("ui_bg/bg_entry_scene.jpg")) {
    land->coverVisibleArea();
    layer->add(land);
  }
  const Ref<Label> name = make<Label>(getSceneName(), Font{"fonts/vondufont.ttf", 64});
  name->setOutline({4, {48, 32, 72}});
  name->setPosition(view().visibleMiddle());
  layer->add(name);
}
