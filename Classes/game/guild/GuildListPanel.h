#pragma once
// The guilds that a player may apply to, with the ways to search one by its name and to found his
// own.

#include "Classes/ProtoDescCpp/CSGuildMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class GuildListItem : public BaseLayout {
public:
  GuildListItem() : BaseLayout("ui_v2/GuildListItemUI.ExportJson") {}

  void updateUI(const vmsg::CSGuildBrief& guild);

private:
  void initUI() override { whenTapped(*m_join, &GuildListItem::applyOrWithdraw); }
  void applyOrWithdraw();

  uint64_t m_guildID = 0;
  Child<eng::ui::Button> m_join{*this, "join_btn"};
};

class GuildListPanel : public BasePanel {
public:
  GuildListPanel() : BasePanel("ui_v2/GuildListPanelUI.ExportJson", {.backgroundImage = true}) {}

  // From what GuildControl holds.
  void updateGuildList();
  // This one alone.
  void updateFindGuild(const vmsg::CSGuildBrief& guild);
  void refresh() override;

private:
  void initUI() override;
  void onOpen() override;
  void askForList();
  void findOrShowAll();

  bool m_showsFound = false;
  Child<eng::ui::ListView> m_list{*this, "guild_list"};
  Child<eng::ui::Button> m_find{*this, "find_btn"};
  Child<eng::ui::Label> m_noGuilds{*this, "empty_list_tip_txt"};
};
