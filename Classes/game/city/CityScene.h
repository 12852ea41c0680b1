#pragma once
// The shared city: entries to everything, and other players. It has no map yet: the hero is at
// every person and at the portal at once.

#include "Classes/basic/scene/NamedScene.h"

class CityScene : public NamedScene {
public:
  void onEntered() override;
  void moveToNPC(unsigned npcID);
  void moveToBattlePortal();
};
