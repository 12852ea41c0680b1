#pragma once
// The mails that the game writes to a role, online or not.
//   sendMail(call.roleOf(winner), "Well done", "Here is your prize.", {gold(50)});

#include <string_view>

#include "server/Role.pb.h"
#include "server/roles/Things.h"

namespace server {

// A mail shows two things; more go into further mails with the same text.
void sendMail(Role& role, std::string_view title, std::string_view body, const Things& things = {});

bool hasThingsToTake(const Mail& mail);
// When it is gone.
int64_t endOf(const Mail& mail);

}  // namespace server
