/*
 * Brings stored roles into line with the present tables, which may have lost rows that a role
 * still names. A row of steps runs over a copy of each role: things without a row are dropped,
 * while hero, weapon, task and city get a replacement, and levels and colours are lowered to the
 * highest there is. A copy that differs from the stored role is saved in its place. The steps
 * share nothing but the role, yet some rely on what earlier ones have put right. The shop offer of
 * the zone is checked at the end.
 */
#include "server/roles/OldRoles.h"

#include <algorithm>
#include <utility>

#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/DebrisCfgMaster.h"
#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/EquipRefitAdditionCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/EvolutionSkillCfgMaster.h"
#include "Classes/CfgMaster/EvolutionSkillGrowCfgMaster.h"
#include "Classes/CfgMaster/GenStrengthenCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/CfgMaster/OSDCfgMaster.h"
#include "Classes/CfgMaster/PlayerGrowCfgMaster.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"
#include "Classes/CfgMaster/TaskCfgMaster.h"
#include "Classes/CfgMaster/VIPLvCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponRefitAdditionCfgMaster.h"
#include "Classes/rules/Elements.h"
#include "Classes/rules/Runs.h"
#include "Classes/rules/Stages.h"
#include "engine/base/Log.h"
#include "server/Lists.h"
#include "server/ZoneState.pb.h"
#include "server/roles/Belongings.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

using vmsg::CSWeapon;

void tellUnknown(const char* what, uint64_t value) {
  eng::log("[server] no table knows %s %llu any more", what,
           static_cast<unsigned long long>(value));
}

// --- Things

bool isInTables(uint32_t kind, uint32_t id) {
  // Both kinds of item share one table. A kind that is not listed counts as known, so nothing of
  // it is dropped.
  switch (kind) {
    case vmsg::THING_ITEM:
    case vmsg::THING_SPECIAL_ITEM:
      return the<CItemCfgMaster>().GetItemCfgByID(id);
    case vmsg::THING_EQUIPMENT:
      return the<CEquipmentCfgMaster>().GetEquipCfgByID(id);
    case vmsg::THING_WEAPON:
      return the<CWeaponCfgMaster>().GetWeaponCfgByID(id);
    case vmsg::THING_FRAGMENT:
      return the<CDebrisCfgMaster>().GetDebrisCfgByID(id);
    case vmsg::THING_PART:
      return the<DotaItemCfgMaster>().getDotaItemCfg(id);
    default:
      return true;  // money and the like have no rows
  }
}

// Writes to the log when the answer is yes, so ask it where the thing is then dropped or replaced.
bool isGone(uint32_t kind, uint32_t id) {
  if (isInTables(kind, id)) return false;
  tellUnknown("thing", id);
  return true;
}

void dropThings(Role& role) {
  // A cell without equipment is looked up as an item; that serves special items too, since their
  // table is the same.
  eraseIf(*role.mutable_bag()->mutable_celllst(), [](const auto& cell) {
    return cell.has_equipinfo() ? isGone(vmsg::THING_EQUIPMENT, cell.equipinfo().equipid())
                                : isGone(vmsg::THING_ITEM, cell.iteminfo().itemcfgid());
  });
  eraseIf(*role.mutable_worn(),
          [](const auto& piece) { return isGone(vmsg::THING_EQUIPMENT, piece.equipid()); });
  eraseIf(*role.mutable_weapons()->mutable_weapons(),
          [](const auto& weapon) { return isGone(vmsg::THING_WEAPON, weapon.cfgid()); });
  // Asked first, because mutable_fragments would create an empty record in a role that has none,
  // and the role would then count as changed. The same goes for the parts below.
  if (role.has_fragments())
    eraseIf(*role.mutable_fragments()->mutable_debrisinfos(),
            [](const auto& each) { return isGone(vmsg::THING_FRAGMENT, each.debriscfgid()); });
  if (role.has_parts())
    eraseIf(*role.mutable_parts()->mutable_items(),
            [](const auto& part) { return isGone(vmsg::THING_PART, part.dotaitemid()); });
  for (Refit& refit : *role.mutable_refits())
    eraseIf(*refit.mutable_mounted(), [](uint32_t id) { return isGone(vmsg::THING_PART, id); });
  // The mail itself stays with its text, even when it loses its last thing.
  for (Mail& mail : *role.mutable_mails())
    eraseIf(*mail.mutable_things(),
            [](const auto& each) { return isGone(each.attachtype(), each.attachcfgid()); });
  eraseIf(*role.mutable_market_goods(),
          [](const auto& good) { return isGone(good.producttype(), good.productcfgid()); });
  eraseIf(*role.mutable_arena_goods(),
          [](const auto& good) { return isGone(good.itemtype(), good.itemid()); });
}

// For his next run.
void dropGens(Role& role) {
  eraseIf(*role.mutable_bought_gens(), [](uint32_t gen) {
    if (the<CGenStrengthenCfgMaster>().GetGenStrengthenCfgByID(gen)) return false;
    tellUnknown("gen", gen);
    return true;
  });
  const vmsg::CSGen& drawn = role.drawn_gen();
  // param1 is looked up as a weapon's id for a gen of this type alone.
  if (drawn.type() != vmsg::GEN_WEAPON || !isGone(vmsg::THING_WEAPON, drawn.param1())) return;
  role.clear_drawn_gen();
  // The random gen goes together with what it drew, so that it does not stay bought without a
  // result.
  eraseIf(*role.mutable_bought_gens(), [](uint32_t gen) { return gen == rules::kRandomGen; });
}

// --- The hero

void findHero(Role& role) {
  const auto& heroes = the<CPlayerInitCfgMaster>();
  const auto* row = heroes.GetPlayerCfgByID(role.hero());
  if (!row) {
    tellUnknown("hero", role.hero());
    row = &heroes.rows()[0];
  }
  // Done for a hero who was found as well, so that a changed showid in his row reaches old roles.
  role.set_hero(row->playerid());
  role.mutable_player()->set_showid(row->showid());
}

// One from the array, where no other is of its type, or else the best.
CSWeapon takeFromRack(Role& role) {
  auto& rack = *role.mutable_weapons()->mutable_weapons();
  // The state is compared before the level. Of two weapons in the same state, at levels 3 and 7,
  // the one at 7 is taken; between equals it is the first.
  const auto chosen = std::ranges::max_element(
      rack, {}, [](const CSWeapon& each) { return std::pair(each.state(), each.level()); });
  // With an empty rack he gets his hero's first weapon. The row is used without a check, so
  // findHero must have run before.
  if (chosen == rack.end())
    return newWeapon(role,
                     the<CPlayerInitCfgMaster>().GetPlayerCfgByID(role.hero())->weaponcfgid());
  CSWeapon weapon = *chosen;
  // In hand a weapon is idle, as newWeapon makes it, whatever its state on the rack was.
  weapon.set_state(vmsg::WEAPON_STATE_IDLE);
  rack.erase(chosen);
  return weapon;
}

void findWeapon(Role& role) {
  CSWeapon& inHand = *role.mutable_weapons()->mutable_playerweapon();
  if (isGone(vmsg::THING_WEAPON, inHand.cfgid())) inHand = takeFromRack(role);
  // The player's record repeats the id of the weapon in hand, and the two must agree.
  role.mutable_player()->set_weaponcfgid(inHand.cfgid());
  // Runs after the weapon in hand is settled: a weapon that takeFromRack has moved off the rack
  // must leave the array too. Places are set to 0 and not removed, so the others keep theirs.
  for (uint64_t& guid : *role.mutable_weapon_array()) {
    if (std::ranges::count(role.weapons().weapons(), guid, &CSWeapon::weaponguid) == 0) guid = 0;
  }
}

void findSkills(Role& role) {
  if (!role.has_evolution_skills()) return;
  auto& skills = *role.mutable_evolution_skills();
  const auto* const chosen = elementAt(skills.skills(), skills.useskillidx());
  // Remembered by id, since erasing skills shifts the positions. With the third of three in use
  // and the first one gone, the index goes from 2 to 1.
  const uint32_t inUse = chosen ? chosen->startskillid() : 0;
  eraseIf(*skills.mutable_skills(), [](const vmsg::CSEvolutionSkill& skill) {
    const uint32_t id = skill.startskillid();
    if (the<EvolutionSkillGrowCfgMaster>().getEvolutionSkillGrowCfgByID(id)) return false;
    tellUnknown("skill", id);
    return true;
  });
  if (skills.skills().empty()) return role.clear_evolution_skills();  // he has his first one
  const auto kept =
      std::ranges::find(skills.skills(), inUse, &vmsg::CSEvolutionSkill::startskillid);
  // When the skill in use is itself gone, the first that is left takes its place.
  skills.set_useskillidx(
      kept == skills.skills().end() ? 0 : static_cast<int>(kept - skills.skills().begin()));
}

// --- How far he has come

uint32_t lowered(const char* what, uint32_t level, uint32_t top) {
  // With a top of 10, a 12 is logged and becomes 10, while a 7 passes unchanged.
  if (level <= top) return level;
  tellUnknown(what, level);
  return top;
}

template <class Levels>
void lowerElements(Levels& levels, uint32_t side) {
  // Climbs from level 0 until there is no next level. The top found holds for all elements of this
  // side.
  uint32_t top = 0;
  while (rules::nextElementLevel(side, top)) ++top;
  for (uint32_t& level : levels) level = lowered("element's level", level, top);
}

// A piece in a colour without a row would give its bearer nothing.
void lowerColours(Role& role) {
  const auto lower = [](auto& gear, const auto& colours) {
    // The number of rows serves as the best colour, which is right as long as colours count from 1
    // without gaps.
    const auto best = static_cast<uint32_t>(colours.rows().size());
    gear.set_quality(lowered("colour", gear.quality(), best));
  };
  const auto& ofWeapons = the<CWeaponRefitAdditionCfgMaster>();
  const auto& ofEquipment = the<CEquipRefitAdditionCfgMaster>();
  // The weapon in hand is not in the rack's list and needs a call of its own.
  lower(*role.mutable_weapons()->mutable_playerweapon(), ofWeapons);
  for (CSWeapon& weapon : *role.mutable_weapons()->mutable_weapons()) lower(weapon, ofWeapons);
  for (vmsg::CSEquipInfo& piece : *role.mutable_worn()) lower(piece, ofEquipment);
  for (vmsg::CSBagCellInfo& cell : *role.mutable_bag()->mutable_celllst())
    if (cell.has_equipinfo()) lower(*cell.mutable_equipinfo(), ofEquipment);
}

void lowerLevels(Role& role) {
  vmsg::CSPlayerInfo& player = *role.mutable_player();
  // As with the colours, the number of rows stands for the highest level.
  const auto topOf = [](const auto& table) { return static_cast<uint32_t>(table.rows().size()); };
  player.set_level(lowered("level", player.level(), topOf(the<PlayerGrowCfgMaster>())));
  player.set_viplv(lowered("VIP level", player.viplv(), topOf(the<VIPLvCfgMaster>())));
  player.set_newestwarmapid(lowered("stage", player.newestwarmapid(), rules::lastStage()));
  vmsg::CSNothinglandInfo& tower = *player.mutable_nothinglandinfo();
  tower.set_floor(lowered("tower's floor", tower.floor(), rules::topFloor()));  // he may lift to it
  // Setting it unasked would store a 0 in a role that has no evolution, and that role would be
  // saved for nothing.
  if (role.has_evolution())
    role.set_evolution(
        lowered("evolution", role.evolution(), topOf(the<EvolutionSkillCfgMaster>())));
  if (!role.has_elements()) return;
  lowerElements(*role.mutable_elements()->mutable_atkmagics(), vmsg::ELEMENT_ATTACK);
  lowerElements(*role.mutable_elements()->mutable_defmagics(), vmsg::ELEMENT_DEFENCE);
}

// An id behind the last row says that all is done.
void findTask(Role& role) {
  const uint32_t id = role.task().taskid();
  const auto& tasks = the<TaskCfgMaster>().rows();
  // Finds the task itself or the next one after it, provided that the rows are in ascending order
  // of id. With rows 1, 2 and 5, a role at task 3 goes on to 5.
  const auto next =
      std::ranges::find_if(tasks, [id](const vo::TaskCfg& row) { return row.taskid() >= id; });
  if (next != tasks.end() && next->taskid() == id) return;
  // Behind the last row a receivable task is the sign that all is done, so it is left alone. In
  // another state it keeps its id and is made receivable below.
  if (next == tasks.end() && role.task().taskstat() == vmsg::TASK_RECEIVABLE) return;
  tellUnknown("task", id);
  *role.mutable_task() =
      taskRecord(next == tasks.end() ? id : next->taskid(), vmsg::TASK_RECEIVABLE);
}

void findCity(Role& role) {
  const auto& cities = the<OSDCfgMaster>();
  if (cities.getOSDCfgByID(role.player().sceneid())) return;
  tellUnknown("city", role.player().sceneid());
  // The same first city that a new role starts in.
  role.mutable_player()->set_sceneid(cities.rows()[0].sceneid());
}

// A stage keeps its boxes from its first fight on.
void renewBoxes(Role& role) {
  // Stages carry their id by position, counted from 1, so the count must go up even for a stage
  // without a row.
  uint32_t id = 0;
  for (vmsg::CSWarMapInfo& stage : *role.mutable_stages()) {
    const auto* const row = the<CWarMapCfgMaster>().GetWarMapCfgByID(++id);
    // Goes as far as both lists reach: with 3 boxes stored and 2 in the row, the first 2 are
    // renewed. Nothing but the package changes, so whatever else a box records is kept.
    for (int i = 0; row && i < std::min(stage.hidenawards_size(), row->hidenawards_size()); ++i)
      stage.mutable_hidenawards(i)->set_packageid(row->hidenawards(i).winawardid());
  }
}

// The order matters. dropThings clears the rack before findWeapon chooses from it, findHero gives
// findWeapon a hero with a row, and lowerColours comes after the weapon in hand is settled.
constexpr void (*kSteps[])(Role&) = {dropThings,   dropGens,    findHero, findWeapon, findSkills,
                                     lowerColours, lowerLevels, findTask, findCity,   renewBoxes};

}  // namespace

void updateOldRoles(Turn& turn) {
  bool isFirst = true;
  for (const Role& old : turn.store().all()) {
    // The steps work on a copy, so that the stored role is still there to compare with.
    Role role = old;
    for (const auto step : kSteps) step(role);
    // Compares the bytes, so a field that a step merely creates counts as a change as well.
    if (role.SerializeAsString() == old.SerializeAsString()) continue;
    // The exchange answers true once: the copy is kept before the first save, and not at all when
    // no role has changed.
    if (std::exchange(isFirst, false)) turn.store().keepCopy();
    eng::log("[server] role %llu of an earlier version is put right",
             static_cast<unsigned long long>(role.player().uin()));
    turn.store().save(role.player().uin(), role);
  }
  const auto& goods = turn.zone().store_goods();
  // One good without a row is enough to renew the whole offer. The search stops there, so further
  // ones are not logged.
  if (std::ranges::any_of(goods,
                          [](const auto& good) { return isGone(good.type(), good.cfgid()); }))
    turn.zone().clear_store_day();  // the next who looks gets a new offer
}

}  // namespace server
