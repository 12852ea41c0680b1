/*
 * Draws the guide's pointer and decides which touches it swallows. show() stores the hole, and the
 * shade, the border, the hand and hitTest() all follow from that one rectangle; hide() empties it.
 * An empty hole while forced is a state of its own: nothing is drawn, yet every touch is taken,
 * and the view starts that way after init().
 */
#include "Classes/game/guide/GuideView.h"

#include <cmath>
#include <numbers>

#include "Classes/basic/tool/CToolUtils.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"
#include "engine/ui/Layout.h"

using namespace eng;

namespace {

constexpr float kBorderBeyondHole = 22;
constexpr float kBlinkSeconds = 0.8f;

}  // namespace

bool GuideView::init() {
  if (!Widget::init()) return false;
  setName("guide_view");
  setAnchor({0, 0});
  setSize(view().visibleSize());
  setTouchEnabled(true);

  m_mask = make<Shade>(size());
  add(m_mask);

  m_border = make<Sprite>(findPicture("ui_bg/rect.png").value_or(Frame{}));
  m_border->setNineSlice({20, 20, 80, 80});
  add(m_border);

  armatures().load(CToolUtils::effectFile(kHand));
  m_hand = make<Armature>(kHand);
  add(m_hand);
  hide();
  return true;
}

void GuideView::show(const Rect& hole, const std::string& shape) {
  if (m_hole == hole) return;
  // Only coming out of hiding starts the blink and the hand, so a move from one hole to the next
  // doesn't restart them. The old blink is stopped first, since hide() leaves it running.
  if (!m_hole) {
    m_border->stopAllActions();
    m_border->run(
        forever(sequence({make<FadeTo>(kBlinkSeconds, 255), make<FadeTo>(kBlinkSeconds, 96)})));
    m_hand->play("fly", Armature::Loop::Forever);
  }
  m_hole = hole;
  m_isCircle = shape == "circle";
  cutHole();
  m_border->setPosition(hole.middle());
  // A hole of 100 by 60 gets a border of 122 by 82.
  m_border->setSize({hole.width + kBorderBeyondHole, hole.height + kBorderBeyondHole});
  m_hand->setPosition(hole.middle());
  m_mask->setVisible(m_isForced);
  m_border->setVisible(true);
  m_hand->setVisible(true);
}

void GuideView::cutHole() {
  m_mask->closeHoles();
  if (m_isCircle)
    m_mask->cutCircle(m_hole->middle(), m_hole->width / 2);
  else
    m_mask->cutBox(*m_hole);
}

void GuideView::hide() {
  m_hole.reset();
  m_mask->setVisible(false);
  m_border->setVisible(false);
  m_hand->setVisible(false);
}

void GuideView::forced(bool isForced) {
  m_isForced = isForced;
  m_mask->setVisible(isForced && m_hole);
}

bool GuideView::hitTest(Point world) const {
  if (!m_isForced) return false;
  if (!m_hole) return true;
  const Point at = toLocal(world);
  // With a hole 100 wide the radius is 50: a touch 60 from the middle is taken, one 40 away is let
  // through.
  return m_isCircle ? at.distance(m_hole->middle()) > m_hole->width / 2 : !m_hole->contains(at);
}
