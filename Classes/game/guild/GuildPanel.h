#pragma once
// The player's own guild: its crest, its notice and its members. The chairman writes the notice
// here; it is sent when he closes the panel.

#include "Classes/ProtoDescCpp/CSGuildMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "engine/ui/TextField.h"

class GuildMemberItem : public BaseLayout {
public:
  GuildMemberItem() : BaseLayout("ui_v2/GuildMemberItemUI.ExportJson") {}

  void updateUI(const vmsg::CSGuildMember& member);

private:
  void initUI() override;
};

class GuildPanel : public BasePanel {
public:
  GuildPanel() : BasePanel("ui_v2/GuildPanelUI.ExportJson", {.backgroundImage = true}) {}

  // From what GuildControl holds.
  void updateGuildInfo();

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;
  void show(const vmsg::CSGuildInfoRsp& guild);
  void openAdministration();

  Child<eng::ui::TextField> m_notice{*this, "guild_notice_input_txt"};
  Child<eng::ui::ListView> m_members{*this, "member_list"};
};
