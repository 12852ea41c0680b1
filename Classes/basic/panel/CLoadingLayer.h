#pragma once
// The wait for the server's answer: an animated tip above everything that swallows every touch.
// All panels share one (BasePanel::showLoading).
//
// There are two reasons to wait, and it goes when both are gone. A panel waits for an answer, and
// gives up after 10 seconds. The link waits for what the player has paid for, however long it
// takes.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/event/CQEventDispatcher.h"
#include "engine/actions/Actions.h"
#include "engine/graphics/Sprite.h"
#include "engine/nodes/Layer.h"

class CLoadingLayer : public eng::Layer, public CQEventDispatcher {
public:
  // The one that all panels share.
  static OnDemand<CLoadingLayer>& ofPanels();

  bool init() override;

  // Covers the running scene. The handler is called when the panel's wait is not ended in time.
  void showLoading(eng::Handler<> onTimeout = {});
  // At once: the tip is unseen at first, as most answers come soon.
  void appear() { m_tip->setVisible(true); }
  // The answer is there: nothing is called.
  void doLoadingDone();
  // Whatever panels do, this wait lasts until it is called off.
  void waitForDeed(bool isOwed);
  bool isAsked() const { return m_isAsked; }
  bool isLoading() const { return m_isAsked || m_isOwed; }

  bool touchBegan(const eng::Touch& touch) override;
  void onLeave() override;

private:
  bool cover();
  void uncoverWhenDone();
  void giveUp();

  eng::Ref<eng::Sprite> m_tip;
  eng::Ref<eng::Sprite> m_frame;
  eng::Ref<eng::Action> m_animation;
  eng::Handler<> m_onTimeout;
  bool m_isAsked = false;
  bool m_isOwed = false;
};
