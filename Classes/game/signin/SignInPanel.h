#pragma once
// The calendar of the daily sign-in beside the list of its presents. Today is signed in either.

#include "Classes/basic/panel/BasePanel.h"

class SignInPanel : public BasePanel {
public:
  SignInPanel() : BasePanel("ui_v2/sign_in_award_ui.ExportJson") {}

  bool isMeetAutoOpen() override;
  void updateUI();
  // The server has taken today's signature: ends the wait and floats the presents.
  void popAwardTip();

private:
  void initUI() override { whenTapped(*m_today, &SignInPanel::signIn); }
  void onOpen() override { updateUI(); }
  void updateDayInfo(unsigned signedDays, bool canSign);
  void updateList(unsigned signedDays, bool canSign);
  void signIn();

  Child<eng::ui::Layout> m_marks{*this, "marks_layout"};
  Child<eng::ui::Image> m_today{*this, "today_sign_in"};
  Child<eng::ui::ListView> m_table{*this, "table"};
};
