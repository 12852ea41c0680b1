/*
 * Reckons a hero's values from a role's record and the tables. detailInfo starts with what level
 * and hero alone give, hands one Detail to each of kTerms in turn, and takes the fight power from
 * the finished sum. The terms share that Detail and depend on their order: the array raises the
 * health and defence it finds there, and leaves its attack bonus for the weapon term to read. The
 * role is only read, so the values are worked out anew with each call; playerInfo does so too,
 * just for the fight power.
 */
#include "server/roles/Profile.h"

#include <algorithm>

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/PlayerEnforceCfgMaster.h"
#include "Classes/CfgMaster/PlayerGrowCfgMaster.h"
#include "Classes/CfgMaster/PlayerInitCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/rules/Elements.h"
#include "Classes/rules/Evolution.h"
#include "Classes/rules/Gear.h"
#include "Classes/rules/Vip.h"
#include "server/Refusal.h"
#include "server/roles/Belongings.h"
#include "server/roles/Evolution.h"
#include "server/roles/Refit.h"
#include "server/roles/Stamina.h"
#include "server/roles/WeaponArray.h"

namespace server {
namespace {

using Detail = vmsg::CSPlayerDetailInfo;

// Has 64 bits so that its products with attack and defence are reckoned in 64 bits as well.
constexpr uint64_t kPowerOfAPoint = 20;  // of attack or defence

// What one source gives. A term names only the values it has, since fields left out of the braces
// stay 0.
struct Gain {
  uint32_t hp = 0;
  uint32_t atk = 0;
  uint32_t def = 0;
  uint32_t hit = 0;
};

// Hit is booked twice: hit() began with the hero's own, hitwithoutinitval() with 0. For a hero
// with 100 and a piece with 30 they come to 130 and 30, and the fight power counts only the 30.
void add(Detail& detail, const Gain& gain) {
  detail.set_hp(detail.hp() + gain.hp);
  detail.set_atk(detail.atk() + gain.atk);
  detail.set_def(detail.def() + gain.def);
  detail.set_hit(detail.hit() + gain.hit);
  detail.set_hitwithoutinitval(detail.hitwithoutinitval() + gain.hit);
}

// An element without an entry changes nothing. bareHero has made entries for 1 to kElements, so a
// weapon row with attribute type 0 adds no element value.
void addElement(google::protobuf::RepeatedPtrField<vmsg::CSPlayerAttr>& elements, uint32_t element,
                uint32_t value) {
  for (vmsg::CSPlayerAttr& entry : elements) {
    if (entry.attrtype() == element) entry.set_attrval(entry.attrval() + value);
  }
}

uint32_t less(uint32_t value, uint32_t loss) { return value - std::min(value, loss); }

// The bonus counts in parts of SYSTEM_RATIO_BASE: 0 leaves the value as it is, and a bonus as
// large as the base doubles it. The product is taken in 64 bits, and the division rounds down.
uint32_t raised(uint32_t value, uint32_t bonus) {
  return static_cast<uint32_t>(value * (uint64_t{SYSTEM_RATIO_BASE} + bonus) / SYSTEM_RATIO_BASE);
}

// The hero of that level with nothing else.
Detail bareHero(const Role& role) {
  const vmsg::CSPlayerInfo& player = role.player();
  const auto& hero = known(the<CPlayerInitCfgMaster>().GetPlayerCfgByID(role.hero()));
  const auto& grown = known(the<PlayerGrowCfgMaster>().getPlayerGrowCfg(player.level()));

  Detail detail;
  detail.set_level(player.level());
  detail.set_showid(player.showid());
  detail.set_hp(grown.hp());
  detail.set_mp(grown.mp());
  detail.set_atk(grown.atk());
  detail.set_def(grown.def());
  detail.set_deftype(0);
  detail.set_atkspeed(grown.atkspeed());
  detail.set_movespeed(grown.movespeed());
  detail.set_runspeed(grown.runspeed());
  detail.set_backspeed(grown.backspeed());
  detail.set_hit(hero.hit());
  detail.set_hitwithoutinitval(0);
  detail.set_dodgedist(hero.dodgedist());
  detail.set_dodgecd(hero.dodgecd());
  *detail.mutable_spareequip() = noEquipment();
  // Fights read the elements by their position, so none is ever left out.
  for (uint32_t element = 1; element <= rules::kElements; ++element) {
    // Each round gives both lists one entry, so element n stands at position n - 1 of either.
    for (vmsg::CSPlayerAttr* const entry : {detail.add_atkattrs(), detail.add_defattrs()}) {
      entry->set_attrtype(element);
      entry->set_attrval(0);
    }
  }
  return detail;
}

void addEquipment(const Role& role, Detail& detail) {
  *detail.mutable_equiplst() = role.worn();
  for (const vmsg::CSEquipInfo& piece : role.worn()) {
    const auto& row = known(the<CEquipmentCfgMaster>().GetEquipCfgByID(piece.equipid()));
    const uint32_t value = rules::equipValue(piece.equipid(), piece.level(), piece.quality());
    const auto valueOf = [&](uint32_t attribute) {
      // A row names one attribute, and the piece's whole value goes there: an attack piece worth
      // 120 adds 120 attack and 0 to health, defence and hit.
      return row.attr().attrid() == attribute ? value : 0;
    };
    add(detail, {.hp = valueOf(vmsg::ATTR_HP),
                 .atk = valueOf(vmsg::ATTR_ATTACK),
                 .def = valueOf(vmsg::ATTR_DEFENCE),
                 .hit = valueOf(vmsg::ATTR_HIT)});
  }
}

void addEvolution(const Role& role, Detail& detail) {
  // Set ahead of the return below, so that it is told even when there is no evolution step.
  detail.set_evolutionskillid(evolutionSkillInUse(role));
  const vo::EvolutionSkillCfg* const totals = rules::evolutionStep(role.evolution());
  if (!totals) return;
  // Just this one row is added, so it has to hold the sum of the steps up to its own.
  add(detail, {.hp = totals->hp(), .atk = totals->atk(), .def = totals->def()});
  detail.set_mp(detail.mp() + totals->mp());
  detail.set_movespeed(detail.movespeed() + totals->movespeed());
  detail.set_runspeed(detail.runspeed() + totals->runspeed());
  detail.set_dodgedist(detail.dodgedist() + totals->dodgedist());
  // The one value that evolution lowers; it ends at 0 at the least.
  detail.set_dodgecd(less(detail.dodgecd(), totals->dodgecd()));
}

// The totals travel as points; what a point is worth goes with the level.
void addGenes(const Role& role, Detail& detail) {
  const Genes& points = role.genes();
  detail.set_totalhpenforceadd(points.hp());
  detail.set_totalatkenforceadd(points.atk());
  detail.set_totaldefenforceadd(points.def());
  const auto* const worth = the<CPlayerEnforceCfgMaster>().GetCfgByLev(role.player().level());
  // At a level without a row the points are still told, but add nothing.
  if (!worth) return;
  add(detail, {.hp = points.hp() * worth->hpadd(),
               .atk = points.atk() * worth->atkadd(),
               .def = points.def() * worth->defadd()});
}

void addElements(const Role& role, Detail& detail) {
  for (uint32_t element = 1; element <= rules::kElements; ++element) {
    const auto valueOf = [&](uint32_t side) {
      return rules::elementValue(side, rules::elementLevel(role.elements(), {side, element}));
    };
    addElement(*detail.mutable_atkattrs(), element, valueOf(vmsg::ELEMENT_ATTACK));
    addElement(*detail.mutable_defattrs(), element, valueOf(vmsg::ELEMENT_DEFENCE));
  }
}

void addRefit(const Role& role, Detail& detail) {
  const vmsg::CSDotaPartInfo refit = refitParts(role);
  for (const vmsg::CSDotaPart& part : refit.parts())
    add(detail, {.hp = part.hp(), .atk = part.atk(), .def = part.def(), .hit = part.hit()});
}

// It raises health and defence as a whole, but of the attack only the weapon's share.
void addArray(const Role& role, Detail& detail) {
  const vmsg::CSWeaponInBattleRsp array = weaponArray(role);
  *detail.mutable_inbattleweapons() = array.inbattleweapons();
  detail.set_hpaddeff(array.hpaddeff());
  // Only handed on here: addWeapon reads it back from the detail, so it has to be set before that
  // runs.
  detail.set_atkaddeff(array.atkaddeff());
  detail.set_defaddeff(array.defaddeff());
  detail.set_hp(raised(detail.hp(), array.hpaddeff()));
  detail.set_def(raised(detail.def(), array.defaddeff()));
}

// Exactly what the client takes off again when the hero changes weapons in a fight.
void addWeapon(const Role& role, Detail& detail) {
  const vmsg::CSWeapon& weapon = role.weapons().playerweapon();
  const auto& weapons = the<CWeaponCfgMaster>();
  const auto& row = known(weapons.GetWeaponCfgByID(weapon.cfgid()));
  const int attack =
      weapons.GetWeaponAtkAdd(weapon.cfgid(), weapon.quality(), weapon.level(), detail.atkaddeff());

  *detail.mutable_weapon() = weapon;
  add(detail, {.atk = static_cast<uint32_t>(attack), .hit = row.hit()});
  addElement(*detail.mutable_atkattrs(), row.atkattrtype(),
             weapons.GetWeaponAtkAttrAdd(weapon.cfgid(), weapon.level(), weapon.quality()));
  detail.set_atktype(row.atktype());
  detail.set_atkspeed(detail.atkspeed() + row.shotspeed());
  // The same loss is taken from moving forward and back, each down to 0 at the least; the run
  // speed stays.
  detail.set_movespeed(less(detail.movespeed(), row.decmovespeed()));
  detail.set_backspeed(less(detail.backspeed(), row.decmovespeed()));
}

// All that adds to the hero's values, in this order.
constexpr void (*kTerms[])(const Role&, Detail&) = {
    addEquipment,
    addEvolution,
    addGenes,
    addElements,
    addRefit,
    // Whatever else adds health or defence stands above the array, which raises their sums.
    addArray,
    addWeapon,
};

// Takes the hit without the hero's own, and halves the elements only once they are summed. With
// 1000 health, 100 attack, 50 defence, 30 hit gained and elements of 25 in all: 1000 + 2000 + 1000
// + 30 + 12 = 4042.
uint64_t fightPower(const Detail& detail) {
  uint64_t elements = 0;
  for (const auto& entry : detail.atkattrs()) elements += entry.attrval();
  for (const auto& entry : detail.defattrs()) elements += entry.attrval();
  return detail.hp() + kPowerOfAPoint * detail.atk() + kPowerOfAPoint * detail.def() +
         detail.hitwithoutinitval() + elements / 2;
}

}  // namespace

// Works on a copy of the stored record, so the values filled in here never get back into the role.
vmsg::CSPlayerInfo playerInfo(const Role& role) {
  vmsg::CSPlayerInfo info = role.player();
  info.set_fightpower(detailInfo(role).fightpower());
  info.set_updateremaintime(secondsToNextStamina(role));
  info.mutable_dailyreginfo()->set_canreg(!role.daily().signed_in());
  // A VIP level that grants no daily award is told as claimed too, since there is nothing to
  // fetch.
  info.set_vipdailyclaimed(role.daily().vip_award_claimed() ||
                           privilege(role, vmsg::VIP_DAILY_AWARD) == 0);
  return info;
}

Detail detailInfo(const Role& role) {
  Detail detail = bareHero(role);
  for (const auto addTerm : kTerms) addTerm(role, detail);
  detail.set_fightpower(fightPower(detail));
  return detail;
}

uint32_t privilege(const Role& role, vmsg::VIP_MODULE_ID module) {
  return rules::vipPrivilege(module, role.player().viplv());
}

// Use beyond the grant leaves 0: with 3 granted and 5 used, less() keeps the result from wrapping
// round.
uint32_t privilegeLeft(const Role& role, vmsg::VIP_MODULE_ID module, uint32_t used) {
  return less(privilege(role, module), used);
}

}  // namespace server
