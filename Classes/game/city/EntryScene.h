#pragma once
// The outskirts: a wide picture with a few doors on it, among them the only one to the endless
// mode. The back button leads to the player's area of the city.

#include "Classes/basic/scene/BaseScene.h"

class EntryScene : public BaseScene {
public:
  static constexpr unsigned kSceneID = 1100;  // its row in the scene table

  ~EntryScene() override;
  bool init() override;
  void loadRes() override;
  void build() override;
};
