#pragma once
// What a fighter is made from: its values before any buff, filled from a monster's row or from a
// player's data.
//
//   CQStageEntityObj record;
//   record.setInfoByUserInfo(the<UserObj>().info);
//   const Ref<CMainHero> hero = CMainHero::create(record);

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "Classes/ProtoDescCpp/Macros.pb.h"

struct UserInfo;
namespace vmsg {
class CSPlayerDetailInfo;
}
namespace com::cfg::vo {
class MonsterCfg;
}

// One value for each MAGIC_TYPE. That of MAGIC_NONE is 0.
using ElementValues = std::array<uint32_t, MAGIC_THUNDER + 1>;

struct CQStageEntityObj {
  void setInfoByMonsterCfg(const com::cfg::vo::MonsterCfg& row);
  void setInfoByDetaiInfo(const vmsg::CSPlayerDetailInfo& detail, uint32_t party);
  void setInfoByUserInfo(const UserInfo& user);

  uint32_t RoleParty = 0;  // ROLE_PARTY
  uint32_t RoleType = 0;   // ROLE_TYPE
  uint32_t Level = 0;
  uint64_t HP = 0;
  uint32_t MaxEP = 0;

  // Points per second.
  uint32_t WalkSpeed = 0;
  uint32_t DashSpeed = 0;
  uint32_t BackSpeed = 0;  // while shooting
  uint32_t BackDashDist = 0;
  uint32_t BackDashCD = 0;  // seconds

  uint32_t AtkVal = 0;
  uint32_t DefVal = 0;
  uint32_t AtkType = 0;
  uint32_t ArmorType = 0;
  uint32_t Hit = 0;
  uint32_t AtkAttr = MAGIC_NONE;  // the element that it attacks with
  ElementValues MagicAtkRatio{};
  ElementValues MagicDefRatio{};
  uint32_t HurtActionCD = 0;  // milliseconds

  uint32_t WeaponCfgID = 0;
  uint32_t ToatlAtkSpeed = 0;
  uint32_t RoleAtkSpeed = 0;  // without the weapon's
  // A monster's skills. A hero has his weapon's and then the evolution skill.
  std::vector<uint32_t> Skills;
  uint32_t EvolutionSkillID = 0;

  uint32_t ShowID = 0;     // a hero's row of HeroCfg
  uint32_t InitScale = 0;  // 1: the figure is drawn looking left
  uint32_t HurtColor = 0;
  bool IsBlock = false;  // others cannot walk through it
  // Names from the tables: any of them may be empty or "null".
  std::string EmergeAct;
  std::string HurtAnimation;
  std::string DieAnimation;
  std::string EmergeVoice;
  std::string HurtVoice;
  std::string DieVoice;
};
