/*
 * Supplies the weapon's side of the level-up, advance and refit tabs, and fills the details tab by
 * itself. The constructors hand CFireArmsObj, widget names and comparison tables to the base tabs,
 * whose overrides here add only what differs for weapons. Requests for m_gear leave through the
 * proxy of CWeaponLibControl and name the weapon by its guid. The growth helpers serve both the
 * advance comparison and the details, so the two show the same figures.
 */
#include "Classes/game/firearms/info/WeaponTabs.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponTypeCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/WeaponLook.h"
#include "Classes/game/firearms/WeaponUtils.h"
#include "Classes/game/firearms/info/WeaponSelMatPanel.h"

using eng::ui::Label;
using rules::Gear;

namespace {

constexpr int kLevelNeededText = 118;
constexpr int kBestColorText = 217;
constexpr size_t kLongestLevelNeeded = 50;

std::string attackGrowth(const Gear& weapon) {
  return std::to_string(WeaponUtils::getWeaponAtkAddVal(weapon.cfgID));
}

// A weapon without a row in the table gets "0", so the caller can show the text without a check.
std::string elementGrowth(const Gear& weapon) {
  const vo::WeaponCfg* const row = the<CWeaponCfgMaster>().GetWeaponCfgByID(weapon.cfgID);
  return std::to_string(row ? row->atkattrvaladd() : 0);
}

// Each entry pairs two labels with the one function that turns a Gear into their text, so a new
// line of the comparison needs only its labels and such a function.
constexpr Comparison kOfAdvance[] = {
    {"atk_val_0", "atk_val_1", WeaponLook::attack},
    {"atk_attr_val_0", "atk_attr_val_1", WeaponLook::elementAttack},
    {"atk_growup_val_0", "atk_growup_val_1", attackGrowth},
    {"attr_growup_val_0", "attr_growup_val_1", elementGrowth},
    {"max_lv_val_0", "max_lv_val_1", WeaponLook::levelCapText},
};

std::string color(const Gear& weapon) {
  return the<CWeaponCfgMaster>().getWeaponColorDesc(weapon.quality);
}

constexpr Comparison kOfRefit[] = {
    {"color_txt_0", "color_txt_1", color},
    {"atk_val_0", "atk_val_1", WeaponLook::attack},
    {"atk_attr_val_0", "atk_attr_val_1", WeaponLook::elementAttack},
};

}  // namespace

// --- Level-up

WeaponLvUpLayout::WeaponLvUpLayout()
    : LevelUpTab(the<CFireArmsObj>(), {.autoButton = "auto_sel_btn",
                                       .expLabel = "total_item_exp_tip_txt",
                                       .eatGearQuestion = 220,
                                       .itemProduct = 9}) {}

void WeaponLvUpLayout::showMissingExp() {
  widget<Label>("exp_tip_txt").setText(std::to_string(rules::expToNextLevel(m_gear)));
}

// At full level a tap does nothing, since the weapon can take no more experience.
void WeaponLvUpLayout::openChooser() {
  if (!isLvFull()) the<CWeaponLibControl>().getSelMatPanel().openFor(m_gear);
}

void WeaponLvUpLayout::send(const std::vector<Consume>& consumes) {
  the<CWeaponLibControl>().getProxy().sendWeaponLvUpRqst(m_gear.guid, consumes);
}

// --- Advance

WeaponAdvanceLayout::WeaponAdvanceLayout() : AdvanceTab(the<CFireArmsObj>(), kOfAdvance) {}

// The base tab goes first, and the tip is written over what it has shown. Without a further step,
// or while the tab is busy, the tip stays as the base left it.
void WeaponAdvanceLayout::show(const Gear& weapon) {
  AdvanceTab::show(weapon);
  const std::optional<rules::StarStep> step = rules::starStepOf(weapon);
  if (!step || isBusy()) return;
  // The last step has a text of its own; before it the tip names the level cap of the current
  // step.
  widget<Label>("adv_tip_txt")
      .setText(step->isLast ? TextStr(kLastStepText) : levelTooLowText(step->levelCap));
}

// The cap is put into the text before the cut, so the limit of 50 covers the finished string,
// number included.
std::string WeaponAdvanceLayout::levelTooLowText(uint32_t levelCap) const {
  return CVLib::cutText(CVLib::formatText(TextStr(kLevelNeededText), levelCap),
                        kLongestLevelNeeded);
}

void WeaponAdvanceLayout::send(const std::vector<uint64_t>& copies) {
  the<CWeaponLibControl>().getProxy().sendWeaponStarStepRqst(m_gear.guid, copies);
}

// --- Refit

WeaponRefitLayout::WeaponRefitLayout()
    : RefitTab(the<CFireArmsObj>(), {.button = "do_refit_btn", .cells = 6, .comparisons = kOfRefit},
               kBestColorText) {}

void WeaponRefitLayout::send() {
  the<CWeaponLibControl>().getProxy().sendWeaponRefitRqst(m_gear.guid);
}

// --- Details

void WeaponDetailInfoLayout::show(const Gear& weapon) {
  const CWeaponCfgMaster& table = the<CWeaponCfgMaster>();
  const vo::WeaponCfg* const row = table.GetWeaponCfgByID(weapon.cfgID);
  // Without a row nothing is written, and the labels keep what they showed before.
  if (!row) return;
  // The type may be missing although the weapon has its row; its label is then empty and the rest
  // is still filled.
  const auto* const type = the<CWeaponTypeCfgMaster>().GetWeaponTypeCfgByID(row->weapontype());
  const std::pair<const char*, std::string> texts[] = {
      {"desc_txt", row->weapondesc()},
      {"atk_val_txt", WeaponLook::attack(weapon)},
      {"atk_grow_val_txt", attackGrowth(weapon)},
      {"atk_attr_txt",
       table.getAtkAttrTypeDesc(row->atkattrtype()) + "+" + WeaponLook::elementAttack(weapon)},
      {"atk_attr_grow_val_txt", elementGrowth(weapon)},
      {"atk_type_txt", type ? type->desc() : ""},
      {"atk_sp_txt", std::to_string(row->shotspeed())},
      {"chuantouli_txt", std::to_string(row->penetrateval())},
      {"atk_dist_txt", std::to_string(row->shotrange())},
      {"weight_txt", std::to_string(row->decmovespeed())},
      {"add_per_txt", "0%"},
  };
  for (const auto& [label, text] : texts) widget<Label>(label).setText(text);
}
