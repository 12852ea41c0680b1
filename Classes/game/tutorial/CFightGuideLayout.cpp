/*
 * Lays a shade with holes over the screen and puts frames, tips and animated figures on top. Each
 * hole is kept twice: as a world rectangle in m_holes, by which hitTest lets touches through, and
 * as a cut in the shade, which the player sees. Signs hang under a node of their own, so they can
 * be cleared without the shade.
 */
#include "Classes/game/tutorial/CFightGuideLayout.h"

#include <algorithm>

#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr float kFrameBeyondHole = 22;
constexpr Point kTipAboveButton{0, 50};

}  // namespace

bool CFightGuideLayout::init() {
  if (!ScreenCover::init()) return false;
  setName("guide_layout");
  m_shade = make<Shade>(size());
  add(m_shade);
  m_signs = make<Node>();
  add(m_signs);
  return true;
}

void CFightGuideLayout::show(const Rect& hole) {
  m_holes.push_back(hole);
  m_shade->cutBox({toLocal(hole.corner()), hole.size()});

  const Ref<ui::Image> frame = make<ui::Image>("ui_bg/rect.png");
  frame->setNineSlice({20, 20, 80, 80});
  // The surplus is shared by both sides: a hole of 100 by 80 gets a frame of 122 by 102, which is
  // 11 more on each side.
  frame->setSize({hole.width + kFrameBeyondHole, hole.height + kFrameBeyondHole});
  addSign(frame, hole.middle());
}

void CFightGuideLayout::showShootTip(Point place) {
  addSign(make<ui::Image>("ui_v2/long_click.png"), place + kTipAboveButton);
}

void CFightGuideLayout::showFireEff(Point place) { addFigure("ut00046", "fly", place); }

void CFightGuideLayout::showEff(Point place, float direction) {
  addFigure("ut00043", direction > 0 ? "shang" : "xia", place);
}

void CFightGuideLayout::addFigure(const char* figure, const char* movement, Point place) {
  const Ref<Armature> sign = make<Armature>(figure);
  sign->play(movement, Armature::Loop::Forever);
  addSign(sign, place);
}

void CFightGuideLayout::addSign(Node* sign, Point place) {
  sign->setPosition(toLocal(place));
  m_signs->add(sign);
}

void CFightGuideLayout::clearAllStencil() {
  // The three go together: a hole left only in m_holes would let touches through where the shade
  // looks closed.
  m_holes.clear();
  m_shade->closeHoles();
  m_signs->removeAll();
}

bool CFightGuideLayout::hitTest(Point world) const {
  return std::ranges::none_of(m_holes, [world](const Rect& hole) { return hole.contains(world); });
}
