#pragma once
// A speech bubble over somebody's head. Its text comes letter by letter while the bubble grows
// upward; then it floats away and removes itself.

#include <string>
#include <vector>

#include "Classes/basic/panel/BaseLayout.h"

class CBubbleDialog : public BaseLayout {
public:
  CBubbleDialog() : BaseLayout("ui_v2/bubble_dialog_ui.ExportJson") {}

  void setString(const std::string& text);

private:
  void initUI() override;
  void stepUpdate();
  void sizeChange();

  Child<eng::ui::Image> m_top{*this, "up_img"};
  Child<eng::ui::Image> m_middle{*this, "mid_img"};
  Child<eng::ui::Label> m_text{*this, "txt"};
  std::vector<std::string> m_letters;
  size_t m_shown = 0;
};
