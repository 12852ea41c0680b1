#pragma once
// One member of lower rank than the player, who is promoted, demoted or sent away here.

#include "Classes/ProtoDescCpp/CSGuildMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class GuildMemberAdminPanel : public BasePanel {
public:
  GuildMemberAdminPanel() : BasePanel("ui_v2/GuildMemberAdminPanelUI.ExportJson") {}

  void openWithMemberInfo(const vmsg::CSGuildMember& member);

private:
  void initUI() override;
  void changePrivilege();
  void kickOut();

  uint32_t m_uin = 0;
  bool m_isOfficer = false;
};
