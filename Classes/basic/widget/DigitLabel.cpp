/*
 * Builds the digit pictures on first use and hides the label they replace.
 */
#include "Classes/basic/widget/DigitLabel.h"

ImageNumber* DigitLabel::operator->() {
  eng::ui::Label& label = *m_label;  // may build the layout, whose initUI() may come here
  if (m_number) return m_number;
  m_number = eng::make<ImageNumber>(m_digitSet);
  m_number->setName(label.name() + "_digits");
  m_number->setAnchor(label.anchor());
  // Digits are drawn around the box's lower edge, so half the height brings them level with a
  // centred label.
  m_number->setPosition(label.position() + eng::Point{0, m_number->size().height / 2});
  label.setVisible(false);
  if (label.parent()) label.parent()->add(m_number);
  return m_number;
}
