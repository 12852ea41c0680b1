/*
 * Writes a hero's values into the labels of the page, whose names are partly put together from an
 * element and an ending. initUI must have run before updateUI, because it makes the number that
 * shows the VIP level. Most texts pass through show, which finds the label by its name at each
 * call.
 */
#include "Classes/game/bag/role/DetailInfoLayout.h"

#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/BarPercent.h"
#include "Classes/basic/widget/ShownHit.h"
#include "Classes/game/vip/VipLine.h"

using namespace eng;
using std::to_string;

namespace {

constexpr int kAttackTypeNouns[] = {3056, 3057, 3058, 3059, 3060, 3061, 3062};  // from type 1
constexpr int kArmourNouns[] = {33, 32, 31};                                    // from type 0
constexpr const char* kElements[] = {"ice", "fire", "poison", "biochemistry", "thunder"};

}  // namespace

void DetailInfoLayout::initUI() {
  widget<ui::Label>("fight_power_val_txt").renderer().setOutline({0.8f, {255, 96, 0}});
  m_vip = VipLine::addLevelNumber(widget<ui::Widget>("vip"));
}

void DetailInfoLayout::updateUI(const vmsg::CSPlayerInfo& player,
                                const vmsg::CSPlayerDetailInfo& detail) {
  setFittedText(widget<ui::Label>("role_name_txt"), player.nick(), 290);
  VipLine::showLevel(*m_vip, player.viplv());
  show("level_val_txt", to_string(player.level()));
  showExperience(player.level(), player.exp());
  // Only the low 32 bits are shown, without a sign: -1 would read 4294967295.
  show("uid_val_txt", to_string(static_cast<uint32_t>(player.uin())));

  show("hp_val_txt", to_string(detail.hp()));
  show("fight_power_val_txt", to_string(detail.fightpower()));
  show("atk_val_txt", to_string(detail.atk()));
  show("def_val_txt", to_string(detail.def()));
  show("hit_val_txt", to_string(shownHit(detail.hitwithoutinitval())));
  // Attack types count from 1 and the array from 0, so type 1 takes the first noun.
  show("atk_type_val_txt", nounAt(kAttackTypeNouns, detail.atktype() - 1));
  show("def_type_val_txt", nounAt(kArmourNouns, detail.deftype()));
  showElements(detail.atkattrs(), "_atk_val_txt");
  showElements(detail.defattrs(), "_def_val_txt");
}

void DetailInfoLayout::show(const std::string& label, const std::string& text) {
  widget<ui::Label>(label).setText(text);
}

void DetailInfoLayout::showExperience(uint32_t level, uint64_t exp) {
  const auto* const row = the<ExpCfgMaster>().getExpCfgByID(level);
  // A level without a row passes 0 as the experience needed.
  const int percent = barPercent(exp, row ? row->exp() : 0);
  widget<ui::LoadingBar>("exp_progress").setPercent(percent);
  show("exp_progress_txt", to_string(percent) + "%");
}

void DetailInfoLayout::showElements(const Elements& values, const char* ending) {
  for (const vmsg::CSPlayerAttr& value : values) {
    // Type 1 with the ending "_atk_val_txt" fills "ice_atk_val_txt". Type 0 wraps to 4294967295,
    // so this one test turns away values below the range as well as above it.
    if (const uint32_t index = value.attrtype() - 1; index < std::size(kElements))
      show(kElements[index] + std::string(ending), to_string(value.attrval()));
  }
}
