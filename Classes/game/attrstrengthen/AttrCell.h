#pragma once
// One elemental attribute in the carousel: its icon and its level. The chosen one is larger, and
// only that one takes taps.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/rules/Elements.h"

class AttrCell : public BaseLayout {
public:
  // It looks like the pattern.
  AttrCell(const eng::ui::Layout& pattern, rules::ElementAttr attr);

  static std::string nameOf(rules::ElementAttr attr);
  static std::string iconOf(rules::ElementAttr attr);

  rules::ElementAttr attr() const { return m_attr; }
  void updateUI(uint32_t level);
  void selected(bool isSelected);

private:
  const rules::ElementAttr m_attr;
  Child<eng::ui::Image> m_icon{*this, "attr_icon_img"};
  Child<eng::ui::Label> m_level{*this, "cell_level_txt"};
};
