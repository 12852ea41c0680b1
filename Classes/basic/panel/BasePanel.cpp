/*
 * Carries a panel through opening and closing. open() has enterLayer() build the widgets and put
 * the panel into the running scene's UIBoxLayer, then raises it and calls onOpen(); close() undoes
 * this and calls onClose(). The order of the open panels is kept by that layer, the chain of
 * panels that replaced each other by PanelSeqMgr, and the panel itself holds just its style and
 * whether it is open. The wait for the server goes to the one shared CLoadingLayer.
 */
#include "Classes/basic/panel/BasePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/PanelSoundCfgMaster.h"
#include "Classes/basic/panel/CLoadingLayer.h"
#include "Classes/basic/panel/PanelSeqMgr.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/basic/tool/OnDemand.h"
#include "Classes/basic/tool/TableNames.h"
#include "engine/app/View.h"
#include "engine/input/Touch.h"

using namespace eng;

namespace {

constexpr uint8_t kDimming = 64;
constexpr float kMoneyBarHeight = 20;

OnDemand<CLoadingLayer>& loadingLayer() { return CLoadingLayer::ofPanels(); }

}  // namespace

BasePanel::BasePanel(std::string layoutFile, PanelStyle style)
    : BaseLayout(std::move(layoutFile)), m_style(style) {}

// The chain holds bare pointers: a dead panel left in it would be opened again by a later close().
BasePanel::~BasePanel() { the<PanelSeqMgr>().delInStack(this); }

// The layout is read on the first opening: most panels of a run are never opened.
bool BasePanel::init() {
  if (!initWidget()) return false;
  setName(typeName());
  setBackground(kBlack, kDimming);
  onTap({this, &BasePanel::tapBesideRoot});
  return true;
}

void BasePanel::initLayoutFromJsonFile(const std::string& path) {
  BaseLayout::initLayoutFromJsonFile(path);
  setSize(view().visibleSize());
  // Only now is there a root to place; without one setPopType() could do no more than store the
  // value.
  setPopType(m_style.popType);
  if (ui::Widget* const closeButton =
          getRootLayout() ? getRootLayout()->find("close_btn") : nullptr)
    whenTapped(*closeButton, &BasePanel::close);
}

void BasePanel::setPopType(uint32_t popType) {
  m_style.popType = popType;
  ui::Layout* const root = getRootLayout();
  if (!root) return;
  // A layout as large as the panel leaves nothing to dim and no room to move in.
  if (root->size() == size()) {
    m_style.popType = POP_CENTER;
    setBackground(kBlack, 0);
  }
  // A panel of 960x640 with a root of 400x300 leaves 560x340: left stands at (0, 170), centre at
  // (280, 170), right at (560, 170). The money bar lowers each by 20, to 150.
  const Size free{size().width - root->size().width, size().height - root->size().height};
  Point place;
  if (m_style.popType == POP_LEFT) place = {0, free.height / 2};
  if (m_style.popType == POP_CENTER) place = {free.width / 2, free.height / 2};
  if (m_style.popType == POP_RIGHT) place = {free.width, free.height / 2};
  if (m_style.moneyBar) place.y -= kMoneyBarHeight;
  root->setPosition(place);
}

void BasePanel::setShowMoneyTopBar(bool on) {
  m_style.moneyBar = on;
  setPopType(m_style.popType);
}

void BasePanel::tapBesideRoot() {
  const ui::Layout* const root = getRootLayout();
  if (!root) return close();  // without its layout it has no other way out
  if (!m_style.clickOutToClose) return;
  const Rect area = root->worldRect();
  // Both ends of the touch must lie outside, so a finger that slides off the layout or onto it
  // closes nothing.
  if (!area.contains(touchStart()) && !area.contains(touchCurrent())) close();
}

UIBoxLayer* BasePanel::findLayer(const char* operation) const {
  const BaseScene* const scene = BaseScene::running();
  if (!scene) {
    log("[error]BasePanel::%s fail,running scene is null.panel=%s", operation, typeName().c_str());
    return nullptr;
  }
  auto* const layer = scene->getLayer<UIBoxLayer>(LAYER_ID_UI);
  if (!layer)
    log("[error]BasePanel::%s fail,LAYER_ID_UI is null.panel=%s", operation, typeName().c_str());
  return layer;
}

// A finger that is down must tap neither what is now covered, nor what an open panel shows instead.
void BasePanel::open() {
  touches().cancelAll();
  // A panel that is open already skips the building and the sound, but still rises to the top and
  // gets onOpen(). One that finds no layer gets neither.
  if (!m_isOpen && !enterLayer()) return;
  if (UIBoxLayer* const layer = UIBoxLayer::running()) layer->bringToTop(*this);
  onOpen();
}

bool BasePanel::enterLayer() {
  UIBoxLayer* const layer = findLayer("open");
  if (!layer) return false;
  buildUI();
  layer->addBox(this);
  m_isOpen = true;
  if (m_style.sound) playNamedSound(the<CPanelSoundCfgMaster>().getPanelOpenSound(m_style.sound));
  // With two panels open the second saves the true set by the first; closed in reverse order, the
  // first puts back what the layer had before both.
  m_savedSwallow = layer->touchSwallow();
  layer->setTouchSwallow(true);
  return true;
}

void BasePanel::close() {
  if (!m_isOpen) return;
  UIBoxLayer* const layer = findLayer("close");
  if (!layer) return;

  // Leaving the layer may drop the last reference to this panel, and the lines below still use it.
  const Ref<BasePanel> held = this;
  if (m_style.sound) playNamedSound(the<CPanelSoundCfgMaster>().getPanelCloseSound(m_style.sound));
  layer->removeBox(this);
  // Down before onClose(), so a close() called from there returns at once.
  m_isOpen = false;
  removeFromParent();
  layer->setTouchSwallow(m_savedSwallow);
  onClose();

  PanelSeqMgr& sequence = the<PanelSeqMgr>();
  // Elsewhere in the chain, or outside it, closing opens nothing.
  if (!sequence.isLast(this)) return;
  sequence.popBack();
  if (BasePanel* const previous = sequence.getLast()) previous->open();
}

void BasePanel::openInSeq(BasePanel* previous) {
  if (previous) {
    the<PanelSeqMgr>().pushBack(previous);
    // Both must be in the chain before the other closes. With A opening B it is [A, B]: A is not
    // the last, so its close() pops nothing. Closing B leaves [A] and opens A again.
    the<PanelSeqMgr>().pushBack(this);
    previous->close();
  }
  open();
}

bool BasePanel::isPanelOnTop() const {
  if (!m_isOpen) return false;
  const UIBoxLayer* const layer = findLayer("isPanelOnTop");
  return layer && layer->isBoxOnTop(this);
}

bool BasePanel::getIsInLoading() {
  const CLoadingLayer* const layer = loadingLayer().peek();
  return layer && layer->isLoading();
}

void BasePanel::showLoading(Handler<> onTimeout) {
  // A wait that a panel has asked for already keeps its handler and its deadline; the new handler
  // is dropped.
  if (CLoadingLayer& layer = loadingLayer().get(); !layer.isAsked())
    layer.showLoading(std::move(onTimeout));
}

void BasePanel::closeLoading() {
  // This ends the panels' wait only: if a deed is owed too, the overlay stays.
  if (getIsInLoading()) loadingLayer().get().doLoadingDone();
}

void BasePanel::onEntered() {
  BaseLayout::onEntered();
  m_isOpen = true;
}

void BasePanel::onLeave() {
  m_isOpen = false;
  BaseLayout::onLeave();
}
