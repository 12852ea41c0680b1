#pragma once
// The list of the mails, the unread ones first. A tap opens one; two buttons take all that is
// attached and clear away what is done with.

#include "Classes/ProtoDescCpp/CSMailMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class MailListItem : public BaseLayout {
public:
  MailListItem() : BaseLayout("ui_v2/mail_item_ui.ExportJson") {}

  void updateMailInfo(const vmsg::CSMail& mail);
};

class MailUIPanel : public BasePanel {
public:
  MailUIPanel() : BasePanel("ui_v2/mail_panel.ExportJson", {.sound = 7}) {}

  // From what MailControl holds.
  void updateUI();

private:
  void initUI() override;
  void onOpen() override;
  void query() override;
  void onClose() override;
  void openMail(eng::ui::ListView& list, int row);
  void doGetAllAttach();
  void deleteOld();

  std::vector<vmsg::CSMail> m_listed;
  Child<eng::ui::ListView> m_list{*this, "table"};
  Child<eng::ui::Label> m_count{*this, "num_tip_txt"};
  Child<eng::ui::Label> m_noMails{*this, "empty_txt"};
};
