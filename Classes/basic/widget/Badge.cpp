/*
 * Shows a picture with a label above it. The kind chooses the picture and whether the label is
 * enabled, and setNum() has an effect only while the kind is Numbered.
 */
#include "Classes/basic/widget/Badge.h"

#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Fonts.h"

using namespace eng;

bool Badge::init() {
  if (!Widget::init()) return false;
  m_image = make<ui::Image>();
  m_number = make<ui::Label>("", textFont(20));
  add(m_image);
  add(m_number, 1);
  // Comes after both children are made, because setStat() uses them.
  setStat(Numbered);
  return true;
}

void Badge::setStat(Kind kind) {
  m_kind = kind;
  m_image->setPicture(kind == Numbered ? "share/badge_x.png" : "share/badge.png");
  m_number->setEnabled(kind == Numbered);
}

void Badge::setNum(unsigned number) {
  // 99 is still written out, 100 becomes "!".
  if (m_kind == Numbered) m_number->setText(number > 99 ? "!" : std::to_string(number));
}

void showMark(ui::Widget& widget, bool isShown, Point place) {
  CToolUtils::badgeWidgetWithPoint(widget, isShown, widget.size().width * place.x,
                                   widget.size().height * place.y);
}
