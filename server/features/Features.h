#pragma once
// Every feature is a file of this folder with its handlers in a table. A new one is declared here
// and added to the list in Features.cpp.

#include <span>

#include "server/Call.h"

namespace server {

using Feature = std::span<const Command>;

Feature activityCommands();
Feature arenaCommands();
Feature bagCommands();
Feature cityCommands();
Feature evolutionCommands();
Feature friendCommands();
Feature loginCommands();
Feature lotteryCommands();
Feature mailCommands();
Feature payStoreCommands();
Feature playerCommands();
Feature signInCommands();
Feature stageCommands();
Feature staminaCommands();
Feature taskCommands();
Feature weaponCommands();
Feature weaponSoulCommands();

std::span<const Feature> allFeatures();

// Takes the session's role out of the shared scene that it is in.
void leaveScene(World& world, Session& session);

}  // namespace server
