#pragma once
// One mail: its text, and the things attached, which the player takes here.

#include "Classes/ProtoDescCpp/CSMailMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/basic/widget/ThingSlot.h"

class MailInfoPanel : public BasePanel {
public:
  MailInfoPanel() : BasePanel("ui_v2/mail_info_panel.ExportJson") {}

  // Opens the panel, and asks for the mail's text unless that is known.
  void showMail(const vmsg::CSMail& mail);
  void updateMailContent();

private:
  void initUI() override;
  void onClose() override { m_mailID = 0; }
  void show(const vmsg::CSMail& mail, const vmsg::CSReadMailRsp& content);
  void take();

  uint64_t m_mailID = 0;
  Things m_things;
  ThingSlot m_slots[2]{{*this, "cell_0"}, {*this, "cell_1"}};
  Child<eng::ui::Button> m_take{*this, "get_btn"};
};
