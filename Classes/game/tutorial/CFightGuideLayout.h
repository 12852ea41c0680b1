#pragma once
// The overlay of the first lesson: it dims the screen and takes every touch, except in the holes
// over the controls that the player is to use. All places are in the world.

#include <vector>

#include "Classes/basic/widget/Shade.h"
#include "Classes/game/fight/hud/ScreenCover.h"

class CFightGuideLayout : public ScreenCover {
public:
  bool init() override;

  // One more hole, with a frame.
  void show(const eng::Rect& hole);
  // "Hold", and rings that pulse.
  void showShootTip(eng::Point place);
  void showFireEff(eng::Point place);
  // An arrow: 1 is up, -1 down.
  void showEff(eng::Point place, float direction);
  // No holes and no signs.
  void clearAllStencil();

  bool hitTest(eng::Point world) const override;

private:
  void addSign(eng::Node* sign, eng::Point place);
  void addFigure(const char* figure, const char* movement, eng::Point place);

  std::vector<eng::Rect> m_holes;
  eng::Ref<Shade> m_shade;
  eng::Ref<eng::Node> m_signs;
};
