// The mails; nobody has written any yet.
#include "server/features/Features.h"

namespace server {
namespace {

void noMails(Call& call) { call.reply().mutable_mailrespond()->mutable_querymailrsp(); }

constexpr Command kCommands[] = {{vmsg::CMD_MAIL_QUERY, noMails}};

}  // namespace

Feature mailCommands() { return kCommands; }

}  // namespace server
