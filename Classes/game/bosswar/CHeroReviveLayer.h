#pragma once
// Covers the war against the world boss until the fallen hero stands up, which gold can hasten.

#include "Classes/game/fight/hud/CountdownCover.h"
#include "Classes/game/fight/scene/FightRest.h"

class CHeroReviveLayer : public CountdownCover {
public:
  static constexpr char HERO_REVIVE_EVENT[] = "HERO_REVIVE_EVENT";
  CHeroReviveLayer()
      : CountdownCover("ui_v2/boss_war_revive_ui.ExportJson", HERO_REVIVE_EVENT, 64) {}

private:
  void initUI() override;
  // The countdown rests while the player is asked to pay: else he might pay for a revival that has
  // come by itself.
  int64_t countOn(int64_t left) const override {
    return FightRest::isCovered() ? left : CountdownCover::countOn(left);
  }
};
