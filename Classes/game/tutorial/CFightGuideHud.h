#pragma once
// The stick that takes the pad's place while the first lesson teaches to walk. Its knob goes one
// way only, up or down, and it tells no more than whether it is held.

#include "Classes/basic/panel/BaseLayout.h"

class CFightGuideHud : public BaseLayout {
public:
  // Tells whether it is held, whenever that changes.
  explicit CFightGuideHud(eng::Handler<bool> onChange) : m_onChange(std::move(onChange)) {
    buildUI();
  }

  // 1 is up, -1 down. A finger that is on it already counts only when it moves.
  void setDirect(float direction);
  float getDirect() const { return m_direction; }
  void setActive(bool isActive);
  bool isHeld() const { return m_isHeld; }
  // The ring, in the world.
  eng::Rect ringRect() const { return m_ring->worldRect(); }

private:
  void initUI() override;
  void touchEventHandler(eng::ui::Widget& area, eng::ui::TouchPhase phase);
  void resetPos() { m_knob->setPosition(0, 0); }

  eng::Handler<bool> m_onChange;
  eng::Ref<eng::ui::Image> m_ring;
  eng::Ref<eng::ui::Image> m_knob;
  float m_direction = 1;
  bool m_isHeld = false;
};
