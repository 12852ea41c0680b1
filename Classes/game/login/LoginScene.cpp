#include "Classes/game/login/LoginScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/view/LoginScreenView.h"
#include "Classes/game/login/view/RoleBackdrop.h"
#include "Classes/game/update/UpdateResScreen.h"
#include "engine/armature/ArmatureData.h"
#include "engine/graphics/Frames.h"

using namespace eng;

bool LoginScene::init() {
  if (!BaseScene::init()) return false;
  for (const ELayerID id : {LAYER_ID_SCENE_UI, LAYER_ID_UI, LAYER_ID_POP, LAYER_ID_TOP})
    addLayer(id);
  return true;
}

void LoginScene::loadRes() {
  BaseScene::loadRes();
  build();
}

// What the role panels stand on; LoginControl::finalize() unloads it.
void LoginScene::build() {
  for (const char* const effect : kRoleEffects) armatures().load(CToolUtils::effectFile(effect));
  frames().addSheet("ui_v2/start.plist");
}

// Every way out of a role leads here, and the scene that he was in is gone. What he has not read yet
// goes with him, before this scene would show it.
void LoginScene::onEntered() {
  CVLib::releasePassingSingletons();
  BaseScene::onEntered();
  build();  // a title before this one has taken it along
  m_updateScreen = make<UpdateResScreen>();
  add(m_updateScreen);
  AudioManager::playBackgroundMusic("login_bg_sound.mp3", true);
}

void LoginScene::onLeave() {
  BaseScene::onLeave();
  the<LoginControl>().finalize();
}

void LoginScene::doUpdateResDone() {
  if (m_updateScreen) remove(m_updateScreen);
  m_updateScreen.reset();
  LoginControl& control = the<LoginControl>();
  getLayer(LAYER_ID_SCENE_UI)->add(&control.getLoginScreenView());
  control.getProxy().sendGetSvrListHttpRqst(the<GameInf>().getDirURL());
}
