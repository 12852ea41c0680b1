#pragma once
// What client and server must agree on in the arena.

#include <cstdint>

#include "Classes/ProtoDescCpp/CSArenaMsg.pb.h"

namespace rules {

inline constexpr uint32_t kFreeArenaFights = 10;  // a day
inline constexpr uint32_t kArenaRefreshGold = 100;
inline constexpr int kArenaRankRows = 50;

constexpr uint32_t arenaFightsLeft(uint32_t fought, uint32_t bought) {
  const uint32_t allowed = kFreeArenaFights + bought;
  return allowed > fought ? allowed - fought : 0;
}

// Only a lost defence can be avenged, and no revenge can.
inline bool allowsFightBack(const vmsg::CSArenaOneRecord& record) {
  return !record.isfightback() && !record.ismechallenger() && !record.ismewin();
}

}  // namespace rules
