#pragma once
// Every feature is a file of this folder with its handlers in a table. A new one is declared here
// and added to the list in Features.cpp.

#include <span>

#include "server/Call.h"

namespace server {

using Feature = std::span<const Command>;

Feature loginCommands();
Feature playerCommands();
Feature staminaCommands();
Feature signInCommands();
Feature cityCommands();
Feature bagCommands();
Feature weaponCommands();
Feature taskCommands();
Feature stageCommands();
Feature payStoreCommands();
Feature emptyCommands();

std::span<const Feature> allFeatures();

// Takes the session's role out of the shared scene that it is in.
void leaveScene(World& world, Session& session);

}  // namespace server
