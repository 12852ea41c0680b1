#pragma once
// How the guild's panels word and picture a guild and its members.

#include <cstdint>
#include <string>

// The crest of a guild of that level.
std::string guildLevelPicture(uint32_t level);
// Empty for what is no GuildPriviType.
std::string privilegeName(uint32_t privilege);
// How long ago that was, by the calendar and the server's clock.
std::string getLastLoginText(uint32_t lastLogin);
