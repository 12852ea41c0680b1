/*
 * Composes monster rows from two sources. The columns of a look are copied into a fresh row
 * together with the wanted level; monsterRowOf() then uses the level and the monster type in that
 * row to find hit points, attack and defence in MonsterLevCfg. monsterLookOf() stops after the
 * first step, and its caller has to add the strength.
 */
#include "Classes/game/fight/scene/MonsterRows.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/MonsterLevCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "engine/base/Log.h"

namespace {

// The columns that both tables of looks have.
template <class Look>
vo::MonsterCfg sharedColumns(const Look& look, uint32_t level) {
  // Camp and level do not come from the look: the row is always an enemy's, and
  // withStrengthOfItsLevel() searches by the level set here.
  vo::MonsterCfg row;
  row.set_camp(ROLE_PARTY_ENEMY);
  row.set_level(level);
  row.set_monstername(look.monstername());
  row.set_desc(look.desc());
  row.set_monstertype(look.monstertype());

  row.set_avatar(look.avatar());
  row.set_hurtcolor(look.hurtcolor());
  row.set_dieanimation(look.dieanimation());
  row.set_emergevoice(look.emergevoice());
  row.set_hurtvoice(look.hurtvoice());
  row.set_dievoice(look.dievoice());

  row.set_aiid(look.aiid());
  row.set_patrolarea(look.patrolarea());
  row.set_walktype(look.walktype());
  row.set_minwalkspeed(look.minwalkspeed());
  row.set_maxwalkspeed(look.maxwalkspeed());
  row.set_highspeed(look.highspeed());

  *row.mutable_skills() = look.skills();
  row.set_ballistic(look.ballistic());
  row.set_atktype(look.atktype());
  row.set_atkatttype(look.atkatttype());
  row.set_deftype(look.deftype());
  row.set_hurtactioncd(look.hurtactioncd());
  row.set_floorbuffid(look.floorbuffid());
  return row;
}

std::optional<vo::MonsterCfg> withStrengthOfItsLevel(vo::MonsterCfg row) {
  const auto* const level = the<CMonsterLevCfgMaster>().GetMonsterLevCfgByLev(row.level());
  if (!level) return std::nullopt;
  // Types count from 1 and elements from 0, so type 3 takes element 2. The signed 64 bits turn
  // type 0 into -1 instead of wrapping round to 4294967295.
  const auto* const strength = elementAt(level->monsteratt(), int64_t{row.monstertype()} - 1);
  if (!strength) {
    eng::log("[error]MonsterLevCfg %u has no monster type %u", row.level(), row.monstertype());
    return std::nullopt;
  }
  // The strength belongs to the monster's type, while the elemental defences are shared by all
  // types of the level.
  setStrength(row, *strength, level->defatts());
  return row;
}

}  // namespace

vo::MonsterCfg monsterLookOf(const vo::MonsterShowCfg& look, uint32_t level) {
  return sharedColumns(look, level);
}

vo::MonsterCfg monsterLookOf(const vo::NihilityMonsterShowCfg& look, uint32_t level) {
  vo::MonsterCfg row = sharedColumns(look, level);
  // Rows made from a MonsterShowCfg keep the defaults in these columns, the ID included.
  row.set_id(look.cfgid());
  row.set_isblock(look.isblock());
  row.set_headimg(look.headimg());
  row.set_initscale(look.initscale());
  *row.mutable_actions() = look.actions();
  return row;
}

std::optional<vo::MonsterCfg> monsterRowOf(const vo::MonsterShowCfg& look, uint32_t level) {
  return withStrengthOfItsLevel(monsterLookOf(look, level));
}

std::optional<vo::MonsterCfg> monsterRowOf(const vo::NihilityMonsterShowCfg& look, uint32_t level) {
  return withStrengthOfItsLevel(monsterLookOf(look, level));
}
