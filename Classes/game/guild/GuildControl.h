#pragma once
// The guild. A player without one looks at the list, applies or founds his own; a member sees its
// people and runs it as far as his privilege goes. Keeps the answers and the seven panels.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/guild/GuildObj.h"
#include "Classes/game/guild/GuildProxy.h"

class GuildAdminPanel;
class GuildCreatePanel;
class GuildFindPanel;
class GuildJoinReplyPanel;
class GuildListPanel;
class GuildMemberAdminPanel;
class GuildPanel;

class GuildControl {
public:
  GuildProxy& getProxy() { return m_proxy; }

  // The player's own guild, or the list when he has none.
  void openGuild();
  GuildListPanel& getGuildListPanel();
  GuildCreatePanel& getGuildCreatePanel();
  GuildFindPanel& getGuildFindPanel();
  GuildPanel& getGuildPanel();
  GuildAdminPanel& getGuildAdminPanel();
  GuildMemberAdminPanel& getGuildMemberAdminPanel();
  GuildJoinReplyPanel& getGuildJoinReplyPanel();

  const vmsg::CSQueryGuildLstRsp& getGuildListInfo() const { return m_data.list; }
  const vmsg::CSGuildInfoRsp& getGuildInfo() const { return m_data.own; }
  const vmsg::CSAllGuildReqRsp& getAllGuildRqst() const { return m_data.applications; }
  const vmsg::CSMyGuildReqRsp& getMyGuildRqst() const { return m_data.appliedTo; }
  const vmsg::CSOtherGuildRsp& getOtherGuildInfo() const { return m_data.other; }
  bool isGuildApplied(uint64_t guildID) const;
  // Of the guilds that are listed.
  unsigned getAppliedGuildCnt() const;
  // The player's own, a GuildPriviType; 0 when he is not among the members.
  uint32_t getMemberPrivilege() const;
  void changeNotice(const std::string& notice);

  // --- The server's answers
  void onList(const vmsg::CSQueryGuildLstRsp& list);
  void onFound(const vmsg::CSGuildSearchRsp& found);
  void onCreated(const vmsg::CSGuildInfoRsp& guild);
  void onGuild(const vmsg::CSGuildInfoRsp& guild);
  void onApplications(const vmsg::CSAllGuildReqRsp& applications);
  void onAppliedTo(const vmsg::CSMyGuildReqRsp& guilds) { m_data.appliedTo = guilds; }
  void onOtherGuild(const vmsg::CSOtherGuildRsp& guild) { m_data.other = guild; }
  void onLeft();
  // What others have decided: the player is in, or out.
  void onNews(const vmsg::CSGuildStatNotify& news);

private:
  void closeMembersPanels();

  GuildProxy m_proxy;
  GuildObj m_data;
  struct {
    OnDemand<GuildListPanel> list;
    OnDemand<GuildCreatePanel> create;
    OnDemand<GuildFindPanel> find;
    OnDemand<GuildPanel> guild;
    OnDemand<GuildAdminPanel> admin;
    OnDemand<GuildMemberAdminPanel> memberAdmin;
    OnDemand<GuildJoinReplyPanel> joinReply;
  } m_panels;
};
