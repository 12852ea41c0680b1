/*
 * Fills the panel of the player's own guild and the rows of its members. Opening shows at once
 * what GuildControl holds and asks the server for news; updateGuildInfo then ends the loading
 * display and shows the data again through the same method. Closing hands the text of the notice
 * field to GuildControl when the player is the chairman.
 */
#include "Classes/game/guild/GuildPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/HeroHead.h"
#include "Classes/game/guild/GuildAdminPanel.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/guild/GuildLook.h"
#include "Classes/game/guild/fight/GuildFights.h"
#include "Classes/game/login/UserObj.h"

using namespace eng;

namespace {

constexpr float kMemberNameWidth = 340;
constexpr float kGuildNameWidth = 370;

GuildControl& guilds() { return the<GuildControl>(); }

}  // namespace

void GuildMemberItem::initUI() {
  // The request names nobody, so the row does not need to remember its member.
  whenTapped("impeach_btn", [] { guilds().getProxy().sendGuildImpeachRqst(); });
}

void GuildMemberItem::updateUI(const vmsg::CSGuildMember& member) {
  const vmsg::CSGuildMemberBrief& brief = member.brief();
  setFittedText(widget<ui::Label>("player_name_txt"), brief.name(), kMemberNameWidth);
  widget<ui::Label>("privilege_txt").setText(privilegeName(brief.type()));
  widget<ui::AtlasLabel>("player_level_txt").setText(intToString(brief.level()));
  showHeroHead(widget<ui::Image>("head_img"), brief.showid());
  // Only the chairman's row has a working button, and not when the chairman is the player himself.
  // It is set both ways on every update, so a row holds no state from an earlier member.
  widget<ui::Button>("impeach_btn")
      .setEnabled(brief.type() == vmsg::GUILD_CHAIRMAN && brief.uin() != the<UserObj>().info.uin);
}

void GuildPanel::initUI() {
  whenTapped("back_btn", &GuildPanel::close);
  whenTapped("daily_act_btn", [] { guildFights::offer(); });
  whenTapped("guild_admin_btn", &GuildPanel::openAdministration);
}

void GuildPanel::onOpen() {
  m_members->removeAllItems();
  // What is held may be out of date or still empty; it fills the panel until the answer to the
  // request below arrives.
  show(guilds().getGuildInfo());
  showLoading();
  guilds().getProxy().sendGuildQueryRqst();
}

void GuildPanel::onClose() {
  // A player can be without a guild by the time the panel closes, so the guild number is tested
  // before his privilege is asked for.
  if (the<UserObj>().info.guildID != 0 && guilds().getMemberPrivilege() == vmsg::GUILD_CHAIRMAN)
    guilds().changeNotice(m_notice->text());
}

void GuildPanel::updateGuildInfo() {
  closeLoading();
  show(guilds().getGuildInfo());
}

void GuildPanel::show(const vmsg::CSGuildInfoRsp& guild) {
  const vmsg::CSGuildBrief& brief = guild.guildbrief();
  setFittedText(widget<ui::Label>("guild_name_txt"), brief.guildname(), kGuildNameWidth);
  widget<ui::Image>("guild_level_img").setPicture(guildLevelPicture(brief.level()));
  widget<ui::Label>("guild_activeness_val_txt").setText(intToString(brief.exp()));
  m_notice->setText(guild.notice());
  // The notice can be edited only by the player whose nick equals the chairman's name. onClose
  // decides by privilege instead, so a change to who may write has to be made in both places.
  m_notice->setTouchEnabled(brief.chairmanname() == the<UserObj>().info.nick);
  refillList<GuildMemberItem>(*m_members, guild.guildmemberlst(), &GuildMemberItem::updateUI);
}

void GuildPanel::openAdministration() {
  guilds().getGuildAdminPanel().open();
  close();
}
