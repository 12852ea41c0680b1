#pragma once
// The operator's notice to all players: the file "notice", which an update may replace.

#include "Classes/basic/panel/BasePanel.h"

class NoticePanel : public BasePanel {
public:
  NoticePanel() : BasePanel("ui_v2/NoticePanelUI.ExportJson") {}

  // Breaks lines that have more characters.
  static std::string limitWidth(const std::string& text, size_t characters);

private:
  void initUI() override;

  Child<eng::ui::ScrollView> m_scroll{*this, "notice_scroll"};
  Child<eng::ui::Label> m_text{*this, "notice_txt"};
};
