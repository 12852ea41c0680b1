#pragma once
// A number of digit pictures that stands in for a label of the layout, on its place and its anchor.
//
//   DigitLabel m_score{*this, "score_txt", 19};
//   m_score.show(score);
//   m_score->rollNumFromTo(0, score, 0, 30);

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/widget/ImageNumber.h"

class DigitLabel {
public:
  DigitLabel(BaseLayout& owner, const char* label, unsigned digitSet)
      : m_label(owner, label), m_digitSet(digitSet) {}

  void show(uint64_t number) { (*this)->setNum(std::to_string(number)); }
  ImageNumber* operator->();

private:
  Child<eng::ui::Label> m_label;
  unsigned m_digitSet;
  eng::Ref<ImageNumber> m_number;
};
