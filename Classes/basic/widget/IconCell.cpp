/*
 * Shows a thing's icon and, on request, a count label that is made late. setInfo() stores the
 * thing before it passes the count on, because the label's place depends on the thing's shape.
 * Until showNumTxt() has made the label, count texts are dropped and only their colour is kept.
 */
#include "Classes/basic/widget/IconCell.h"

#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/NodeColorUtil.h"

using namespace eng;

constexpr float kWidestCount = 80;

bool IconCell::init() {
  if (!BaseLayout::init()) return false;
  setAdaptToContent(false);
  m_icon = make<ui::Image>();
  m_icon->setTouchEnabled(false);
  add(m_icon);
  return true;
}

void IconCell::setInfo(int thingType, int count, int cfgID, Color countColor) {
  m_type = thingType;
  m_count = count;
  m_cfgID = cfgID;
  // clearCell() may have hidden the icon.
  m_icon->setVisible(true);
  m_icon->setPicture(
      ItemUtils::getItemIcon(static_cast<unsigned>(thingType), static_cast<unsigned>(cfgID)));
  setNum(count, countColor);
}

// A new label starts empty, so showNumTxt() belongs before the setInfo() or setNum() whose count
// is to be seen.
void IconCell::showNumTxt(bool show) {
  if (!m_number && show) {
    m_number = makeCountLabel();
    m_number->setPosition(
        countPlace(static_cast<unsigned>(m_type), static_cast<unsigned>(m_cfgID)));
    m_number->setColor(m_color);
    NodeColorUtil::addStroke(*m_number, 1, kBlack);
    add(m_number, 1);
  }
  if (m_number) m_number->setVisible(show);
}

// A count below 1 empties the label. The stored count, which getCnt() returns, is not touched.
void IconCell::setNum(int count, Color color) {
  setNumText(count < 1 ? "" : std::to_string(count), color);
}

void IconCell::setNumText(const std::string& text, Color color) {
  m_color = color;
  if (!m_number) return;
  m_number->setColor(color);
  setFittedText(*m_number, text, kWidestCount);
  // Placed anew with the text, since the cell may now hold a thing of another shape.
  m_number->setPosition(countPlace(static_cast<unsigned>(m_type), static_cast<unsigned>(m_cfgID)));
}

Point IconCell::countPlace(unsigned thingType, unsigned cfgID) {
  return {ItemUtils::getShapeType(thingType, cfgID) == vmsg::THING_WEAPON ? 75.0f : 40.0f, -30};
}

void IconCell::clearCell() {
  m_icon->setVisible(false);
  if (m_number) m_number->setText("");
  m_type = m_count = m_cfgID = 0;
}

void IconCell::setOpacity(uint8_t opacity) {
  BaseLayout::setOpacity(opacity);
  // The checks allow a call before init() has made the icon, or while there is no label.
  if (m_icon) m_icon->setOpacity(opacity);
  if (m_number) m_number->setOpacity(opacity);
}
