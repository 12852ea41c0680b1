/*
 * Gives a scene its layers, its record of loaded files and its row of the scene table. addLayer()
 * has createLayer() make a layer when none has that id yet, and the layer is then kept only as a
 * child with the id as its tag, so the other methods find it through childByTag(). The paths
 * gathered by addResToList() and addEffSound() are what SceneManager later compares with those of
 * the next scene to decide what to unload.
 */
#include "Classes/basic/scene/BaseScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SceneCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/map/HudLayer.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/scene/GameLayer.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/game/setting/SetSysControl.h"
#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/armature/ArmatureData.h"
#include "engine/base/Log.h"
#include "engine/graphics/Sprite.h"

using namespace eng;

namespace {

constexpr int kTouchPriority = 100;  // of layer 0; each higher one is served one earlier

// The ring sprite is only measured here, not added: half its height is passed on with the centre.
// Its sheet has to be added first, because the sprite is named by a frame of it.
Ref<Layer> makeStick() {
  frames().addSheet("ui_v2/city.plist");
  const Ref<Sprite> ring = make<Sprite>("city/bg_rocker_down.png");
  const Point centre = view().visibleOrigin() + Point{150, 150};
  return HudLayer::HudLayerWithCenter(centre, ring->size().height / 2,
                                      !the<SetSysControl>().isSet(SetSysControl::FIXED_STICK));
}

Ref<Layer> makePanelLayer() {
  frames().addSheet("ui_v2/share.plist");
  const Ref<ui::Button> back = make<ui::Button>();
  back->setName("back_btn");
  back->setPictures("share/btn_back1_up.png", "share/btn_back1_down.png");
  return make<UIBoxLayer>(back);
}

}  // namespace

BaseScene* BaseScene::running() { return dynamic_cast<BaseScene*>(director().runningScene()); }

// An unknown id changes nothing, so a new scene then keeps id 0 and type 0.
void BaseScene::loadCfg(unsigned sceneID) {
  const auto* const row = the<SceneCfgMaster>().getSceneCfgByID(sceneID);
  if (!row) return;
  m_sceneID = row->sceneid();
  m_sceneType = row->scenetype();
}

bool BaseScene::isCity() const { return m_sceneType == vmsg::SCENE_CITY; }

void BaseScene::addResToList(const std::string& armatureFile) {
  // insert().second is true only for a path not yet in the set, so repeated calls load the file
  // once per scene.
  if (m_resources.insert(armatureFile).second) armatures().load(armatureFile);
}

void BaseScene::addEffSound(const std::string& soundFile) {
  if (m_effectSounds.insert(soundFile).second) AudioManager::preloadEffect(soundFile);
}

int BaseScene::getLayerZOrder(ELayerID id) {
  // An id outside the enum's range gets z 0, level with the game layer.
  return id >= LAYER_ID_GAME && id <= LAYER_ID_TOP ? id : 0;
}

Layer* BaseScene::getLayer(ELayerID id) const {
  auto* const layer = dynamic_cast<Layer*>(childByTag(id));
  if (!layer)
    log("[warn]BaseScene::getLayer,fail to get layer id %d,this=[%s]", id, typeName().c_str());
  return layer;
}

Ref<Layer> BaseScene::createLayer(ELayerID id) {
  switch (id) {
    case LAYER_ID_GAME:
      return make<GameLayer>();
    case LAYER_ID_HUD:
      return makeStick();
    case LAYER_ID_UI:
      return makePanelLayer();
    case LAYER_ID_SCENE_UI:
    case LAYER_ID_FIGHT_UI:
    case LAYER_ID_POP:
    case LAYER_ID_TOP:
      return make<ui::TouchGroup>();
    default:
      return make<Layer>();
  }
}

void BaseScene::addLayer(ELayerID id) {
  // A layer that is already there stays with all its children; a second call is harmless.
  if (childByTag(id)) return;
  const Ref<Layer> layer = createLayer(id);
  const int z = getLayerZOrder(id);
  // The top layer, z 6, gets 100 - 6 = 94 and so sees a touch before the game layer at 100.
  layer->setTouchPriority(kTouchPriority - z);
  add(layer, z, id);
}

void BaseScene::removeLayer(ELayerID id) {
  if (Node* const layer = childByTag(id)) remove(layer);
}

void BaseScene::cleanUI() {
  // Looked up by tag, as getLayer() would log a warning for a scene that simply has no panels.
  if (auto* const panels = dynamic_cast<UIBoxLayer*>(childByTag(LAYER_ID_UI)))
    panels->removeAllBoxes();
}

void BaseScene::disableHudLayer() {
  // The stick must be put to rest before removeLayer(), after which it can no longer be found
  // here.
  if (auto* const stick = dynamic_cast<HudLayer*>(childByTag(LAYER_ID_HUD))) stick->Inactive();
  removeLayer(LAYER_ID_HUD);
}

void BaseScene::onEntered() {
  Scene::onEntered();
  the<CPopTipLayer>().showWaitingNotices();
  the<CommonDialog>().showUnread();
}

void BaseScene::onLeave() {
  Scene::onLeave();
  unscheduleUpdate();
}
