/*
 * Draws what a package holds, and turns things into the award elements of replies.
 */
#include "server/roles/Things.h"

#include <algorithm>

#include "Classes/CVLib/CVRandom.h"
#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "server/Refusal.h"

namespace server {

Things drawPackage(uint32_t id) {
  Things things;
  for (const auto& element : known(the<CPackageCfgMaster>().GetPackageCfgByID(id)).elmtlst()) {
    const auto least = static_cast<int>(element.elementcntmin());
    // A maximum below the minimum gives way to it: 3 and 0 always draw 3.
    const auto most = std::max(least, static_cast<int>(element.elementcntmax()));
    // The lower bound itself is not drawn, hence least - 1: for 2 to 4 the call gets 1 and 4.
    const int count = CVLib::CRandom::GetRandAbove(least - 1, most);
    // With a minimum of 0 an element may be missing this time.
    if (count <= 0) continue;
    things.push_back({element.elementtype(), element.elementid(), static_cast<uint64_t>(count)});
  }
  return things;
}

vmsg::CSAwardElement awardOf(const Thing& thing) {
  vmsg::CSAwardElement award;
  award.set_elementtype(thing.kind);
  award.set_elementid(thing.id);
  award.set_elementcnt(static_cast<uint32_t>(thing.count));
  return award;
}

void addAwards(google::protobuf::RepeatedPtrField<vmsg::CSAwardElement>& list,
               const Things& things) {
  for (const Thing& thing : things) list.Add(awardOf(thing));
}

}  // namespace server
