#pragma once
// Makes the row of a monster that has none in the table. The modes whose monsters grow take its
// look and habits from one table and its strength from another:
//
//   std::optional<vo::MonsterCfg> row = monsterRowOf(*look, level);  // strength from MonsterLevCfg
//
//   vo::MonsterCfg boss = monsterLookOf(*look, level);  // or from the mode's own table
//   setStrength(boss, *bossLevel, bossLevel->defatts());

#include <optional>

#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/CfgMaster/MonsterShowCfgMaster.h"
#include "Classes/CfgMaster/NihilityMonsterShowCfgMaster.h"

// An enemy of that level, still without hit points, attack and defence.
vo::MonsterCfg monsterLookOf(const vo::MonsterShowCfg& look, uint32_t level);
vo::MonsterCfg monsterLookOf(const vo::NihilityMonsterShowCfg& look, uint32_t level);

// From any row with the columns Hp, Atk, Def and AtkAtt.
template <class Strength>
void setStrength(vo::MonsterCfg& monster, const Strength& strength,
                 const google::protobuf::RepeatedPtrField<vo::DefAttElement>& elementDefences) {
  monster.set_hp(strength.hp());
  monster.set_attack(strength.atk());
  monster.set_defence(strength.def());
  monster.set_atkatt(strength.atkatt());
  *monster.mutable_defatts() = elementDefences;
}

// Nothing, and a line in the log, when MonsterLevCfg lacks the level or the monster's type.
std::optional<vo::MonsterCfg> monsterRowOf(const vo::MonsterShowCfg& look, uint32_t level);
std::optional<vo::MonsterCfg> monsterRowOf(const vo::NihilityMonsterShowCfg& look, uint32_t level);
