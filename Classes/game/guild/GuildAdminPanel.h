#pragma once
// The guild's office: the members by their last login, and what the player's privilege lets him do.
// A tap on a member of lower rank opens his administration.

#include "Classes/ProtoDescCpp/CSGuildMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class GuildAdminMemberItem : public BaseLayout {
public:
  GuildAdminMemberItem() : BaseLayout("ui_v2/GuildAdminMemberItemUI.ExportJson") {}

  void setInfo(const vmsg::CSGuildMember& member);

private:
  void initUI() override { whenTapped(*this, &GuildAdminMemberItem::administer); }
  void administer();

  vmsg::CSGuildMember m_member;
};

class GuildAdminPanel : public BasePanel {
public:
  GuildAdminPanel() : BasePanel("ui_v2/GuildAdminPanelUI.ExportJson", {.backgroundImage = true}) {}

  // From what GuildControl holds.
  void updateUI();

private:
  void initUI() override { whenTapped("back_btn", &GuildAdminPanel::goBack); }
  void onOpen() override;
  void addOperation(const char* name, int noun, void (GuildAdminPanel::*act)());
  void goBack();
  void reply();
  void leave();
  void askToDismiss();
  void dismiss();

  Child<eng::ui::ListView> m_members{*this, "member_list"};
  Child<eng::ui::ListView> m_operations{*this, "operation_list"};
  Child<eng::ui::Label> m_tapHint{*this, "tap_hint_txt"};
  Child<eng::ui::Button> m_pattern{*this, "operate_btn"};
};
