#pragma once
// What one feature brings to the server. Each .cpp file in server/features is one, and the build
// finds it by its name: SignIn.cpp ends with
//
//   Feature signInFeature() { return {.commands = kCommands}; }
//
// A feature gives only the members that it needs, and relies on no order among the features.

#include <span>

#include "server/Call.h"
#include "server/Clock.h"
#include "server/Refusal.h"

namespace server {

// What must have happened before a command is heard.
enum class Needs { NOTHING, ACCOUNT, ROLE };

struct Command {
  uint32_t id;
  void (*handle)(Call&);
  Needs needs = Needs::ROLE;
};

// A part of the role that the client holds a copy of. It is sent whenever it looks different after
// a turn, whoever changed it.
struct Push {
  vmsg::CS_CMD_ID command;
  void (*show)(const Role&, Message&);
};

struct Feature {
  std::span<const Command> commands;
  std::span<const Push> pushes;

  // Its part of what every role begins with, and what a rival of that level has beyond it.
  void (*newRole)(Role&) = nullptr;
  void (*newRival)(Role&) = nullptr;

  // Before a turn gets a role: the first time after midnight, when Daily has been emptied; and
  // each time.
  void (*newDay)(Role&) = nullptr;
  void (*catchUp)(Role&) = nullptr;
  // After a turn has changed a role: what follows from that within it, such as a task being done;
  // and then the news that are no Push. Where there is no role before, the client may have missed
  // any of them.
  void (*settle)(Role&) = nullptr;
  void (*changed)(Turn&, const Role* before, const Role&) = nullptr;

  // Whenever the server starts; the rivals are there.
  void (*start)(Turn&) = nullptr;
  // Once a second.
  void (*tick)(Turn&) = nullptr;
  // The session gives up its role: a lost link, another login, another role or another client.
  void (*leave)(Turn&, Session&) = nullptr;
};

std::span<const Feature> allFeatures();

// Calls one member of every feature that has it.
template <class Hook, class... Arguments>
void tellFeatures(Hook Feature::*hook, Arguments&... arguments) {
  for (const Feature& feature : allFeatures()) {
    if (feature.*hook) (feature.*hook)(arguments...);
  }
}

// Takes its role from a session, if it has one.
void leaveRole(Turn& turn, Session& session);

}  // namespace server
