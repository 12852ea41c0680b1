#include "Classes/basic/scene/Cover.h"

#include "Classes/basic/scene/BaseScene.h"
#include "engine/input/Touch.h"

bool coverScene(eng::Node& cover, int z) {
  const BaseScene* const scene = BaseScene::running();
  eng::Layer* const layer = scene ? scene->getLayer(LAYER_ID_TOP) : nullptr;
  if (!layer) return false;
  eng::touches().cancelAll();
  cover.removeFromParent();  // from the layer of a scene that has left in the middle of it
  layer->add(&cover, z);
  return true;
}
