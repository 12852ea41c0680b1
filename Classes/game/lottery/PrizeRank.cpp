/*
 * Gives a prize a grade from the config tables and derives two things from it: the order of the
 * reveal and the name of the glow. Both rest on gradeOf(), so they agree on what is better.
 */
#include "Classes/game/lottery/PrizeRank.h"

#include <span>
#include <tuple>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/widget/ItemUtils.h"

namespace {

// By quality, and by a weapon's grade; both count from 1.
constexpr const char* kColors[] = {"white", "green", "blue", "purple", "gold"};
// Nine grades share five colours: 3 and 4 are both blue, 5 and 6 purple, 7 to 9 gold.
constexpr const char* kWeaponColors[] = {"white",  "green", "blue", "blue", "purple",
                                         "purple", "gold",  "gold", "gold"};

// 0 for what has none.
unsigned gradeOf(const Thing& prize) {
  switch (prize.type) {
    case vmsg::THING_WEAPON:
      return the<CWeaponCfgMaster>().getWeaponLv(prize.cfgID);
    case vmsg::THING_FRAGMENT: {
      const vo::DebrisCfg* const row = the<CDebrisCfgMaster>().GetDebrisCfgByID(prize.cfgID);
      // A fragment counts by its own colour, and only if it makes up a weapon or an item; others,
      // and those without a row, get 0.
      const bool glows = row && (row->composetype() == vmsg::THING_WEAPON ||
                                 row->composetype() == vmsg::THING_ITEM);
      return glows ? row->debriscolor() : 0;
    }
    case vmsg::THING_ITEM:
    case vmsg::THING_EQUIPMENT:
    case vmsg::THING_PART:
      return ItemUtils::getItemColor(prize.type, prize.cfgID);
    default:
      return 0;
  }
}

}  // namespace

bool cmpElmtFunc(const Thing& first, const Thing& second) {
  const auto rankOf = [](const Thing& prize) {
    // Compared from left to right, so the grade decides only within one type. Equal prizes rank
    // neither way, as a sort needs.
    return std::tuple(prize.type == vmsg::THING_WEAPON, prize.type, gradeOf(prize));
  };
  return rankOf(first) > rankOf(second);
}

std::string glowOf(const Thing& prize) {
  using Colors = std::span<const char* const>;
  const Colors colors = prize.type == vmsg::THING_WEAPON ? Colors(kWeaponColors) : Colors(kColors);
  const unsigned grade = gradeOf(prize);
  // Catches 0 and grades beyond the table, before 1 is taken off for the index.
  if (grade < 1 || grade > colors.size()) return "";
  const bool isLong = ItemUtils::getShapeType(prize.type, prize.cfgID) == vmsg::THING_WEAPON;
  return std::string(isLong ? "d_" : "x_") + colors[grade - 1];
}
