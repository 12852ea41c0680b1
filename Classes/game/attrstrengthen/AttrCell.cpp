/*
 * Draws one elemental attribute and gives its name and icon to other panels. Both come from one
 * table row, found by the element, while the side picks the attack or the defence half.
 */
#include "Classes/game/attrstrengthen/AttrCell.h"

#include "Classes/basic/table/Text.h"

using namespace eng;

namespace {

constexpr float kSelectedScale = 1.2f;

// By MAGIC_TYPE.
constexpr struct Element {
  const char* picture;
  // The noun ids don't follow the order of the rows: poison has 3039, thunder 3038. They can't be
  // computed from the element.
  int attackNoun;
  int defenceNoun;
} kElements[rules::kElements] = {
    {"ice", 3036, 3041},          {"fire", 3037, 3042},    {"poison", 3039, 3044},
    {"biochemistry", 3040, 3045}, {"thunder", 3038, 3043},
};

// Elements count from 1, so 2 reads row 1, fire, whose attack icon is
// "attr_strengthen/icon_fire_atk.png". A 0 would read outside the table.
const Element& elementOf(rules::ElementAttr attr) { return kElements[attr.element - 1]; }

bool isAttack(rules::ElementAttr attr) { return attr.side == vmsg::ELEMENT_ATTACK; }

}  // namespace

AttrCell::AttrCell(const ui::Layout& pattern, rules::ElementAttr attr) : m_attr(attr) {
  initLayoutWithUICopy(pattern);
}

std::string AttrCell::nameOf(rules::ElementAttr attr) {
  return NounStr(isAttack(attr) ? elementOf(attr).attackNoun : elementOf(attr).defenceNoun);
}

std::string AttrCell::iconOf(rules::ElementAttr attr) {
  return std::string("attr_strengthen/icon_") + elementOf(attr).picture +
         (isAttack(attr) ? "_atk.png" : "_def.png");
}

void AttrCell::updateUI(uint32_t level) {
  m_icon->setPicture(iconOf(m_attr));
  m_level->setText("Lv." + intToString(level));
}

void AttrCell::selected(bool isSelected) {
  setTouchEnabled(isSelected);
  setScale(isSelected ? kSelectedScale : 1);
}
