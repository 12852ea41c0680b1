#pragma once
// The way into the guild's two fights, which GuildFightScene plays.

namespace guildFights {

inline constexpr unsigned kThievesScene = 51001;
inline constexpr unsigned kCleanUpScene = 51002;

// Lets the player choose one of them in the common dialog.
void offer();

}  // namespace guildFights
