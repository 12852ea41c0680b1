/*
 * Plays a role by sending commands to the server and going by whether they are refused. Nearly all
 * pass through isAccepted(), so a refusal is the normal end of a loop and not an error. playDay()
 * takes the gifts, wins what stamina allows and claims the daily tasks, with grow() in between to
 * spend the gains. grow() repeats its ways until a whole round brings nothing. role() returns a
 * copy, so it has to be read again after a command to see what changed.
 */
#include "tests/balance/FreePlayer.h"

#include <algorithm>
#include <stdexcept>

#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/CfgMaster/DailyTaskCfgMaster.h"
#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/EntryCfgMaster.h"
#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/rules/Elements.h"
#include "Classes/rules/Growth.h"
#include "Classes/rules/Limits.h"
#include "Classes/rules/Refit.h"
#include "server/roles/Awards.h"
#include "server/roles/Profile.h"

using server::Request;
using server::Role;

namespace {

// The score reported for every ordinary and elite win, as no fight takes place here.
constexpr uint32_t kStars = 2;

// Also serves as the projection with which putOnTheBest() searches the worn pieces.
uint32_t partOf(const vmsg::CSEquipInfo& piece) {
  return the<CEquipmentCfgMaster>().GetEquipCfgByID(piece.equipid())->part();
}

uint32_t valueOf(const vmsg::CSEquipInfo& piece) {
  return rules::equipValue(piece.equipid(), piece.level(), piece.quality());
}

// A template, because the requests for weapons and for equipment are different message types that
// share these fields.
template <class Meal>
void serve(Meal& meal, uint32_t food, uint64_t units) {
  meal.set_bagidx(0);
  auto& portion = *meal.add_consumes();
  portion.set_type(vmsg::THING_ITEM);
  portion.set_id(food);
  portion.set_cnt(units);
}

}  // namespace

uint64_t FreePlayer::power() const { return server::detailInfo(role()).fightpower(); }

// Whoever goes on until he is refused would never come to an end if the server forgot a limit.
bool FreePlayer::isAccepted(uint32_t command, const Request& request) {
  // Counts accepted commands only, and sleep() sets the count back. The one after the 100,000th
  // throws, which turns an endless loop into a failed test that names the command.
  constexpr int kMostInADay = 100'000;
  if (m_player.refusal(command, request)) return false;
  if (++m_deedsToday > kMostInADay)
    throw std::runtime_error(vmsg::CS_CMD_ID_Name(command) + " is never refused");
  return true;
}

// --- Fights

void FreePlayer::doTasks() {
  // The answer to receiving is ignored, since a task may be in hand already. Each commit that is
  // accepted makes room for the next task, and the first refused one ends the loop.
  do isAccepted(vmsg::CMD_TASK_RECEIVE);
  while (isAccepted(vmsg::CMD_TASK_COMMIT));
}

// False if either half is refused. The end is sent only after an accepted start.
bool FreePlayer::winStage(uint32_t stage) {
  Request request;
  request.mutable_warmaprequest()->mutable_warmapstart_rqst()->set_warmapid(stage);
  if (!isAccepted(vmsg::CMD_WAR_MAP_START, request)) return false;
  auto& end = *request.mutable_warmaprequest()->mutable_warmapend_rqst();
  end.set_warmapid(stage);
  end.set_score(kStars);
  end.set_bossid(0);
  end.set_evolutionusecnt(0);
  end.add_hidenawardcell(1);
  return isAccepted(vmsg::CMD_WAR_MAP_END, request);
}

// The tasks come first so that the one this stage may fulfil is already in hand, and again
// afterwards to collect its award. A role whose newest stage is 4 tries stage 5.
bool FreePlayer::winNextStage() {
  doTasks();
  const bool isWon = winStage(role().player().newestwarmapid() + 1);
  doTasks();
  return isWon;
}

// Each elite stage is tried once per call. Both halves are filled in beforehand, and a refused
// start leaves the end unsent.
void FreePlayer::winEliteStages() {
  for (const auto& row : the<EliteWarMapCfgMaster>().rows()) {
    Request request;
    auto& elite = *request.mutable_warmaprequest();
    elite.mutable_startelitewarmap_rqst()->set_elitewarmapid(row.id());
    elite.mutable_endelitewarmap_rqst()->set_elitewarmapid(row.id());
    elite.mutable_endelitewarmap_rqst()->set_score(kStars);
    elite.mutable_endelitewarmap_rqst()->set_evolutionusecnt(0);
    if (role().player().level() >= row.level() &&
        isAccepted(vmsg::CMD_WAR_MAP_START_ELITE, request))
      isAccepted(vmsg::CMD_WAR_MAP_END_ELITE, request);
  }
}

// The highest level that his power is enough for.
void FreePlayer::winDungeons() {
  isAccepted(vmsg::CMD_WAR_MAP_QUERY_DAILY_INSTANCE);
  for (const auto& dungeon : the<DailyInstanceCfgMaster>().rows()) {
    // The levels must be listed by rising power for the count to point at the highest one. With
    // levels asking 100, 200 and 300 and a power of 250 the count is 2, and the level sent is 1,
    // as it is counted from zero.
    const auto level = std::ranges::count_if(
        dungeon.todayinstances(), [&](const auto& each) { return each.fp() <= power(); });
    if (level == 0) continue;
    Request request;
    auto& won = *request.mutable_warmaprequest()->mutable_passdailyinstance_rqst();
    won.set_key(dungeon.key());
    won.set_passlvl(static_cast<uint32_t>(level) - 1);
    while (isAccepted(vmsg::CMD_WAR_MAP_PASS_DAILY_INSTANCE, request)) continue;
  }
}

// Tries every row and lets the server refuse those not yet fulfilled. It therefore belongs after
// the day's wins.
void FreePlayer::claimDailyTasks() {
  for (const auto& row : the<DailyTaskCfgMaster>().rows()) {
    Request request;
    request.mutable_taskrequest()->set_commitdailytaskrqst(row.id());
    isAccepted(vmsg::CMD_TASK_COMMIT_DAILY, request);
  }
}

// New stages come before repeated ones, with growth after each win.
void FreePlayer::useUpStamina() {
  winDungeons();
  while (winNextStage()) grow();
  // What is left goes into stages already won, from the newest down, each until it is refused.
  // Stage numbers start at 1, so 0 ends the loop.
  for (uint32_t stage = role().player().newestwarmapid(); stage > 0; --stage) {
    while (winStage(stage)) continue;
  }
}

void FreePlayer::playDay() {
  isAccepted(vmsg::CMD_PLAYER_SIGN_IN);
  isAccepted(vmsg::CMD_PLAYER_GET_FREE_MANUAL);
  Request lottery;
  lottery.mutable_playerrequest()->mutable_weaponlot_rqst()->set_type(vmsg::LOTTERY_COIN_SINGLE);
  isAccepted(vmsg::CMD_PLAYER_LOTTERY_DRAW, lottery);
  useUpStamina();
  // The stored stamina is claimed only when the first supply is used up, and then a second round
  // spends it.
  isAccepted(vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL);
  useUpStamina();
  winEliteStages();
  grow();
  claimDailyTasks();
  // Once more, for what the daily tasks have just brought.
  grow();
}

// Edits the role directly and leaves the world's clock alone, so other players on the same world
// stay in their day. Whatever the server limits per day has to be reset here as well, or the next
// playDay() would be refused it.
void FreePlayer::sleep() {
  constexpr uint32_t kOverNight = 140;
  m_player.change([](Role& role) {
    role.mutable_player()->set_remainmanual(rules::kFullStamina);
    role.set_stored_stamina(kOverNight);
    role.mutable_daily()->set_day(0);
    role.clear_dungeon_day();
    role.clear_dungeon_wins();
  });
  m_deedsToday = 0;
}

// --- Growing

bool FreePlayer::isOpen(unsigned entry) const {
  return role().player().level() >= the<EntryCfgMaster>().getEntryCfg(entry)->needlevel();
}

// Weapons and equipment are put in place first, because feeding goes to the weapon in hand and the
// worn pieces only. What is won later waits for the next call.
void FreePlayer::grow() {
  putOnTheBest();
  fillArray();
  // Buying comes last. A purchase counts as growth and so starts another round, in which the ways
  // above it can use the material.
  constexpr struct {
    unsigned entry;
    bool (FreePlayer::*step)();
  } kWays[] = {
      {ENTRY_GENES, &FreePlayer::improveGenes},
      {ENTRY_WEAPONS_GROUP, &FreePlayer::feedWeapon},
      {ENTRY_EQUIPMENT, &FreePlayer::feedEquipment},
      {ENTRY_REFIT, &FreePlayer::refit},
      {ENTRY_EVOLUTION, &FreePlayer::evolve},
      {ENTRY_ELEMENTS, &FreePlayer::strengthenElement},
      {ENTRY_BLACK_MARKET, &FreePlayer::buyMaterial},
  };
  // Each round begins by clearing the flag, and any step that succeeds sets it again. The |= does
  // not short-circuit, so every open way gets its turn even after one has succeeded.
  for (bool hasGrown = true; std::exchange(hasGrown, false);) {
    for (const auto& [entry, step] : kWays) hasGrown |= isOpen(entry) && (this->*step)();
  }
}

void FreePlayer::putOnTheBest() {
  // The loop runs over a copy, since putting a piece on changes the bag. What is worn is read anew
  // for each cell: with 5 worn and 10 and 20 in the bag, he puts on 10 and then 20, but after 20
  // the 10 stays in the bag. Equal value changes nothing.
  const Role before = role();
  for (const auto& cell : before.bag().celllst()) {
    if (!cell.has_equipinfo()) continue;
    const Role now = role();
    const auto worn = std::ranges::find(now.worn(), partOf(cell.equipinfo()), partOf);
    if (worn != now.worn().end() && valueOf(*worn) >= valueOf(cell.equipinfo())) continue;
    Request request;
    request.mutable_bagrqst()->mutable_wearequip_rqst()->set_cellidx(cell.index());
    isAccepted(vmsg::CMD_BAG_WEAR_EQUIP, request);
  }
}

void FreePlayer::fillArray() {
  for (int cell = 0; cell < rules::kWeaponArrayPlaces; ++cell) {
    const Role now = role();
    // The array may be shorter than the number of places, so a missing entry counts as empty, just
    // like a zero.
    if (cell < now.weapon_array_size() && now.weapon_array(cell) != 0) continue;
    for (const auto& weapon : now.weapons().weapons()) {
      Request request;
      auto& change = *request.mutable_weaponrequest()->mutable_changeweaponinbattle_rqst();
      // An empty place has no weapon to give up, so both sides name the same one. If it is
      // refused, the next weapon is tried.
      for (auto* const place : {change.mutable_oldweapon(), change.mutable_newweapon()}) {
        place->set_weaponguid(weapon.weaponguid());
        place->set_arrayidx(cell);
        place->set_bagidx(0);
      }
      if (isAccepted(vmsg::CMD_WEAPON_CHANGE_ARRAY, request)) break;
    }
  }
}

// Asks for an offer and then always answers it, so that none is left open. Only the sum decides:
// from 10, 10, 10 an offer of 15, 8, 9 is taken with 32 over 30, though two values fall. A
// declined offer also returns true, so grow() goes on until the server refuses a new one.
bool FreePlayer::improveGenes() {
  Request request;
  request.mutable_playerrequest()->mutable_playerenforce_rqst()->set_enforcetype(
      vmsg::GENE_REGULAR);
  if (!isAccepted(vmsg::CMD_PLAYER_GENE_STRENGTHEN, request)) return false;
  const Role now = role();
  const auto sum = [](const server::Genes& genes) {
    return genes.hp() + genes.atk() + genes.def();
  };
  request.mutable_playerrequest()->mutable_playerenforceconfirm_rqst()->set_isaccept(
      sum(now.gene_offer()) > sum(now.genes()));
  return isAccepted(vmsg::CMD_PLAYER_GENE_STRENGTHEN_CONFIRM, request);
}

// The step for gear that is at its cap, where feed() has no use for food. Any kind other than a
// weapon is treated as equipment.
bool FreePlayer::advance(const rules::Gear& gear) {
  Request request;
  if (gear.kind == vmsg::THING_WEAPON) {
    auto& weapon = *request.mutable_weaponrequest()->mutable_weaponstarstep_rqst();
    weapon.set_weaponguid(gear.guid);
    weapon.set_bagidx(0);
    return isAccepted(vmsg::CMD_WEAPON_STAR_STEP, request);
  }
  auto& piece = *request.mutable_equiprequest()->mutable_equipstarstep_rqst();
  piece.set_equipguid(gear.guid);
  piece.set_bagidx(0);
  return isAccepted(vmsg::CMD_EQUIP_STAR_STEP, request);
}

bool FreePlayer::eat(const rules::Gear& gear, uint32_t food, uint64_t units) {
  Request request;
  if (gear.kind == vmsg::THING_WEAPON) {
    auto& weapon = *request.mutable_weaponrequest()->mutable_weaponlvup_rqst();
    weapon.set_weaponguid(gear.guid);
    serve(weapon, food, units);
    return isAccepted(vmsg::CMD_WEAPON_LEVEL_UP, request);
  }
  auto& piece = *request.mutable_equiprequest()->mutable_equiplvup_rqst();
  piece.set_equipguid(gear.guid);
  serve(piece, food, units);
  return isAccepted(vmsg::CMD_EQUIP_LEVEL_UP, request);
}

// What it eats, the best first.
bool FreePlayer::feed(const rules::Gear& gear) {
  if (rules::isAtCap(gear)) return advance(gear);
  std::vector<rules::ExpItem> foods = rules::expItems(gear.kind);
  std::ranges::sort(foods, std::greater(), &rules::ExpItem::exp);
  const Role now = role();
  for (const rules::ExpItem& food : foods) {
    const uint64_t held = server::held(now, vmsg::THING_ITEM, food.cfgID);
    // Rounded up, so that the last unit reaches the cap: 250 missing at 100 each gives 349 / 100 =
    // 3. A food's exp must not be zero.
    const uint64_t enough = (rules::expToCap(gear) + food.exp - 1) / food.exp;
    const uint64_t units = std::min<uint64_t>({held, enough, rules::kMaterialSlots});
    // Only the best food he holds is used in one call. Lesser ones get their turn in later rounds
    // of grow(), when the better is gone.
    if (units > 0) return eat(gear, food.cfgID, units);
  }
  return false;
}

bool FreePlayer::feedWeapon() { return feed(rules::gearOf(role().weapons().playerweapon())); }

// The piece of the lowest level.
bool FreePlayer::feedEquipment() {
  // The copy has to stay alive while the piece found in it is used. An empty list must be caught
  // first, as its smallest element cannot be dereferenced. Feeding the lowest each time makes the
  // pieces rise together.
  const Role now = role();
  if (now.worn().empty()) return false;
  return feed(rules::gearOf(*std::ranges::min_element(now.worn(), {}, &vmsg::CSEquipInfo::level)));
}

bool FreePlayer::refit() {
  bool hasGrown = false;
  for (uint32_t part = 0; part < rules::kRefitParts; ++part) {
    const Role now = role();
    // The list of refits may be shorter than the number of parts; a part without an entry is at
    // level 0.
    const uint32_t level =
        static_cast<int>(part) < now.refits_size() ? now.refits(static_cast<int>(part)).level() : 0;
    const auto* const step = rules::refitStep(part, level);
    if (!step) continue;
    // Everything the step needs is tried, and refusals are passed over, before the level is asked
    // for. One accepted item counts as growth even if the level is still refused.
    for (const auto& need : step->dotalvupneeds()) {
      Request request;
      auto& mount = *request.mutable_dotaitemrequest()->mutable_dotaitemmosaic_rqst();
      mount.set_part(part);
      mount.set_dotaitemid(need.dotaitemid());
      hasGrown |= isAccepted(vmsg::CMD_PART_INLAY, request);
    }
    Request request;
    request.mutable_dotaitemrequest()->mutable_dotaitemlvup_rqst()->set_part(part);
    hasGrown |= isAccepted(vmsg::CMD_PART_LEVEL_UP, request);
  }
  return hasGrown;
}

bool FreePlayer::evolve() { return isAccepted(vmsg::CMD_PLAYER_EVOLVE); }

// The one that is furthest behind.
bool FreePlayer::strengthenElement() {
  const Role now = role();
  // The comparison is strict, so on a tie the earlier one stays: with all levels equal, attack
  // comes before defence and element 1 before the rest. One step per call keeps the levels close
  // together.
  rules::ElementAttr lowest{vmsg::ELEMENT_ATTACK, 1};
  for (const uint32_t side : {vmsg::ELEMENT_ATTACK, vmsg::ELEMENT_DEFENCE}) {
    for (uint32_t element = 1; element <= rules::kElements; ++element) {
      const rules::ElementAttr each{side, element};
      if (rules::elementLevel(now.elements(), each) < rules::elementLevel(now.elements(), lowest))
        lowest = each;
    }
  }
  Request request;
  auto& asked = *request.mutable_playerrequest()->mutable_attrstrengthen_rqst();
  asked.set_type(lowest.side);
  asked.set_magictype(lowest.element);
  return isAccepted(vmsg::CMD_PLAYER_ATTR_STRENGTHEN, request);
}

bool FreePlayer::buyMaterial() {
  // Here the answer itself is needed and not just whether it was refused, so this bypasses
  // isAccepted() and its count.
  const auto market = m_player.ask(vmsg::CMD_PLAYER_QUERY_BLACK_MARKET);
  const auto& goods = market.playerrespond().queryblackmarket_rsp().products();
  for (int slot = 0; slot < goods.size(); ++slot) {
    // Only items sold for coins are considered. The place in the list is what the purchase names,
    // so skipped goods must still be counted.
    if (goods[slot].producttype() != vmsg::THING_ITEM || goods[slot].currtype() != vmsg::THING_COIN)
      continue;
    Request request;
    request.mutable_playerrequest()->set_buyblackmarketrqst(static_cast<uint32_t>(slot));
    // Stops after one purchase, so the goods are asked for again before the next. If one is
    // refused, the next slot is tried.
    if (isAccepted(vmsg::CMD_PLAYER_BUY_BLACK_MARKET, request)) return true;
  }
  return false;
}
