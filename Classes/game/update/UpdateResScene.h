#pragma once
// The resource update as a scene of its own, for whoever starts it from elsewhere than the title.
// The title follows when it is done.

#include "Classes/basic/scene/BaseScene.h"
#include "Classes/game/update/UpdateResScreen.h"

class UpdateResScene : public BaseScene {
public:
  bool init() override;

  void setPercentage(float percentage) { m_screen->setPercentage(percentage); }
  void setNoticeWords(const std::string& text) { m_screen->setNoticeWords(text); }

private:
  eng::Ref<UpdateResScreen> m_screen;
};
