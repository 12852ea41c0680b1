/*
 * Stacks a full progress bar on its background; change rate {1, 0} lets only its width follow the
 * percentage.
 */
#include "Classes/game/role/CBloodBar.h"

using namespace eng;

CBloodBar::CBloodBar(std::string_view front, std::string_view background)
    : m_bar(make<ProgressNode>(make<Sprite>(front))) {
  m_bar->setKind(ProgressNode::Kind::Bar);
  m_bar->setMidpoint({0, 1});
  m_bar->setChangeRate({1, 0});
  m_bar->setPercent(100);
  add(make<Sprite>(background), 0);
  add(m_bar, 1);
}
