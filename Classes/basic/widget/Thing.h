#pragma once
// A thing with its count, as it is awarded or paid, and lists of such things out of tables and
// replies. AwardRow shows a list.
//
//   m_drops.show(thingsOfPackage(row.packageid()));
//   floatAwards(thingsOf(reply.awardlst()));

#include <cstdint>
#include <string>
#include <vector>

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

struct Thing {
  unsigned type = 0;  // a vmsg::THING_TYPE
  unsigned cfgID = 0;
  unsigned count = 0;
};
using Things = std::vector<Thing>;

// Of a reply's award elements.
template <class Awards>
Things thingsOf(const Awards& awards) {
  Things things;
  for (const auto& award : awards)
    things.push_back({award.elementtype(), award.elementid(), award.elementcnt()});
  return things;
}

// The first things of a package with their least counts; none for 0 and for an unknown package.
Things thingsOfPackage(unsigned packageID, size_t most = SIZE_MAX);

// "Red Gem x2"
std::string describe(const Thing& thing);

// Its name and count float up, with its icon.
void floatAward(const Thing& thing);
// The same for what comes with news of its own: coins float by themselves when they arrive.
void floatUnlessCoins(const Thing& thing);
// Tells the player what he has got: a weapon flies in, the rest floats up. Coins are left out, they
// float by themselves when they arrive.
void floatAwards(const Things& things);
