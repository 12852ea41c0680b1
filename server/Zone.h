#pragma once
// The one game zone of this server.

#include <cstdint>

#include "Classes/rules/Limits.h"

namespace server {

constexpr char kZoneName[] = "Local";
constexpr uint32_t kZone = 3;
// Role ids tell their zone in the upper eleven bits. Players count up from the first; the upper
// half of the zone is the rivals'.
constexpr uint32_t kFirstUin = kZone << rules::kZoneShift;
constexpr uint32_t kFirstRivalUin = kFirstUin + (1 << 20);

}  // namespace server
