#pragma once
// A thing with its count. Lists of them are awards, prices and the contents of packages.
//   const Things price = {coins(500), item(301, 2)};

#include <cstdint>
#include <vector>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

namespace server {

struct Thing {
  uint32_t kind;  // THING_TYPE
  uint32_t id;    // a row of that kind's table
  uint64_t count;
};

using Things = std::vector<Thing>;

constexpr Thing experience(uint64_t count) { return {vmsg::THING_EXP, 0, count}; }
constexpr Thing coins(uint64_t count) { return {vmsg::THING_COIN, 0, count}; }
constexpr Thing gold(uint64_t count) { return {vmsg::THING_GOLD, 0, count}; }
constexpr Thing stamina(uint64_t count) { return {vmsg::THING_MANUAL, 0, count}; }
constexpr Thing item(uint32_t id, uint64_t count = 1) { return {vmsg::THING_ITEM, id, count}; }

// What a gift package holds this time; the id is a row of PackageCfg.
Things drawPackage(uint32_t id);

// From a row that names one award, such as a task's.
template <class Award>
Thing thingOf(const Award& award) {
  return {award.awardtype(), award.awardcfgid(), award.awardcnt()};
}

// From a table's list of elements.
template <class Elements>
Things thingsOf(const Elements& elements) {
  Things things;
  for (const auto& element : elements) {
    things.push_back({element.elementtype(), element.elementid(), element.elementcnt()});
  }
  return things;
}

// As replies tell them.
vmsg::CSAwardElement awardOf(const Thing& thing);
void addAwards(google::protobuf::RepeatedPtrField<vmsg::CSAwardElement>& list,
               const Things& things);

}  // namespace server
