#pragma once
// Offers a revival, for as long as the player likes. No fight opens it yet: the fallen hero gets
// CFightHeroReliveLayer, which counts down.

#include "Classes/game/fight/hud/RescuePanel.h"

class CRelivePanel : public RescuePanel {
public:
  static constexpr char HERO_RELIVE_EVENT[] = "hero_relive_event";
  static constexpr char HERO_CANCEL_RELIVE_EVENT[] = "hero_cancel_relive_event";

  CRelivePanel();
  // How it ends is told by its events alone.
  void openWithCallFun(eng::Handler<>) override { open(); }
  // The server has granted it.
  void doReliveDone() { finish(HERO_RELIVE_EVENT); }
};
