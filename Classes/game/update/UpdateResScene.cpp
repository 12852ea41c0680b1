/*
 * Builds the scene: three layers first, then the screen that runs the update.
 */
#include "Classes/game/update/UpdateResScene.h"

bool UpdateResScene::init() {
  if (!BaseScene::init()) return false;
  for (const ELayerID id : {LAYER_ID_UI, LAYER_ID_TOP, LAYER_ID_POP}) addLayer(id);
  m_screen = eng::make<UpdateResScreen>();
  add(m_screen);
  return true;
}
