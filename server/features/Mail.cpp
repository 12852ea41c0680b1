// The mailbox: mails arrive and grow old; the client is shown none yet.
#include <algorithm>

#include "server/Feature.h"
#include "server/roles/Mails.h"

namespace server {
namespace {

void noMails(Call& call) { call.reply().mutable_mailrespond()->mutable_querymailrsp(); }

void dropOldMails(Role& role) {
  auto& mails = *role.mutable_mails();
  const auto isKept = [](const Mail& mail) { return endOf(mail) > now(); };
  mails.erase(mails.begin(), std::ranges::find_if(mails, isKept));
}

// The head alone, upon which the client asks for its mails.
void tellNewMail(Turn& turn, const Role& before, const Role& role) {
  if (role.last_mail() == before.last_mail()) return;
  turn.noticeTo(role.player().uin(), vmsg::CMD_MAIL_CHANGED_NOTIFY);
}

constexpr Command kCommands[] = {{vmsg::CMD_MAIL_QUERY, noMails}};

}  // namespace

Feature mailFeature() {
  return {.commands = kCommands, .catchUp = dropOldMails, .changed = tellNewMail};
}

}  // namespace server
