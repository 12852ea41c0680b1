/*
 * Shows either all guilds or the one that a search has found, and m_showsFound tells which.
 * Opening the panel asks for the list and repeats that on a timer; the answer comes back through
 * GuildControl, which calls updateGuildList(). The rows read the player's guild and his
 * applications when they are filled, so a change shows up in them with the next filling. The find
 * button serves both views: it opens the search, or leads back to the full list.
 */
#include "Classes/game/guild/GuildListPanel.h"

#include <span>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/guild/GuildLook.h"
#include "Classes/game/guild/GuildNamePanels.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Limits.h"

using namespace eng;

namespace {

enum Nouns {
  NOUN_ALL_GUILDS = 3001,
  NOUN_APPLY = 3002,
  NOUN_WITHDRAW = 3004,
  NOUN_SEARCH = 3005,
};
constexpr int kTooManyApplicationsText = 313;
constexpr float kNameWidth = 560;
constexpr float kSecondsBetweenQueries = 300;

GuildControl& guilds() { return the<GuildControl>(); }

}  // namespace

// --- A row

void GuildListItem::updateUI(const vmsg::CSGuildBrief& guild) {
  m_guildID = guild.guildid();
  widget<ui::Image>("guild_level_img").setPicture(guildLevelPicture(guild.level()));
  setFittedText(widget<ui::Label>("guild_name_txt"), guild.guildname(), kNameWidth);
  widget<ui::Label>("guild_notice_txt").setText(guild.notice());
  widget<ui::Label>("guild_size_txt")
      .setText(intToString(guild.membernum()) + "/" + intToString(rules::kGuildSize));

  const uint64_t ownGuild = the<UserObj>().info.guildID;
  const bool isOwn = ownGuild == m_guildID;
  const bool isFull = guild.membernum() >= rules::kGuildSize;
  // Applying is only for a player without a guild, and only where there is room.
  m_join->setEnabled(ownGuild == 0 && !isFull);
  m_join->setTitle(NounStr(guilds().isGuildApplied(m_guildID) ? NOUN_WITHDRAW : NOUN_APPLY));

  auto& stamp = widget<ui::Image>("guild_stat_img");
  // The stamp marks the player's own guild or a full one; if both hold, his own wins.
  stamp.setEnabled(isOwn || isFull);
  stamp.setPicture(isOwn ? "guild/text_my_guild.png" : "guild/text_guild_full.png");
}

// The answer brings a new list, with a new button.
void GuildListItem::applyOrWithdraw() {
  // Blocks a second tap while the request is on its way. The title below changes at once, ahead of
  // the answer.
  m_join->setTouchEnabled(false);
  if (guilds().isGuildApplied(m_guildID)) {
    m_join->setTitle(NounStr(NOUN_APPLY));
    guilds().getProxy().sendGuildDelMyJoinRqst(m_guildID);
  } else if (guilds().getAppliedGuildCnt() < rules::kMostGuildApplications) {
    m_join->setTitle(NounStr(NOUN_WITHDRAW));
    guilds().getProxy().sendGuildJoinRqst(m_guildID);
  } else {
    the<CommonDialog>().ask(TextStr(kTooManyApplicationsText), {});
  }
}

// --- The panel

void GuildListPanel::initUI() {
  whenTapped("back_btn", &GuildListPanel::close);
  whenTapped(*m_find, &GuildListPanel::findOrShowAll);
  whenTapped("guild_btn", [] { guilds().getGuildCreatePanel().open(); });
  m_find->setTitle(NounStr(NOUN_SEARCH));
  m_noGuilds->setVisible(false);
}

void GuildListPanel::onOpen() {
  // The timer calls askForList() directly, so the repeated queries, five minutes apart, show no
  // loading sign; only refresh() does.
  schedule(kSecondsBetweenQueries, {this, &GuildListPanel::askForList});
  refresh();
}

void GuildListPanel::askForList() { guilds().getProxy().sendQueryGuildListRqst(); }

void GuildListPanel::refresh() {
  showLoading();
  askForList();
}

void GuildListPanel::updateGuildList() {
  const auto& all = guilds().getGuildListInfo().guildlst();
  refillList<GuildListItem>(*m_list, all, &GuildListItem::updateUI);
  // Each new list ends the view of a found guild, so the flag and the button's title are set back
  // together.
  m_showsFound = false;
  m_noGuilds->setVisible(all.empty());
  m_find->setTitle(NounStr(NOUN_SEARCH));
  // With no guilds there is nothing to search, while founding one stays open to a player without a
  // guild.
  setUsable(*m_find, !all.empty());
  widget<ui::Button>("guild_btn").setEnabled(the<UserObj>().info.guildID == 0);
}

void GuildListPanel::updateFindGuild(const vmsg::CSGuildBrief& guild) {
  // The single guild is wrapped as a range of one, so that it goes through the same row code as
  // the full list.
  fillList<GuildListItem>(*m_list, std::span(&guild, 1), &GuildListItem::updateUI);
  m_showsFound = true;
  m_find->setTitle(NounStr(NOUN_ALL_GUILDS));
}

void GuildListPanel::findOrShowAll() {
  // The way back uses the list that GuildControl still holds, without asking the server again.
  if (m_showsFound) return updateGuildList();
  guilds().getGuildFindPanel().open();
}
