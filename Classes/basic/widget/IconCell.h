#pragma once
// The bare icon of a thing, with its count in the corner when asked.

#include "Classes/basic/panel/BaseLayout.h"

class IconCell : public BaseLayout {
public:
  bool init() override;

  void setInfo(int thingType, int count, int cfgID, eng::Color countColor = eng::kWhite);
  // Shows in the count label, which is there from showNumTxt() on.
  void setNum(int count, eng::Color color = eng::kWhite);
  void setNumText(const std::string& text, eng::Color color);
  void showNumTxt(bool show = true);
  void clearCell();
  // Of the count's right end, seen from the icon's middle.
  static eng::Point countPlace(unsigned thingType, unsigned cfgID);

  int getType() const { return m_type; }
  int getCnt() const { return m_count; }
  int getCfgID() const { return m_cfgID; }

  void setOpacity(uint8_t opacity) override;

private:
  eng::Ref<eng::ui::Image> m_icon;
  eng::Ref<eng::ui::Label> m_number;
  eng::Color m_color = eng::kWhite;
  int m_type = 0;
  int m_count = 0;
  int m_cfgID = 0;
};
