/*
 * Adds mails to a role and tells what can still be taken from them and when they end. Mail numbers
 * come from a counter in the role, not from the length of the list.
 */
#include "server/roles/Mails.h"

#include "server/Clock.h"
#include "server/Limits.h"
#include "server/Texts.h"

namespace server {
namespace {

constexpr int kThingsInAMail = 2;
constexpr int64_t kDaysKept = 30;

Mail& addMail(Role& role, std::string_view title, std::string_view body) {
  role.set_last_mail(role.last_mail() + 1);
  Mail& mail = *role.add_mails();
  mail.set_number(role.last_mail());
  mail.set_time(now());
  mail.set_title(madeFit(title, kLongestMailTitle));
  mail.set_body(std::string(body));
  return mail;
}

}  // namespace

void sendMail(Role& role, std::string_view title, std::string_view body, const Things& things) {
  // The first mail is written even when there are no things. Five things make three mails, with 2,
  // 2 and 1.
  Mail* mail = &addMail(role, title, body);
  for (const Thing& thing : things) {
    // Skipped before the check for room, so that a count of 0 opens no further mail.
    if (thing.count == 0) continue;
    if (mail->things_size() == kThingsInAMail) mail = &addMail(role, title, body);
    vmsg::CSMailAttach& attached = *mail->add_things();
    attached.set_attachtype(thing.kind);
    attached.set_attachcfgid(thing.id);
    attached.set_attachcnt(static_cast<uint32_t>(thing.count));
  }
}

bool hasThingsToTake(const Mail& mail) { return !mail.things().empty() && !mail.is_taken(); }

int64_t endOf(const Mail& mail) { return mail.time() + kDaysKept * kSecondsOfDay; }

}  // namespace server
