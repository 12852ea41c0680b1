/*
 * Keeps the server's latest guild answers and passes them on to the panels. An answer is stored
 * first and then announced to the panels that are open, which read it back through the getters; a
 * closed panel misses the call and finds the data here later. The player's guild id lives in
 * UserObj and is written through setGuildID(), so that the chat follows each change. Joining,
 * leaving and being put out also close the panels that no longer fit.
 */
#include "Classes/game/guild/GuildControl.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/guild/GuildAdminPanel.h"
#include "Classes/game/guild/GuildJoinReplyPanel.h"
#include "Classes/game/guild/GuildListPanel.h"
#include "Classes/game/guild/GuildMemberAdminPanel.h"
#include "Classes/game/guild/GuildNamePanels.h"
#include "Classes/game/guild/GuildPanel.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"

using eng::log;

namespace {

enum Texts { TEXT_JOINED = 308, TEXT_KICKED = 309, TEXT_DISMISSED = 310 };

UserInfo& player() { return the<UserObj>().info; }

void setGuildID(uint64_t guildID) {
  // Stored before the chat is told, since followGuild() is given no id.
  player().guildID = guildID;
  the<ChatControl>().followGuild();
  log("[trace]GuildControl::onRecvMsg, update guild id %llu",
      static_cast<unsigned long long>(guildID));
}

}  // namespace

void GuildControl::openGuild() {
  if (player().guildID != 0) return getGuildPanel().open();
  getGuildListPanel().open();
}

GuildListPanel& GuildControl::getGuildListPanel() { return m_panels.list.get(); }
GuildCreatePanel& GuildControl::getGuildCreatePanel() { return m_panels.create.get(); }
GuildFindPanel& GuildControl::getGuildFindPanel() { return m_panels.find.get(); }
GuildPanel& GuildControl::getGuildPanel() { return m_panels.guild.get(); }
GuildAdminPanel& GuildControl::getGuildAdminPanel() { return m_panels.admin.get(); }
GuildMemberAdminPanel& GuildControl::getGuildMemberAdminPanel() {
  return m_panels.memberAdmin.get();
}
GuildJoinReplyPanel& GuildControl::getGuildJoinReplyPanel() { return m_panels.joinReply.get(); }

bool GuildControl::isGuildApplied(uint64_t guildID) const {
  return std::ranges::count(m_data.list.guildreqlst(), guildID) > 0;
}

unsigned GuildControl::getAppliedGuildCnt() const {
  // Applications to guilds outside the list don't count: with applications to 5, 7 and 9 and a
  // list of 5, 7 and 8, the result is 2.
  return static_cast<unsigned>(std::ranges::count_if(
      m_data.list.guildlst(),
      [this](const vmsg::CSGuildBrief& guild) { return isGuildApplied(guild.guildid()); }));
}

uint32_t GuildControl::getMemberPrivilege() const {
  // Found by the player's uin in the held guild, so it is 0 before the first answer and again
  // after closeMembersPanels() has cleared that guild.
  for (const vmsg::CSGuildMember& member : m_data.own.guildmemberlst()) {
    if (member.brief().uin() == player().uin) return member.brief().type();
  }
  return 0;
}

// The panel may show it again before the server does, and sends what it has shown.
void GuildControl::changeNotice(const std::string& notice) {
  m_data.own.set_notice(notice);
  m_proxy.sendGuildChgNoticeRqst(notice);
}

// --- The server's answers

void GuildControl::onList(const vmsg::CSQueryGuildLstRsp& list) {
  BasePanel::closeLoading();  // the news that he has joined may have closed the list meanwhile
  m_data.list = list;
  m_panels.list.ifOpen(&GuildListPanel::updateGuildList);
}

void GuildControl::onFound(const vmsg::CSGuildSearchRsp& found) {
  // The found guild is not kept here; it goes straight to the list panel, and is dropped if that
  // is closed.
  m_panels.list.ifOpen(&GuildListPanel::updateFindGuild, found.guildbrief());
}

void GuildControl::onCreated(const vmsg::CSGuildInfoRsp& guild) {
  m_panels.list.ifOpen(&BasePanel::close);
  // Opened before onGuild(), whose ifOpen() would otherwise pass the guild panel by and leave it
  // without the new guild.
  getGuildPanel().open();
  onGuild(guild);
  the<LoginControl>().getProxy().sendQueryPlayerInfoRqst(player().uin);
}

void GuildControl::onGuild(const vmsg::CSGuildInfoRsp& guild) {
  setGuildID(guild.guildbrief().guildid());
  // Must be replaced before the panels are told, because the admin panel's updateUI() takes the
  // guild and the privilege from here.
  m_data.own = guild;
  m_panels.guild.ifOpen(&GuildPanel::updateGuildInfo);
  m_panels.admin.ifOpen(&GuildAdminPanel::updateUI);
}

void GuildControl::onApplications(const vmsg::CSAllGuildReqRsp& applications) {
  m_data.applications = applications;
  m_panels.joinReply.ifOpen(&GuildJoinReplyPanel::updateUI);
}

void GuildControl::onLeft() {
  setGuildID(0);
  closeMembersPanels();
}

void GuildControl::onNews(const vmsg::CSGuildStatNotify& news) {
  // Taken from the news whatever its reason; a reason without a case below changes nothing but the
  // id.
  setGuildID(news.guildid());
  log("[trace]GuildControl::onRecvMsg, reason %u", news.reason());
  switch (news.reason()) {
    case vmsg::GUILD_STAT_JOINED:
      // The list is for players without a guild. The new guild's own data is not part of this
      // news, so m_data.own stays as it was until onGuild().
      m_panels.list.ifOpen(&BasePanel::close);
      return the<CommonDialog>().show(TextStr(TEXT_JOINED));
    case vmsg::GUILD_STAT_KICKED:
      closeMembersPanels();
      return the<CommonDialog>().show(TextStr(TEXT_KICKED));
    case vmsg::GUILD_STAT_DISMISSED:
      closeMembersPanels();
      return the<CommonDialog>().show(TextStr(TEXT_DISMISSED));
  }
}

// Nothing of the former guild shows when the player is in the next one.
void GuildControl::closeMembersPanels() {
  // Clearing the guild also makes getMemberPrivilege() return 0, so no right from the old guild
  // outlasts it.
  m_data.own.Clear();
  m_panels.guild.ifOpen(&BasePanel::close);
  m_panels.admin.ifOpen(&BasePanel::close);
  m_panels.memberAdmin.ifOpen(&BasePanel::close);
  m_panels.joinReply.ifOpen(&BasePanel::close);
}
