#pragma once
// The stand-in whom a role hires to fight the world boss. He goes on the next day on which the role
// asks for the activities, and brings back what everybody gets who takes part.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BossChallengeInstanceCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"

namespace server {

inline const vo::BossChallengeCfg& bossRules() {
  return known(
      the<CBossChallengeInstanceCfgMaster>().GetBossChallengeCfgByType(vmsg::BOSS_CHALLENGE_WORLD));
}

inline void letStandInFight(Role& role) {
  if (!role.has_stand_in_hired() || role.stand_in_hired() >= today()) return;
  role.clear_stand_in_hired();
  role.mutable_daily()->set_stand_in_fought(true);
  earn(role, drawPackage(bossRules().attendeeawardpkg()));
}

inline bool hasStandIn(const Role& role) {
  return role.has_stand_in_hired() || role.daily().stand_in_fought();
}

}  // namespace server
