/*
 * Turns parts and items into what the refit's screens show: a picture's path, four labels, or a
 * short list of bonuses. valuesOf reads both the part's message and the item's config row, so both
 * get the same order and the same conversion of hit.
 */
#include "Classes/game/refit/RefitLook.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ShownHit.h"
#include "Classes/rules/Refit.h"

namespace RefitLook {
namespace {

// The part's number is the index, so the order must follow that numbering.
constexpr const char* kPartPictures[rules::kRefitParts] = {"weapon", "amulet", "armor", "cloak",
                                                           "shoes"};

struct Value {
  const char* label;
  int noun;
  uint32_t shown;
};

// Parts and items have the same four.
template <class Source>
std::vector<Value> valuesOf(const Source& source) {
  return {{"atk", 3033, source.atk()},
          {"def", 3028, source.def()},
          {"hp", 3025, source.hp()},
          {"hit", 3080, shownHit(source.hit())}};
}

}  // namespace

std::string iconOf(uint32_t part) {
  // Part 2 gives "refit/icon_armor_x.png"; a number out of range gets the first picture.
  return std::string("refit/icon_") + kPartPictures[part < rules::kRefitParts ? part : 0] +
         "_x.png";
}

void showValues(BaseLayout& layout, const std::string& ending, const vmsg::CSDotaPart& part) {
  for (const Value& value : valuesOf(part))
    layout.widget<eng::ui::Label>(value.label + ending).setText(intToString(value.shown));
}

std::vector<Bonus> bonusesOf(uint32_t item) {
  const vo::DotaItemCfg* const row = the<DotaItemCfgMaster>().getDotaItemCfg(item);
  if (!row) return {};
  std::vector<Bonus> bonuses;
  for (const Value& value : valuesOf(*row)) {
    if (value.shown != 0) bonuses.push_back({NounStr(value.noun), value.shown});
  }
  // Cuts or pads to exactly two. With atk 5, def 0 and hp 40, atk and hp stay.
  bonuses.resize(kShownBonuses);
  return bonuses;
}

}  // namespace RefitLook
