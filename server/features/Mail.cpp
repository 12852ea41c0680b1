// The mailbox: mails arrive and grow old, are read and emptied. Other features write them with
// sendMail().

#include <algorithm>
#include <ranges>

#include "Classes/basic/table/ConstHelper.h"
#include "Classes/rules/Limits.h"
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/Lists.h"
#include "server/World.h"
#include "server/roles/Awards.h"
#include "server/roles/Mails.h"

namespace server {
namespace {

constexpr uint32_t kWelcomeCoins = 1000;
constexpr uint32_t kWelcomeMedicine = 3;

// No two roles share one: the client keeps the texts that it has read by these ids.
uint64_t idOf(const Role& role, const Mail& mail) {
  return role.player().uin() << 32 | mail.number();
}

Mail& mailOf(Role& role, uint64_t id) {
  auto& mails = *role.mutable_mails();
  const auto found =
      std::ranges::find(mails, id, [&](const Mail& mail) { return idOf(role, mail); });
  require(found != mails.end());
  return *found;
}

// Those that the client's list holds. The newest wait until there is a place for them.
auto firstMails(const Role& role) { return role.mails() | std::views::take(rules::kMostMails); }

void listMails(const Role& role, vmsg::CSQueryMailRsp& box) {
  for (const Mail& mail : firstMails(role)) {
    vmsg::CSMail& listed = *box.add_selfmaillst();
    listed.set_mailid(idOf(role, mail));
    listed.set_mailhead(mail.title());
    listed.set_sender(0);
    listed.set_remaintime(static_cast<int32_t>(endOf(mail) - now()));
    listed.set_hadread(mail.is_read());
    listed.set_hadgetattach(mail.is_taken());
    listed.set_hasattach(!mail.things().empty());
    listed.set_timestamp(static_cast<int32_t>(mail.time()));
  }
}

void queryMails(Call& call) {
  listMails(call.role(), *call.reply().mutable_mailrespond()->mutable_querymailrsp());
}

void readMail(Call& call) {
  const uint64_t id = call.request.mailrequest().readmailrqst().mailid();
  Mail& mail = mailOf(call.role(), id);
  mail.set_is_read(true);

  auto& reply = *call.reply().mutable_mailrespond()->mutable_readmailrsp();
  reply.set_mailid(id);
  reply.set_mailbody(mail.body());
  *reply.mutable_attach() = mail.things();
}

// A mail is emptied whole or not at all.
void takeThings(Call& call) {
  auto& reply = *call.reply().mutable_mailrespond()->mutable_getattachrsp();
  const auto empty = [&](const vmsg::CSOneMail& named) {
    Role role = call.role();
    Mail& mail = mailOf(role, named.mailid());
    if (!hasThingsToTake(mail)) return;
    mail.set_is_taken(true);
    for (const vmsg::CSMailAttach& thing : mail.things())
      give(role, Thing{thing.attachtype(), thing.attachcfgid(), thing.attachcnt()});
    call.role().Swap(&role);
    reply.add_mailidlst(named.mailid());
  };
  doForEach(call, call.request.mailrequest().getattachrqst().maillst(), empty);
}

void deleteDone(Call& call) {
  const auto isDone = [](const Mail& mail) {
    return mail.things().empty() ? mail.is_read() : mail.is_taken();
  };
  eraseIf(*call.role().mutable_mails(), isDone);
  listMails(call.role(), *call.reply().mutable_mailrespond()->mutable_deleteallrsp());
}

void welcome(Role& role) {
  sendMail(role, "Welcome to Vondu!",
           "Good to have you here! Take these for the road.\n\n"
           "There is more: enter the gift code WELCOME under Activities.",
           {coins(kWelcomeCoins), item(ConstHelper(CONST_MEDICINE_ITEM), kWelcomeMedicine)});
}

void dropOldMails(Role& role) {
  auto& mails = *role.mutable_mails();
  const auto isKept = [](const Mail& mail) { return endOf(mail) > now(); };
  mails.erase(mails.begin(), std::ranges::find_if(mails, isKept));
}

// By the oldest listed mails with nothing to take. What can be taken is never dropped before its
// time, and a new mail not before it was listed.
void makeRoom(Role& role) {
  auto& mails = *role.mutable_mails();
  while (mails.size() > rules::kMostMails) {
    const auto listed = firstMails(role);
    const auto empty = std::ranges::find_if_not(listed, hasThingsToTake);
    if (empty == listed.end()) return;
    mails.erase(empty);
  }
}

uint32_t newestListed(const Role& role) {
  const auto mails = firstMails(role);
  return mails.empty() ? 0 : mails.back().number();
}

// The head alone, upon which the client asks for its mails.
void tellNewMail(Turn& turn, const Role* before, const Role& role) {
  if (before && newestListed(role) <= newestListed(*before)) return;
  turn.noticeTo(role.player().uin(), vmsg::CMD_MAIL_CHANGED_NOTIFY);
}

constexpr Command kCommands[] = {
    {vmsg::CMD_MAIL_QUERY, queryMails},
    {vmsg::CMD_MAIL_READ, readMail},
    {vmsg::CMD_MAIL_GET_ATTACHMENTS, takeThings},
    {vmsg::CMD_MAIL_DELETE_ALL, deleteDone},
};

}  // namespace

Feature mailFeature() {
  return {.commands = kCommands,
          .newRole = welcome,
          .catchUp = dropOldMails,
          .settle = makeRoom,
          .changed = tellNewMail};
}

}  // namespace server
