/*
 * Stacks the open panels of a scene in one container, above a dimmed backdrop and an optional
 * picture. m_panels lists them from the lowest to the topmost; addBox(), bringToTop() and
 * removeBox() change it together with the container. After each change the back button and the
 * money bar follow the panel on top, and the last panel to go takes the backdrop with it. A panel
 * may close itself or others whenever it is called, so loops run over copies that hold references.
 */
#include "Classes/basic/panel/UIBoxLayer.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/panel/PanelSeqMgr.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/hud/CityScreenView.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/graphics/Frames.h"

using namespace eng;

namespace {

constexpr float kBeyondScreen = 100;
constexpr float kButtonGap = 4;
constexpr uint8_t kDimming = 64;

void show(ui::Widget* widget, bool on) {
  // Both together: a hidden backdrop that still took touches would block the scene.
  widget->setVisible(on);
  widget->setTouchEnabled(on);
}

}  // namespace

// The chain must not outlast the layer, or a panel of the next scene could reopen one from this
// scene.
UIBoxLayer::~UIBoxLayer() { the<PanelSeqMgr>().clearStack(); }

bool UIBoxLayer::init() {
  if (!TouchGroup::init()) return false;
  const Rect screen = view().visibleRect();
  // Reaches 100 beyond the screen on each side: 960x640 at (0, 0) becomes 1160x840 at (-100,
  // -100).
  const Rect area{screen.x - kBeyondScreen, screen.y - kBeyondScreen,
                  screen.width + 2 * kBeyondScreen, screen.height + 2 * kBeyondScreen};

  frames().addSheet("ui_bg/bg_svr_list.plist");
  m_bgImg = make<ui::Image>("ui_bg/bg_svr_list.png");
  m_bgImg->setName("bg_img");
  m_bgImg->setPosition(area.middle());
  if (const Size picture = m_bgImg->size(); picture.width > 0 && picture.height > 0)
    m_bgImg->setScale(std::max(area.width / picture.width, area.height / picture.height));
  // The depths put the picture behind the dimming and the dimming behind the panels, so the
  // backdrop gets only the taps that they leave.
  add(m_bgImg, -3);

  // Takes the taps that would reach the layers below.
  m_bg = make<ui::Layout>();
  m_bg->setName("bg_layout");
  m_bg->setPosition(area.corner());
  m_bg->setSize(area.size());
  m_bg->setBackground(kBlack, kDimming);
  add(m_bg, -2);

  m_container = make<ui::Layout>();
  m_container->setName("container_layout");
  m_container->setPosition(screen.corner());
  m_container->setSize(screen.size());
  add(m_container, -1);

  setBackBtn(Ref<ui::Button>(m_backBtn));
  setBackBtnEnabled(false);
  setBgEnabled(false);
  setBgImgVisible(false);
  return true;
}

UIBoxLayer* UIBoxLayer::running() {
  const BaseScene* const scene = BaseScene::running();
  return scene ? dynamic_cast<UIBoxLayer*>(scene->childByTag(LAYER_ID_UI)) : nullptr;
}

bool UIBoxLayer::isAnyPanelOpen() {
  const UIBoxLayer* const layer = running();
  return layer && !layer->m_panels.empty();
}

std::vector<Ref<BasePanel>> UIBoxLayer::openPanels() {
  const UIBoxLayer* const layer = running();
  if (!layer) return {};
  // The references keep each panel alive while the caller's loop runs, even if it is closed
  // meanwhile.
  return {layer->m_panels.begin(), layer->m_panels.end()};
}

void UIBoxLayer::queryAll() {
  for (const Ref<BasePanel>& panel : openPanels()) {
    // The query of a panel before it may have closed this one.
    if (panel->isOpen()) panel->query();
  }
}

void UIBoxLayer::closeOffers() {
  for (const Ref<BasePanel>& panel : openPanels()) {
    if (panel->isOffer()) panel->close();
  }
}

void UIBoxLayer::setBackBtn(ui::Button* button) {
  ENG_ASSERT(m_container, "Not initialized");
  if (!button) return;
  // Holds the button while the old one is taken out, as both may be the same.
  const Ref<ui::Button> held = button;
  if (m_backBtn && m_backBtn->parent()) m_backBtn->removeFromParent();
  m_backBtn = button;
  m_backBtn->setName("back_btn");
  const Rect screen = view().visibleRect();
  const Size size = m_backBtn->size();
  const Point anchor = m_backBtn->anchor();
  // The gap is kept whatever the anchor. A button of 80x60 anchored in its middle, on a screen
  // with its left at 0 and its top at 640, stands at (44, 606): its edges are 4 from both borders.
  m_backBtn->setPosition(screen.x + size.width * anchor.x + kButtonGap,
                         screen.top() - size.height * (1 - anchor.y) - kButtonGap);
  m_backBtn->onTap({this, &UIBoxLayer::pressBack});
  add(m_backBtn);
}

void UIBoxLayer::setBackBtnEnabled(bool on) {
  ENG_ASSERT(m_container, "Not initialized");
  if (m_backBtn) show(m_backBtn, on);
}

bool UIBoxLayer::isBgEnabled() const {
  ENG_ASSERT(m_container, "Not initialized");
  return m_bg && m_bg->isVisible();
}

void UIBoxLayer::setBgEnabled(bool on) {
  ENG_ASSERT(m_container, "Not initialized");
  if (m_bg) show(m_bg, on);
}

void UIBoxLayer::setBgImgVisible(bool on) {
  if (m_bgImg) m_bgImg->setVisible(on);
}

// The bar is the city's: there is none before the player has been there.
void UIBoxLayer::setMoneyBarVisible(bool on) {
  CityScreenView* const screen = the<CityControl>().peekCityScreenView();
  if (!screen) return;
  if (on)
    screen->bringAssetsToTop();
  else
    screen->bringAssetsToBottom();
}

void UIBoxLayer::followPanel(const BasePanel& panel) {
  setBackBtnEnabled(panel.isUseBackForClose());
  setMoneyBarVisible(panel.isShowMoneyTopBar());
}

void UIBoxLayer::addBox(BasePanel* panel) {
  ENG_ASSERT(m_container, "Not initialized");
  // A panel that has a parent is on the stage already; adding it again would list it twice.
  if (!m_container || !panel || panel->parent()) return;
  m_container->add(panel, m_panels.empty() ? 0 : m_panels.back()->z());
  m_panels.push_back(panel);
  if (BasePanel* const linked = panel->getLinkedPanel()) placeBeside(*panel, *linked);
  if (panel->isOpenWithBgImg()) setBgImgVisible(true);
  followPanel(*panel);
  setBgEnabled(true);
}

void UIBoxLayer::bringToTop(BasePanel& panel) {
  // The topmost panel is left as it is, so after the erase another one remains to measure the
  // depth by.
  if (isBoxOnTop(&panel) || std::erase(m_panels, &panel) == 0) return;
  // Of three panels at depth 0 the lowest one gets 1 when raised. The next one added takes over
  // that 1 from it.
  panel.setZ(m_panels.back()->z() + 1);
  m_panels.push_back(&panel);
  followPanel(panel);
}

// The pair is centred, the companion on the left.
void UIBoxLayer::placeBeside(BasePanel& panel, BasePanel& linked) {
  const Size size = panel.size();
  const Size other = linked.size();
  // On a screen 960 wide, a panel of 500 and a companion of 300 leave 80 on each side: the
  // companion starts at 80, the panel at 380. Heights of 600 and 400 set the companion 100 above
  // the panel's lower edge.
  const float left = (view().visibleSize().width - size.width - other.width) / 2;
  linked.setPosition(left, panel.position().y + (size.height - other.height) / 2);
  panel.setPosition(left + other.width, panel.position().y);
}

void UIBoxLayer::removeBox(BasePanel* panel) {
  ENG_ASSERT(m_container, "Not initialized");
  if (!m_container || !panel || !panel->parent()) return;
  // Off the list before it leaves the container, so whatever its leaving sets off no longer finds
  // it there.
  std::erase(m_panels, panel);
  if (BasePanel* const linked = panel->getLinkedPanel()) {
    // The link is cut before the companion goes, so two panels linked to each other do not call
    // this without end.
    panel->setLinkedPanel(nullptr);
    removeBox(linked);
  }
  m_container->remove(panel);

  if (m_container->childCount() == 0) {
    setBackBtnEnabled(false);
    setBgEnabled(false);
    setBgImgVisible(false);
    setMoneyBarVisible(false);
    return;
  }
  if (m_panels.empty()) return;
  // refresh() may close this panel: the reference keeps it alive until the call returns, and the
  // list is read anew afterwards.
  Ref<BasePanel>(m_panels.back())->refresh();
  if (m_panels.empty()) return;  // it has closed itself
  followPanel(*m_panels.back());
  // Unlike the back button, the picture does not depend on the top panel alone: it stays while any
  // open panel wants it.
  setBgImgVisible(std::any_of(m_panels.begin(), m_panels.end(),
                              [](const BasePanel* each) { return each->isOpenWithBgImg(); }));
}

void UIBoxLayer::removeAllBoxes() {
  the<PanelSeqMgr>().clearStack();  // else closing the last of a chain would open the one before
  if (!m_container) return;
  // Each close() changes the container, so a copy is walked, from the last child to the first.
  const std::vector<Ref<Node>> children = m_container->children();
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    auto* const panel = dynamic_cast<BasePanel*>(child->get());
    if (!panel) continue;
    log("[trace]UIBoxLayer::removeAllBoxes,close [%s]", panel->typeName().c_str());
    panel->close();
  }
  // Takes out what is left, such as a panel whose close() returned early.
  m_panels.clear();
  m_container->removeAll();
  setBackBtnEnabled(false);
  setBgEnabled(false);
  setMoneyBarVisible(false);
  // An onClose() above may have started a new chain.
  the<PanelSeqMgr>().clearStack();
}

bool UIBoxLayer::isBoxOnTop(const BasePanel* panel) const {
  return panel && panel->parent() == m_container && !m_panels.empty() && m_panels.back() == panel;
}

void UIBoxLayer::pressBack() {
  GuideContainer::tellTapped(*m_backBtn);
  if (m_panels.empty()) return;
  // Closing may drop the last reference while the panel's own method still runs.
  const Ref<BasePanel> top = m_panels.back();
  if (top->isUseBackForClose()) top->doGlobalBackClose();
}
