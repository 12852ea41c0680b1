#pragma once
// One day in the sign-in's list: its first two presents, and a button that is dim once the day is
// signed and bright when it is today's turn.

#include "Classes/basic/widget/Thing.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "engine/base/Log.h"

class SignInListItem : public BaseLayout {
public:
  SignInListItem() : BaseLayout("ui_v2/sign_in_list_item_ui.ExportJson") {}
  ~SignInListItem() override { eng::log("destroy SignInListItem"); }

  // Days are counted from 1; one that the table lacks has none.
  static Things awardsOf(unsigned day);

  void setInfo(unsigned day, bool isSigned);
  void setTodayCanSign(eng::Handler<> sign);

private:
  ThingSlot m_cells[2]{{*this, "cell_0_bg"}, {*this, "cell_1_bg"}};
  Child<eng::ui::Button> m_button{*this, "sign_btn"};
};
