/*
 * Shows one guild member and sends the request to change his rank or to remove him.
 * openWithMemberInfo keeps the member's number and whether he is an officer, and both buttons work
 * from these kept values, so the panel has to be opened through it. Each button closes the panel
 * and then sends; nothing is changed here, as the member list is asked for anew when the server
 * answers.
 */
#include "Classes/game/guild/GuildMemberAdminPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/guild/GuildLook.h"

using namespace eng;

namespace {

enum Nouns { NOUN_PROMOTE = 3014, NOUN_DEMOTE = 3015 };
constexpr float kNameWidth = 400;

}  // namespace

void GuildMemberAdminPanel::initUI() {
  whenTapped("change_privilege_btn", &GuildMemberAdminPanel::changePrivilege);
  whenTapped("kick_out_btn", &GuildMemberAdminPanel::kickOut);
}

void GuildMemberAdminPanel::openWithMemberInfo(const vmsg::CSGuildMember& member) {
  const vmsg::CSGuildMemberBrief& brief = member.brief();
  m_uin = static_cast<uint32_t>(brief.uin());
  m_isOfficer = brief.type() == vmsg::GUILD_OFFICER;
  open();
  setFittedText(widget<ui::Label>("name_txt"), brief.name(), kNameWidth);
  widget<ui::Label>("level_val_txt").setText(intToString(brief.level()));
  widget<ui::Label>("privilege_val_txt").setText(privilegeName(brief.type()));
  widget<ui::Label>("last_login_val_txt").setText(getLastLoginText(member.lastlogin()));
  // The title and changePrivilege both go by m_isOfficer, so the button does what it says: an
  // officer is offered demotion, anyone else promotion.
  widget<ui::Button>("change_privilege_btn")
      .setTitle(NounStr(m_isOfficer ? NOUN_DEMOTE : NOUN_PROMOTE));
}

void GuildMemberAdminPanel::changePrivilege() {
  close();
  the<GuildControl>().getProxy().sendGuildChgPriviRqst(
      m_uin, m_isOfficer ? vmsg::GUILD_MEMBER : vmsg::GUILD_OFFICER);
}

void GuildMemberAdminPanel::kickOut() {
  close();
  the<GuildControl>().getProxy().sendGuildKickRqst(m_uin);
}
