/*
 * Puts a hero and his disc into one hovering container, so that both bob together while the cell
 * itself is moved from outside.
 */
#include "Classes/game/login/view/UFOCell.h"

#include "Classes/game/login/view/RoleBackdrop.h"

using namespace eng;

bool UFOCell::init() {
  if (!BaseLayout::init()) return false;
  setTouchEnabled(false);
  m_container = make<ui::Layout>();
  m_container->add(make<ui::Image>("start/ufo.png"));
  add(m_container);
  hover(*m_container);
  return true;
}

void UFOCell::updateRole(uint32_t playerID) {
  // Keeps the present hero, whose animation would otherwise start afresh.
  if (getPlayerID() == playerID) return;
  if (m_role) m_container->remove(m_role);
  // A new hero only stands until selected(true) is called.
  m_role = make<ShowRole>(playerID);
  m_container->add(m_role, 1);
}

void UFOCell::selected(bool on) {
  if (!m_role) return;
  if (on)
    m_role->play();
  else
    m_role->stop();
}
