#include "Classes/game/tutorial/CFightGuideLayout.h"

#include <algorithm>

#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr uint8_t kDimming = 128;
constexpr float kFrameBeyondHole = 22;
constexpr Point kTipAboveButton{0, 120};

}  // namespace

bool CFightGuideLayout::init() {
  if (!ScreenCover::init()) return false;
  setName("guide_layout");
  const Ref<ui::Layout> shade = make<ui::Layout>();
  shade->setSize(size());
  shade->setBackground(kBlack, kDimming);
  m_stencil = make<PolygonNode>();
  const Ref<ClipNode> mask = make<ClipNode>(m_stencil);
  mask->setInverted(true);
  mask->add(shade);
  add(mask);
  m_signs = make<Node>();
  add(m_signs);
  return true;
}

void CFightGuideLayout::show(const Rect& hole) {
  m_holes.push_back(hole);
  const Rect box{toLocal(hole.corner()), hole.size()};
  m_stencil->addPolygon(
      {box.corner(), {box.right(), box.y}, {box.right(), box.top()}, {box.x, box.top()}}, kWhite);

  const Ref<ui::Image> frame = make<ui::Image>("ui_bg/rect.png");
  frame->setNineSlice({20, 20, 80, 80});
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
  m_holes.clear();
  m_stencil->clear();
  m_signs->removeAll();
}

bool CFightGuideLayout::hitTest(Point world) const {
  return std::ranges::none_of(m_holes, [world](const Rect& hole) { return hole.contains(world); });
}
