/*
 * Builds the office from the guild that GuildControl holds. updateUI() fills the member rows and
 * picks the operation buttons by the player's privilege; it runs on opening, and again when
 * GuildControl receives the guild while the panel is open. A tapped row leads on to that member's
 * administration if canAdminister() allows it. The buttons open another panel, or close this one
 * and send a request.
 */
#include "Classes/game/guild/GuildAdminPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/guild/GuildJoinReplyPanel.h"
#include "Classes/game/guild/GuildLook.h"
#include "Classes/game/guild/GuildMemberAdminPanel.h"
#include "Classes/game/guild/GuildPanel.h"

using namespace eng;

namespace {

enum Nouns {
  NOUN_REPLY = 3010,
  NOUN_LEAVE = 3011,
  NOUN_DISMISS = 3012,
};
constexpr int kDismissText = 306;
constexpr float kNameWidth = 340;

GuildControl& guilds() { return the<GuildControl>(); }

// Nobody does so with the chairman or with an equal.
bool canAdminister(const vmsg::CSGuildMember& member) {
  const uint32_t own = guilds().getMemberPrivilege();
  const uint32_t other = member.brief().type();
  // The player's own row is refused too, because the privilege in it equals his own.
  return other != vmsg::GUILD_CHAIRMAN && own != vmsg::GUILD_MEMBER && own != other;
}

}  // namespace

void GuildAdminMemberItem::setInfo(const vmsg::CSGuildMember& member) {
  m_member = member;
  setFittedText(widget<ui::Label>("name_txt"), member.brief().name(), kNameWidth);
  widget<ui::Label>("level_txt").setText(intToString(member.brief().level()));
  widget<ui::Label>("privilege_txt").setText(privilegeName(member.brief().type()));
  widget<ui::Label>("last_login_txt").setText(getLastLoginText(member.lastlogin()));
}

void GuildAdminMemberItem::administer() {
  // Judged at the tap, with the privilege that GuildControl holds by then and the member as the
  // row was filled.
  if (canAdminister(m_member)) guilds().getGuildMemberAdminPanel().openWithMemberInfo(m_member);
}

void GuildAdminPanel::onOpen() {
  m_members->removeAllItems();
  updateUI();
}

void GuildAdminPanel::updateUI() {
  const vmsg::CSGuildInfoRsp& guild = guilds().getGuildInfo();
  widget<ui::Image>("guild_level_img").setPicture(guildLevelPicture(guild.guildbrief().level()));
  const auto& all = guild.guildmemberlst();
  // Sorted in a copy, since GuildControl lends its answer as const. The latest login comes first,
  // and members with equal times keep the order in which they came.
  std::vector<vmsg::CSGuildMember> members(all.begin(), all.end());
  std::ranges::stable_sort(members, std::greater(), &vmsg::CSGuildMember::lastlogin);
  refillList<GuildAdminMemberItem>(*m_members, members, &GuildAdminMemberItem::setInfo);
  // The hint shows only if at least one row would react to a tap.
  m_tapHint->setVisible(std::ranges::any_of(members, canAdminister));

  const uint32_t privilege = guilds().getMemberPrivilege();
  // Emptied first, because updateUI() can run repeatedly while the panel is open and
  // addOperation() only appends.
  m_operations->removeAllItems();
  if (privilege != vmsg::GUILD_MEMBER)
    addOperation("reply_btn", NOUN_REPLY, &GuildAdminPanel::reply);
  // The chairman can reply and dismiss but not leave, a plain member can only leave, and a
  // privilege between them gives reply and leave.
  if (privilege == vmsg::GUILD_CHAIRMAN)
    addOperation("dismiss_btn", NOUN_DISMISS, &GuildAdminPanel::askToDismiss);
  else
    addOperation("leave_btn", NOUN_LEAVE, &GuildAdminPanel::leave);
}

void GuildAdminPanel::addOperation(const char* name, int noun, void (GuildAdminPanel::*act)()) {
  const Ref<ui::Widget> copy = m_pattern->clone();
  // The cast relies on clone() keeping the type of m_pattern, which is a button.
  auto& button = static_cast<ui::Button&>(*copy);
  button.setName(name);
  button.setTitle(NounStr(noun));
  button.setVisible(true);
  whenTapped(button, act);
  m_operations->addItem(copy);
}

void GuildAdminPanel::goBack() {
  close();
  guilds().getGuildPanel().open();
}

void GuildAdminPanel::reply() { guilds().getGuildJoinReplyPanel().open(); }

void GuildAdminPanel::leave() {
  close();
  guilds().getProxy().sendGuildLeaveRqst();
}

void GuildAdminPanel::askToDismiss() {
  // Nothing is sent yet: dismiss() is handed to the dialog, and only that closes the panel and
  // sends the request.
  the<CommonDialog>().ask(TextStr(kDismissText), {this, &GuildAdminPanel::dismiss});
}

void GuildAdminPanel::dismiss() {
  close();
  guilds().getProxy().sendGuildDismissRqst();
}
