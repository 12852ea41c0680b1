#pragma once
// A number that appears like on a slot machine: a short roll of random digits, then the value.

#include "engine/ui/Controls.h"

class CRollNumber : public eng::ui::Widget {
public:
  static eng::Ref<CRollNumber> createWithProperty(const std::string& text,
                                                  const std::string& characterMap,
                                                  eng::Size itemSize, char first);
  bool init() override;

  void showNumWithAction(unsigned value, int rounds);
  void setLabelAnchorPoint(eng::Point anchor) { m_label->setAnchor(anchor); }
  const std::string& text() const { return m_label->text(); }

private:
  void roll();

  eng::Ref<eng::ui::AtlasLabel> m_label;
  unsigned m_value = 0;
  int m_rounds = 0;
  int m_round = 0;
};
