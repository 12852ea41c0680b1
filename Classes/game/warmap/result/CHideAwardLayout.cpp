/*
 * Plays a box animation for each hidden award of the fight over a darkened cover, then hands over
 * to the result panel. The boxes form a chain: addBox starts one, boxLanded labels it and calls
 * addBox again, until m_shown reaches the number of awards. openAwardBox starts the chain and
 * loads the effect, which onShowEnd unloads.
 */
#include "Classes/game/warmap/result/CHideAwardLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/NodeColorUtil.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/result/CResultPanel.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr char kBox[] = "ut00092";
constexpr uint8_t kDarkness = 112;
constexpr float kOverhang = 100;  // on each side: the scene may shake
constexpr float kTimeToRead = 2;

}  // namespace

bool CHideAwardLayout::init() {
  if (!BaseLayout::init()) return false;
  setName(typeName());
  setSize(view().visibleSize());
  setPosition(view().visibleOrigin());
  m_cover = make<ui::Layout>();
  // The cover grows by the overhang on both sides and moves back by it once: over a view of 960 by
  // 640 it measures 1160 by 840 and starts at (-100, -100).
  m_cover->setSize({size().width + 2 * kOverhang, size().height + 2 * kOverhang});
  m_cover->setPosition(-kOverhang, -kOverhang);
  m_cover->setBackground(kBlack, kDarkness);
  m_cover->setTouchEnabled(true);
  add(m_cover);
  return true;
}

void CHideAwardLayout::openAwardBox() {
  loadEffect(kBox);
  m_cover->removeAll();
  m_awards = thingsOf(the<CFightObj>().getAwardInfo().hidenawards());
  m_shown = 0;
  addBox();
}

void CHideAwardLayout::addBox() {
  // With no awards at all this holds at once, so the result panel still opens, after the reading
  // time.
  if (m_shown == m_awards.size())
    return scheduleOnce(kTimeToRead, {this, &CHideAwardLayout::onShowEnd});
  const Ref<Armature> box = make<Armature>(kBox);
  // Each box lies half its height below the one before: at a height of 100 the third one, with
  // m_shown at 2, is 100 under the middle.
  const float down = static_cast<float>(m_shown) * box->size().height / 2;
  box->setPosition(m_cover->localRect().middle() - Point{0, down});
  box->onMovement({this, &CHideAwardLayout::boxLanded});
  m_cover->add(box);
  box->play("fly", Armature::Loop::Once);
}

void CHideAwardLayout::boxLanded(Armature& box, MovementEvent event, const std::string&) {
  // The second test keeps a further Complete from reading past the end of m_awards when everything
  // has been shown.
  if (event != MovementEvent::Complete || m_shown == m_awards.size()) return;
  box.play("fly_xh", Armature::Loop::Forever);
  const Ref<ui::Label> label = make<ui::Label>(describe(m_awards[m_shown++]), textFont(28));
  NodeColorUtil::addStroke(*label, 2, kBlack);
  label->setAnchor({0, 0.5f});
  label->setPosition(60, -5);
  box.add(label, 20);
  addBox();
}

void CHideAwardLayout::onShowEnd() {
  removeFromParent();
  unloadEffect(kBox);
  CResultPanel& result = the<CLevelControl>().getResultPanel();
  // Opening comes first: the panel's onOpen hides its info part, which the show started by
  // updateUI reveals at the end.
  result.open();
  result.updateUI();
}
