#pragma once
// The one game zone of this server.

#include <cstdint>

namespace server {

constexpr char kZoneName[] = "Local";
constexpr uint32_t kZone = 3;
// Role ids tell their zone in the upper eleven bits.
constexpr uint32_t kFirstUin = kZone << 21;

}  // namespace server
