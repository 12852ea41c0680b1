#pragma once
// The first scene: the resource update, then the login screen with its panels.

#include "Classes/basic/scene/BaseScene.h"

class LoginScene : public BaseScene {
public:
  static constexpr unsigned kSceneID = 1;  // its row in the scene table

  bool init() override;
  void loadRes() override;
  void build() override;
  void onEntered() override;
  void onLeave() override;

  // The resources are up to date.
  void doUpdateResDone();

private:
  eng::Ref<eng::Node> m_updateScreen;
};
