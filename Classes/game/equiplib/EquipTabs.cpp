/*
 * Adapts the general level-up, advance and refit tabs to equipment. The base classes are given
 * EquipLibObj, widget names and tables of comparisons; the overrides add the attribute's name and
 * pass the finished choice to EquipLibProxy. Requests name the piece in m_gear, and nothing is
 * changed here when one is sent.
 */
#include "Classes/game/equiplib/EquipTabs.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EquipRefitAdditionCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/equiplib/EquipInfoLayout.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/equiplib/EquipSelMatPanel.h"
#include "engine/base/Log.h"

using eng::ui::Label;
using rules::Gear;

namespace {

constexpr int kLevelTooLowText = 123;
constexpr int kBestColorText = 124;

EquipLibControl& control() { return the<EquipLibControl>(); }

// Depends on the cfgID alone, so level and quality do not alter it.
std::string growth(const Gear& piece) {
  return std::to_string(ItemUtils::getEquipShowGrowth(piece.cfgID));
}

// Each entry pairs the label for the piece as it is with the label for what it would become, and
// names the function that writes both.
constexpr Comparison kOfAdvance[] = {
    {"from_max_lv_txt", "to_max_lv_txt", EquipInfoLayout::levelOfCap},
    {"from_attr_txt", "to_attr_txt", EquipInfoLayout::valueText},
    {"from_growup_attr_txt", "to_growup_attr_txt", growth},
};

// Takes level and quality into account, so at an unchanged level the two sides of a refit differ
// by quality alone.
std::string gain(const Gear& piece) {
  return "+" +
         std::to_string(ItemUtils::getEquipShowAttrVal(piece.cfgID, piece.level, piece.quality));
}

// Quality 3 where the table allows 10 reads "3/10".
std::string qualityOfBest(const Gear& piece) {
  return std::to_string(piece.quality) + "/" +
         std::to_string(the<CEquipRefitAdditionCfgMaster>().GetMaxQuality());
}

constexpr Comparison kOfRefit[] = {
    {"from_attr_val_txt", "to_attr_val_txt", gain},
    {"from_mix_lv_txt", "to_mix_lv_txt", qualityOfBest},
};

}  // namespace

// --- Level-up

EquipLvUpLayout::EquipLvUpLayout()
    : LevelUpTab(control().getEquipLibObj(), {.autoButton = "auto_btn",
                                              .expLabel = "total_get_exp",
                                              .eatGearQuestion = 122,
                                              .itemProduct = 10}) {}

// The chosen materials live in EquipLibObj, not in the tab, so they have to be cleared separately
// or they would outlast the reset.
void EquipLvUpLayout::resetUI() {
  LevelUpTab::resetUI();
  control().getEquipLibObj().getUpMaterials().clear();
}

void EquipLvUpLayout::showMissingExp() {
  widget<Label>("full_remain_exp").setText(std::to_string(rules::expToCap(m_gear)));
}

void EquipLvUpLayout::openChooser() { control().getEquipSelMatPanel().openFor(m_gear); }

void EquipLvUpLayout::send(const std::vector<Consume>& consumes) {
  // The bag index is fetched for the trace alone; the proxy looks it up again for the request. The
  // cast makes the GUID match %llu on platforms where uint64_t is another type.
  eng::log("[trace]EquipLvUpLayout::onConfiremLvUp,equip bag idx %d, guid %llu, material num %zu",
           the<BagControl>().getIdxByEquipGUID(m_gear.guid),
           static_cast<unsigned long long>(m_gear.guid), consumes.size());
  control().getProxy().sendEquipLvUpRqst(m_gear.guid, consumes);
}

// --- Advance

EquipAdvLayout::EquipAdvLayout() : AdvanceTab(control().getEquipLibObj(), kOfAdvance) {}

// The attribute's name is the same on both sides and so is no part of kOfAdvance; it is set here.
void EquipAdvLayout::show(const Gear& piece) {
  widget<Label>("attr_name_txt").setText(EquipLibObj::attributeOf(piece.cfgID));
  AdvanceTab::show(piece);
}

void EquipAdvLayout::showNoUpgrade() {
  AdvanceTab::showNoUpgrade();
  widget<Label>("attr_name_txt").setText("0");
}

// The text has no place for a level, so the cap goes unused.
std::string EquipAdvLayout::levelTooLowText(uint32_t) const { return TextStr(kLevelTooLowText); }

void EquipAdvLayout::send(const std::vector<uint64_t>& copies) {
  control().getProxy().sendEquipAdvRqst(m_gear.guid, copies);
}

// --- Refit

EquipMixLayout::EquipMixLayout()
    : RefitTab(control().getEquipLibObj(),
               {.button = "do_mix_btn", .cells = 5, .comparisons = kOfRefit}, kBestColorText) {}

void EquipMixLayout::show(const Gear& piece) {
  widget<Label>("attr_name_txt").setText(EquipLibObj::attributeOf(piece.cfgID));
  RefitTab::show(piece);
}

// Without an upgrade the name is blanked, whereas the advance tab writes "0" in its place.
void EquipMixLayout::showNoUpgrade() {
  RefitTab::showNoUpgrade();
  widget<Label>("attr_name_txt").setText("");
}

// A refit names no materials; the piece is all that the request carries.
void EquipMixLayout::send() { control().getProxy().sendEquipMixRqst(m_gear.guid); }
