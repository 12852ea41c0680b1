/*
 * Draws a small badge that is either a plain mark or one with a number.
 */
#include "Classes/game/city/Badge.h"

using namespace eng;

bool Badge::init() {
  if (!Widget::init()) return false;
  m_image = make<ui::Image>();
  m_number = make<ui::Label>("", Font{"fonts/vondufont.ttf", 20});
  add(m_image);
  add(m_number, 1);
  // Needs both children, so it comes after they are made.
  setStat(Numbered);
  return true;
}

void Badge::setStat(Kind kind) {
  m_kind = kind;
  m_image->setPicture(kind == Numbered ? "share/badge_x.png" : "share/badge.png");
  m_number->setEnabled(kind == Numbered);
}

void Badge::setNum(unsigned number) {
  // 99 is still written out, 100 becomes "!"; the plain kind ignores the number.
  if (m_kind == Numbered) m_number->setText(number > 99 ? "!" : std::to_string(number));
}
