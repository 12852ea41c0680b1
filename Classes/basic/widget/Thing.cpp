/*
 * Makes lists of things out of package rows and tells the player about single things or whole
 * lists. The floating functions build on each other: floatAwards sorts out weapons,
 * floatUnlessCoins sorts out coins, and floatAward shows what is left.
 */
#include "Classes/basic/widget/Thing.h"

#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/widget/ItemUtils.h"

Things thingsOfPackage(unsigned packageID, size_t most) {
  const auto* const package =
      packageID ? the<CPackageCfgMaster>().GetPackageCfgByID(packageID) : nullptr;
  if (!package) return {};
  Things things;
  for (const auto& element : package->elmtlst()) {
    // Tested before adding, so that a limit of 0 gives an empty list.
    if (things.size() == most) break;
    things.push_back({element.elementtype(), element.elementid(), element.elementcntmin()});
  }
  return things;
}

std::string describe(const Thing& thing) {
  return ItemUtils::getItemName(thing.type, thing.cfgID) + " x" + std::to_string(thing.count);
}

void floatAward(const Thing& thing) {
  the<CPopTipLayer>().ShowAwardTip(static_cast<int>(thing.type), static_cast<int>(thing.cfgID),
                                   static_cast<int>(thing.count));
}

void floatUnlessCoins(const Thing& thing) {
  if (thing.type != vmsg::THING_COIN) floatAward(thing);
}

void floatAwards(const Things& things) {
  for (const Thing& thing : things) {
    if (thing.type == vmsg::THING_WEAPON)
      the<Global>().showAdvItemEff(thing.type, thing.cfgID);
    else
      floatUnlessCoins(thing);
  }
}
