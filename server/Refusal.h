#pragma once
// Handlers refuse by throwing: nothing of the request is kept, and the client shows the reason, a
// row of the table ErrorCode.
//   require(role.player().level() >= row.needlevel(), Reason::LEVEL);
//   const auto& row = known(the<CItemCfgMaster>().GetItemCfgByID(id));

#include <cstdint>

#include "Classes/rules/Errors.h"

namespace server {

enum class Reason : uint32_t {
  FAILED = 100001,  // what no honest client asks
  NAME_TAKEN = 100002,
  NAME_UNFIT = 100003,
  LOG_IN_AGAIN = 100004,
  NO_ROLE = rules::kErrorNoRole,
  TOO_MANY_ROLES = 100006,
  DAMAGED = 100007,
  CANNOT_SAVE = 100008,
  PLAYED_ELSEWHERE = rules::kErrorPlayedElsewhere,

  COIN = 100101,
  GOLD = 100102,
  STAMINA = 100103,
  LEVEL = 100104,
  BAG_FULL = 100105,
  MISSING = 100106,
  TOMORROW = 100107,
  NOT_OPEN = 100108,
  HAVE_ALREADY = 100109,
  BAD_CODE = 100110,
  SOLD_OUT = 100111,
  ARMOURY_FULL = 100112,
  NOTHING_TO_RESET = 100113,

  NO_SUCH_PLAYER = 200001,
  FRIENDS_FULL = 200002,
  OFFLINE = 200003,
  TOO_FAST = 200004,
  FRIENDS_ALREADY = 200005,
  GUILD_NAME = 200011,
  GUILD_FULL = 200012,
  MAY_NOT = 200013,
  NO_SUCH_GUILD = 200014,
  CHAIRMAN_IS_HERE = 200015,
  NO_GUILD = rules::kErrorNoGuild,
  HAVE_GUILD = 200017,
  TOO_MANY_APPLICATIONS = 200018,
  NO_APPLICATION = 200019,
};

struct Refusal {
  Reason reason;
};

inline void require(bool holds, Reason otherwise = Reason::FAILED) {
  if (!holds) throw Refusal{otherwise};
}

// What a lookup has found.
template <class Found>
Found& known(Found* found, Reason otherwise = Reason::FAILED) {
  if (!found) throw Refusal{otherwise};
  return *found;
}

}  // namespace server
