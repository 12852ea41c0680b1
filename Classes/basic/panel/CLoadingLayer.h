#pragma once
// The wait for the server's answer: an animated tip above everything that swallows every touch and
// gives up by itself after 10 seconds. Panels share one (BasePanel::showLoading); a scene without
// panels keeps its own.

#include "Classes/event/CQEventDispatcher.h"
#include "engine/actions/Actions.h"
#include "engine/graphics/Sprite.h"
#include "engine/nodes/Layer.h"

class CLoadingLayer : public eng::Layer, public CQEventDispatcher {
public:
  bool init() override;

  // Covers the running scene. The handler is called when nobody hides the overlay in time.
  void showLoading(eng::Handler<> onTimeout = {});
  // The answer is there: nothing is called.
  void doLoadingDone();
  // Hides the overlay and calls the handler.
  void continueGame();
  bool isLoading() const { return m_isLoading; }

  bool touchBegan(const eng::Touch& touch) override;
  void onLeave() override;

private:
  eng::Ref<eng::Sprite> m_tip;
  eng::Ref<eng::Sprite> m_frame;
  eng::Ref<eng::Action> m_animation;
  eng::Handler<> m_onTimeout;
  bool m_isLoading = false;
};
