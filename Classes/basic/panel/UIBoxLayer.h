#pragma once
// The layer of a scene that its panels open into. It owns what they share: the dimming background,
// the background image, the back button and the money bar, and shows them as the top panel wants.
// Panels come and go by BasePanel::open() and close().

#include <vector>

#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "engine/ui/TouchGroup.h"

class BasePanel;

class UIBoxLayer : public eng::ui::TouchGroup {
public:
  explicit UIBoxLayer(eng::ui::Button* backBtn) : m_backBtn(backBtn) {}
  ~UIBoxLayer() override;

  bool init() override;

  // That of the running scene; null when it has none.
  static UIBoxLayer* running();
  static bool isAnyPanelOpen();
  // What the player may do has changed: each open panel asks again, the lowest first.
  static void queryAll();
  // The player has paid for something: closes the panels that offer things for real money.
  static void closeOffers();

  void addBox(BasePanel* panel);
  // For a panel that is opened again while others lie over it.
  void bringToTop(BasePanel& panel);
  void removeBox(BasePanel* panel);
  // Closes every panel; none opens again by it.
  void removeAllBoxes();
  bool isBoxOnTop(const BasePanel* panel) const;

  eng::ui::Button* getBackBtn() const { return m_backBtn; }
  void setBackBtn(eng::ui::Button* button);
  bool isBackBtnEnabled() const { return m_backBtn && m_backBtn->isVisible(); }
  void setBackBtnEnabled(bool on);
  bool isBgEnabled() const;
  void setBgEnabled(bool on);
  bool isBgImgVisible() const { return m_bgImg && m_bgImg->isVisible(); }
  void setBgImgVisible(bool on);
  void setMoneyBarVisible(bool on);

private:
  // Of the running scene, for a walk during which they may come and go.
  static std::vector<eng::Ref<BasePanel>> openPanels();
  void pressBack();
  // The back button and the money bar as the panel wants them.
  void followPanel(const BasePanel& panel);
  void placeBeside(BasePanel& panel, BasePanel& linked);

  eng::Ref<eng::ui::Image> m_bgImg;
  eng::Ref<eng::ui::Layout> m_bg;
  eng::Ref<eng::ui::Layout> m_container;
  eng::Ref<eng::ui::Button> m_backBtn;
  std::vector<BasePanel*> m_panels;  // in the order of opening; the container holds them
};
