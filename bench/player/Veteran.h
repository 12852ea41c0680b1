#pragma once
// A player for whom every list is as long as it can be: his bag, rack and mailbox are full, and his
// zone has more players and guilds than any panel shows.

#include "bench/player/TimedPlayer.h"

class Veteran : public TimedPlayer {
protected:
  enum class Guild { NONE, LEADS_A_FULL_ONE };

  void enterCrowdedCity(Guild guild);

private:
  std::vector<server::Player*> addCrowd();
  void fillGuild(const std::vector<server::Player*>& crowd);
};
