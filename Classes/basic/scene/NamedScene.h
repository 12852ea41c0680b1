#pragma once
// A scene that has nothing of its own to show yet: a landscape and its name from the scene table.
// It takes panels and tips.

#include "Classes/basic/scene/BaseScene.h"

class NamedScene : public BaseScene {
public:
  bool init() override;
  void onEntered() override;
};
