#pragma once
// The small red mark on buttons where something waits: a number, or a plain dot. Put there by
// CToolUtils::badgeWidget() and badgeWidgetWithPoint().

#include "engine/ui/Controls.h"

class Badge : public eng::ui::Widget {
public:
  enum Kind { Numbered = 0, Plain = 1 };

  bool init() override;
  void setStat(Kind kind);
  void setNum(unsigned number);
  std::string description() const override { return "Badge"; }

private:
  eng::Ref<eng::ui::Image> m_image;
  eng::Ref<eng::ui::Label> m_number;
  Kind m_kind = Numbered;
};

// Puts the plain dot on the widget, or takes it off. Its place is in shares of the widget's size.
void showMark(eng::ui::Widget& widget, bool isShown, eng::Point place);
