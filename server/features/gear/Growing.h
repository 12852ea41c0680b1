#pragma once
// Feeding, advancing and refitting (into the next colour), which are the same for weapons and
// equipment. They take their price from the role and answer what the gear has become; the caller
// stores that.

#include <functional>
#include <vector>

#include "Classes/rules/Gear.h"
#include "server/Role.pb.h"

namespace server {

// Takes another of the gear's kind away from the role, by its GUID. Refuses what may not be used
// up.
using UseUp = std::function<rules::Gear(uint64_t guid)>;

struct Portion {
  uint32_t thingType;
  uint64_t id;
  uint64_t count;
};

template <class Consumes>
std::vector<Portion> portionsOf(const Consumes& consumes) {
  std::vector<Portion> portions;
  for (const auto& each : consumes) portions.push_back({each.type(), each.id(), each.cnt()});
  return portions;
}

rules::Gear feed(Role& role, const rules::Gear& gear, const std::vector<Portion>& meal,
                 const UseUp& useUp);
rules::Gear advance(Role& role, rules::Gear gear,
                    const google::protobuf::RepeatedField<uint64_t>& copies, const UseUp& useUp);
rules::Gear refit(Role& role, rules::Gear gear);

}  // namespace server
