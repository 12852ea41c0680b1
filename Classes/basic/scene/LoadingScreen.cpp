/*
 * Shows the progress of loading on top of the running scene's panels. open() hangs the screen into
 * the panel layer and close() takes it out, with m_isOpen making repeated calls harmless. The
 * percentage is stored at any time but drawn only on stage, so onEnter() draws the stored value,
 * picks a new tip and rests the stick; onLeave() undoes this and starts again from 0.
 */
#include "Classes/basic/scene/LoadingScreen.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WarmPromptCfgMaster.h"
#include "Classes/basic/map/HudLayer.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/basic/scene/LoadingWord.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/OnDemand.h"
#include "Classes/basic/widget/Effects.h"
#include "engine/app/Random.h"
#include "engine/app/View.h"
#include "engine/armature/Armature.h"
#include "engine/base/Log.h"
#include "engine/ui/LayoutFile.h"

using namespace eng;

namespace {

constexpr char kFigure[] = "loding_tou_chuiqi1";
constexpr int kAbovePanels = 100;

}  // namespace

LoadingScreen& LoadingScreen::getInstance() { return the<OnDemand<LoadingScreen>>().get(); }

LoadingScreen::~LoadingScreen() { unloadEffect(kFigure); }

bool LoadingScreen::init() {
  if (!Layer::init()) return false;
  setSize(view().visibleSize());
  // The first priority together with swallowing keeps touches from the layers below, since
  // touchBegan() accepts each one.
  setTouchPriority(kFirstTouchPriority);
  setTouchSwallow(true);
  setTouchEnabled(true);

  m_root = ui::readLayout("ui_v2/loading_ui.ExportJson");
  // Without the layout file an empty layout stands in, so m_root is not null from here on.
  if (!m_root) m_root = make<ui::Layout>();
  m_root->setPosition(view().visibleOrigin());
  add(m_root, 10);

  CToolUtils::loadSpriteFrameRGBA4444("ui_bg/loading_ui_bg.plist");
  auto& background = m_root->get<ui::Image>("bg_img");
  background.setPicture("ui_bg/loading_ui_bg.png");
  background.coverVisibleArea();

  loadEffect(kFigure);
  const Ref<Armature> figure = make<Armature>(kFigure);
  figure->setPosition(-360, -92);
  background.add(figure, 10);
  figure->play("Animation1", Armature::Loop::Forever);

  m_root->get<ui::Label>("tip_txt").setText("");
  const float height = m_root->get<ui::Image>("icon_loading").size().height;
  // The word's lower left corner goes 5 to the right of the icon and half the icon's height below
  // its middle: for a height of 40 that is 20 down, level with the icon's bottom.
  LoadingWord::addTo(*m_root, {0, 0}, {5, -height / 2});
  return true;
}

// Does nothing while the screen is open, even if another scene runs by now; to move it there,
// close() must come first. Without a running scene or a panel layer it stays closed.
void LoadingScreen::open() {
  if (m_isOpen) return;
  const BaseScene* const scene = BaseScene::running();
  if (!scene) {
    log("[error]BasePanel::open fail,running scene is null.panel=%s", typeName().c_str());
    return;
  }
  Layer* const panels = scene->getLayer(LAYER_ID_UI);
  if (!panels) return;
  panels->add(this, kAbovePanels);
  m_isOpen = true;
}

void LoadingScreen::close() {
  if (!m_isOpen) return;
  removeFromParent();
  m_isOpen = false;
}

void LoadingScreen::setPercentage(float percent) {
  // 0 divided by 0 is not a number and fails the comparison, so it ends as 0 like negative values;
  // 130 becomes 100.
  m_percentage = percent > 0 ? std::min(percent, 100.0f) : 0;  // also for 0 of 0 steps
  if (onStage()) showPercentage();
}

void LoadingScreen::showPercentage() {
  // The fraction is cut off, not rounded: 99.9 shows as 99%, and 100% appears only at the full
  // value.
  const int percent = static_cast<int>(m_percentage);
  m_root->get<ui::LoadingBar>("loading_progress").setPercent(percent);
  m_root->get<ui::Label>("progress_txt").setText(std::to_string(percent) + "%");
}

void LoadingScreen::showTip() {
  const auto& tips = the<WarmPromptCfgMaster>().rows();
  if (tips.empty()) return;
  m_root->get<ui::Label>("tip_txt").setText(tips[eng::random().below(tips.size())].prompt());
}

void LoadingScreen::setStickActive(bool active) {
  const BaseScene* const scene = BaseScene::running();
  // The stick may be missing, as SceneManager removes it before it opens this screen; then there
  // is nothing to switch.
  auto* const stick = scene ? dynamic_cast<HudLayer*>(scene->childByTag(LAYER_ID_HUD)) : nullptr;
  if (!stick) return;
  if (active)
    stick->Active();
  else
    stick->Inactive();
}

void LoadingScreen::onEnter() {
  Layer::onEnter();
  showPercentage();
  showTip();
  setStickActive(false);
}

void LoadingScreen::onLeave() {
  m_percentage = 0;
  setStickActive(true);
  Layer::onLeave();
}
