/*
 * Answers how a thing looks by reading one constant table, kKinds, whose rows hold functions for
 * name, description, icon and colour. The getters find the row through kindOf, call its function
 * with the config id and, where there is none, log an error and return a neutral value. The small
 * functions above the table bring config lookups, fixed texts and fixed colours to the one
 * signature the rows need. The equipment getters at the end go past the table: they take the value
 * from the gear rules and turn hit values into what players read.
 */
#include "Classes/basic/widget/ItemUtils.h"

#include <algorithm>
#include <cmath>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/GenStrengthenCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ShownHit.h"
#include "Classes/rules/Gear.h"
#include "engine/base/Log.h"

namespace {

constexpr char kDefaultIcon[] = "item/default.png";
constexpr unsigned kHitAttribute = 7;

// The noun's id is a template argument, so that each instance is a plain function which fits into
// a row of the table. The config id is ignored: all things of such a kind share one noun.
template <int Id>
std::string noun(unsigned) {
  return NounStr(Id);
}
template <int Id>
std::string text(unsigned) {
  return TextStr(Id);
}
template <unsigned Color>
unsigned always(unsigned) {
  return Color;
}
std::string coinIcon(unsigned) { return "item/icon_coin.png"; }
std::string goldIcon(unsigned) { return "item/icon_diamond.png"; }
std::string cardIcon(unsigned) { return "icon/ib10001.png"; }

// These five give a pointer to the row, and their users test it for null before they read a
// column.
const auto* item(unsigned id) { return the<CItemCfgMaster>().GetItemCfgByID(id); }
const auto* equipment(unsigned id) { return the<CEquipmentCfgMaster>().GetEquipCfgByID(id); }
const auto* fragment(unsigned id) { return the<CDebrisCfgMaster>().GetDebrisCfgByID(id); }
const auto* gene(unsigned id) { return the<CGenStrengthenCfgMaster>().GetGenStrengthenCfgByID(id); }
const auto* part(unsigned id) { return the<DotaItemCfgMaster>().getDotaItemCfg(id); }

// A text column of a row; empty without the row.
template <auto Find, auto Column>
std::string column(unsigned id) {
  // Both the lookup and the column are template arguments, so column<item, &vo::ItemCfg::itemdesc>
  // is a function of the id alone and can stand in the table.
  const auto* const row = Find(id);
  return row ? (row->*Column)() : std::string();
}

std::string itemName(unsigned id) { return the<CItemCfgMaster>().GetItemName(id); }
std::string itemIcon(unsigned id) {
  return std::string("item/") + the<CItemCfgMaster>().GetItemIcon(id) + ".png";
}
std::string equipmentName(unsigned id) { return the<CEquipmentCfgMaster>().GetEquipName(id); }
std::string equipmentIcon(unsigned id) { return the<CEquipmentCfgMaster>().GetIconPath(id); }
std::string weaponIcon(unsigned id) {
  return "weaponicon/" + the<CWeaponCfgMaster>().getIcon(id) + ".png";
}
std::string fragmentIcon(unsigned id) { return the<CDebrisCfgMaster>().getIconPath(id); }
std::string geneIcon(unsigned id) {
  const auto* const row = gene(id);
  // Without a row there is no name to build a path from, so the default picture takes its place.
  return row ? "icon/" + row->icon() + ".png" : kDefaultIcon;
}
std::string partIcon(unsigned id) {
  const auto* const row = part(id);
  return row ? "item/" + row->dotaitemicon() + ".png" : kDefaultIcon;
}
std::string weaponName(unsigned id) { return the<CWeaponCfgMaster>().getName(id); }
std::string weaponDesc(unsigned id) { return the<CWeaponCfgMaster>().getWeaponDesc(id); }

unsigned itemColor(unsigned id) { return the<CItemCfgMaster>().GetItemColor(id); }
unsigned equipmentColor(unsigned id) { return the<CEquipmentCfgMaster>().GetEquipColor(id); }
unsigned partColor(unsigned id) {
  const auto* const row = part(id);
  // 1 is white, the same answer that getItemColor gives for kinds without a colour.
  return row ? row->dotaitemcolor() : 1;
}

// What each kind shows; where an entry is null the kind has no such thing.
struct Kind {
  // A noun id; 0 means that there is none, which is how getThingTypeName knows an unknown type.
  int typeNoun;
  std::string (*name)(unsigned id);
  std::string (*desc)(unsigned id);
  std::string (*icon)(unsigned id);
  unsigned (*color)(unsigned id);
};

// The order is that of the type numbers, because kindOf reads the row at type - 1: THING_EXP (1)
// is at index 0 and THING_PART (12) at index 11. A row put in between would shift the looks of all
// kinds after it.
constexpr Kind kKinds[] = {
    /* THING_EXP */ {3, noun<3067>, nullptr, nullptr, nullptr},
    /* THING_ITEM */
    {2, itemName, column<item, &vo::ItemCfg::itemdesc>, itemIcon, itemColor},
    /* THING_EQUIPMENT */
    {1, equipmentName, column<equipment, &vo::EquipmentCfg::equipdesc>, equipmentIcon,
     equipmentColor},
    /* THING_COIN */ {3054, noun<3054>, text<705>, coinIcon, always<1>},
    /* THING_GOLD */ {3055, noun<3055>, text<706>, goldIcon, always<5>},
    /* THING_WEAPON */ {3069, weaponName, weaponDesc, weaponIcon, nullptr},
    /* THING_ARENA_COIN */ {2023, noun<2023>, text<707>, coinIcon, nullptr},
    /* THING_SPECIAL_ITEM */
    {43, itemName, column<item, &vo::ItemCfg::itemdesc>, itemIcon, nullptr},
    /* THING_FRAGMENT */
    {42, column<fragment, &vo::DebrisCfg::debrisname>, column<fragment, &vo::DebrisCfg::debrisdesc>,
     fragmentIcon, nullptr},
    /* THING_MANUAL */ {41, noun<41>, noun<45>, cardIcon, nullptr},
    /* THING_GENE */
    {40, column<gene, &vo::GenStrengthenCfg::name>, column<gene, &vo::GenStrengthenCfg::desc>,
     geneIcon, nullptr},
    /* THING_PART */
    {2, column<part, &vo::DotaItemCfg::dotaitemname>, column<part, &vo::DotaItemCfg::dotaitemdesc>,
     partIcon, partColor},
};

// Values of other attributes pass unchanged. A hit value of 100 becomes 230.
unsigned asShown(const vo::EquipmentCfg& row, unsigned value) {
  return row.attr().attrid() == kHitAttribute ? shownHit(value) : value;
}

const Kind& kindOf(unsigned thingType) {
  // All its pointers are null and its noun is 0, so the getters need a single test for both an
  // unknown type and a kind that lacks the thing asked for. It is static because a reference to it
  // is returned.
  static constexpr Kind unknown{};
  // Type 0 must be refused before the subtraction, which would wrap around for an unsigned number.
  return thingType >= 1 && thingType <= std::size(kKinds) ? kKinds[thingType - 1] : unknown;
}

}  // namespace

std::string ItemUtils::getItemName(unsigned thingType, unsigned cfgID) {
  if (const auto name = kindOf(thingType).name) return name(cfgID);
  eng::log("[error]ItemUtils::getItemName,unknow type %u", thingType);
  return "";
}

std::string ItemUtils::getItemDesc(unsigned thingType, unsigned cfgID) {
  if (const auto desc = kindOf(thingType).desc) return desc(cfgID);
  // This is also reached for a known kind that has no description, such as THING_EXP.
  eng::log("[error]ItemUtils::getItemDesc,unknow type %u", thingType);
  return "";
}

std::string ItemUtils::getItemIcon(unsigned thingType, unsigned cfgID) {
  if (const auto icon = kindOf(thingType).icon) return icon(cfgID);
  eng::log("[error]ItemUtils::getItemIcon,unknow type %u,cfgid %u", thingType, cfgID);
  return kDefaultIcon;
}

unsigned ItemUtils::getItemColor(unsigned thingType, unsigned cfgID) {
  if (const auto color = kindOf(thingType).color) return color(cfgID);
  eng::log("[error]ItemUtils::getItemColor,unknow type %u", thingType);
  // Weapons, fragments and other kinds without a colour end here, too, and count as white.
  return 1;
}

std::string ItemUtils::getThingTypeName(unsigned thingType) {
  // The noun belongs to the kind and not to the single thing, so no config id is needed.
  // THING_ITEM and THING_PART share noun 2.
  if (const int name = kindOf(thingType).typeNoun) return NounStr(name);
  eng::log("[error]ItemUtils::getThingTypeName,unknow type %u", thingType);
  return "";
}

const char* ItemUtils::getCurrencyIcon(unsigned currency) {
  return currency == vmsg::THING_COIN ? "share/icon_coin.png" : "share/icon_gold.png";
}

std::string ItemUtils::getColorBgImg(unsigned color) {
  constexpr const char* frames[] = {"", "_white", "_green", "_blue", "_purple", "_orange"};
  // The colour is the index: 3 gives "share/item_frame_blue.png", while 0 and everything from 6 on
  // give the plain "share/item_frame.png".
  return std::string("share/item_frame") + (color < std::size(frames) ? frames[color] : "") +
         ".png";
}

unsigned ItemUtils::getShapeType(unsigned thingType, unsigned cfgID) {
  // A fragment without a row keeps THING_FRAGMENT as its shape.
  const auto* const row = thingType == vmsg::THING_FRAGMENT ? fragment(cfgID) : nullptr;
  return row ? row->composetype() : thingType;
}

unsigned ItemUtils::getEquipAttrVal(unsigned cfgID, unsigned level, unsigned quality) {
  return rules::equipValue(cfgID, level, quality);
}

unsigned ItemUtils::getEquipShowAttrVal(unsigned cfgID, unsigned level, unsigned quality) {
  const auto* const row = equipment(cfgID);
  if (!row) {
    eng::log("[warn]ItemUtils::getEquipShowAttrVal,fail to get equip cfg,cfgid=%u", cfgID);
    return 0;
  }
  const unsigned value = getEquipAttrVal(cfgID, level, quality);
  // What the row gives from the start is taken off first, while both numbers are still on the
  // scale of fights. The min stops the unsigned difference at 0. With a value of 150 and a start
  // of 100, 50 is left, which a hit attribute shows as 115.
  return asShown(*row, value - std::min(value, row->attr().attrval()));
}

unsigned ItemUtils::getEquipCardVal(unsigned cfgID, unsigned level, unsigned quality) {
  const auto* const row = equipment(cfgID);
  // An unknown id gives 0 here without a log entry.
  return row ? asShown(*row, getEquipAttrVal(cfgID, level, quality)) : 0;
}

unsigned ItemUtils::getEquipShowGrowth(unsigned cfgID) {
  const auto* const row = equipment(cfgID);
  // The growth is rounded by itself: a hit growth of 1 shows as 2, yet 10 shows as 23, so shown
  // growths don't add up exactly to a shown total.
  return row ? asShown(*row, row->attradd()) : 0;
}
