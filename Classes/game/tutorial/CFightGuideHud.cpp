/*
 * Builds a stick from a ring, a touch area and a knob, and turns touches on the area into a knob
 * position and a held flag, whose changes go to the handler.
 */
#include "Classes/game/tutorial/CFightGuideHud.h"

#include <algorithm>

#include "Classes/game/fight/hud/FireButton.h"

using namespace eng;

void CFightGuideHud::initUI() {
  frames().addSheet("ui_v2/city.plist");
  setTouchEnabled(false);
  m_ring = make<ui::Image>("city/bg_rocker_out.png");
  m_knob = make<ui::Image>("city/btn_rocker.png");

  const Ref<FireButton> area = make<FireButton>();
  area->setName("guide_stick");
  area->setPictures("ui_v2/kong.png");
  area->onTouch({this, &CFightGuideHud::touchEventHandler});
  add(m_ring);
  add(area);
  add(m_knob);
  setActive(false);
}

void CFightGuideHud::setDirect(float direction) {
  m_direction = direction;
  m_isHeld = false;
}

void CFightGuideHud::setActive(bool isActive) {
  resetPos();
  setVisible(isActive);
}

void CFightGuideHud::touchEventHandler(ui::Widget& area, ui::TouchPhase phase) {
  const bool isHeld = phase == ui::TouchPhase::Began || phase == ui::TouchPhase::Moved;
  // Multiplying by the direction makes the allowed way positive. With a ring 100 high and
  // direction -1, a finger at -70 gives 70, cut to 50, so the knob sits at -50; a finger at 30
  // leaves it at 0.
  const float pushed = isHeld ? toLocal(area.touchCurrent()).y * m_direction : 0;
  m_knob->setPosition(0, std::clamp(pushed, 0.f, m_ring->size().height / 2) * m_direction);
  // The flag is stored before the call, so the handler already reads the new isHeld().
  if (std::exchange(m_isHeld, isHeld) != isHeld) m_onChange(isHeld);
}
