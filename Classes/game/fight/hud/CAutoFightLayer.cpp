/*
 * Builds a looping sign with a cancel button to its right. A tap only raises CANCEL_AUTO_EVENT;
 * whoever listens must end the automatic fight.
 */
#include "Classes/game/fight/hud/CAutoFightLayer.h"

#include "engine/app/View.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr float kSignHeight = 87;
constexpr float kGap = 10;

}  // namespace

void CAutoFightLayer::initUI() {
  const Ref<Armature> sign = make<Armature>("ut00078");
  sign->setPosition(view().visibleSize().width / 2 - kGap, kSignHeight);
  sign->play("fly", Armature::Loop::Forever);
  add(sign);

  // The sheets come before the button, whose pictures are named from them.
  frames().addSheet("ui_v2/share.plist");
  frames().addSheet("ui_v2/fight.plist");
  const Ref<ui::Button> cancel = make<ui::Button>();
  cancel->setName("cancel_btn");
  cancel->setKeys("enter");
  cancel->setPictures("share/btn_yellow_up.png", "share/btn_yellow_down.png",
                      "share/btn_yellow_disabled.png");
  cancel->add(make<ui::Image>("fight/cancel_auto_img.png"));
  // Half of both widths plus the gap: with widths of 200 and 100 the middles lie 160 apart.
  cancel->setPosition(sign->position() +
                      Point{(sign->size().width + cancel->size().width) / 2 + kGap, 0});
  add(cancel);
  whenTapped(*cancel, [this] { DispatchEvent(CANCEL_AUTO_EVENT, this); });
}
