/*
 * Centres the tip across the screen, three fifths of the way up, and adds it as a child.
 */
#include "Classes/game/fight/hud/CNextStageTipLayer.h"

#include "engine/app/View.h"

void CNextStageTipLayer::initUI() {
  const eng::Size screen = eng::view().visibleSize();
  m_tip->setPosition((screen.width - m_tip->size().width) / 2, screen.height * 3 / 5);
  add(m_tip);
}
