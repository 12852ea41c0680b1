#pragma once
// Rows of the table ErrorCode that the client answers with a deed of its own, not with their words.

#include <cstdint>

namespace rules {

constexpr uint32_t kErrorNoRole = 100005;  // the account's: it is time to make one
constexpr uint32_t kErrorPlayedElsewhere = 100009;  // back to the title
constexpr uint32_t kErrorNoGuild = 200016;

}  // namespace rules
