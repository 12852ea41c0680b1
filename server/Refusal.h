#pragma once
// Handlers throw a Refusal: nothing of the request is kept, and the client shows the reason, a row
// of the table ErrorCode.

#include <cstdint>

namespace server {

enum class Reason : uint32_t {
  FAILED = 100001,
  NAME_TAKEN = 100002,
  NAME_UNFIT = 100003,
  LOG_IN_AGAIN = 100004,
  NO_ROLE = 100005,
  TOO_MANY_ROLES = 100006,
  GOLD = 100102,
  STAMINA = 100103,
  LEVEL = 100104,
  BAG_FULL = 100105,
  MISSING = 100106,
  TOMORROW = 100107,
  NOT_OPEN = 100108,
  HAVE_ALREADY = 100109,
  NO_SUCH_PLAYER = 200001,
};

struct Refusal {
  Reason reason;
};

}  // namespace server
