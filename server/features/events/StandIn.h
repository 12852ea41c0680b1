#pragma once
// The stand-in whom a role hires to fight the world boss. He goes on the next day on which the role
// asks for the activities, and brings back what everybody gets who takes part.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BossChallengeInstanceCfgMaster.h"
#include "server/Feature.h"
#include "server/roles/Awards.h"
#include "server/roles/Mails.h"

namespace server {

// Who was there may have left before the end: all that the boss brings comes by mail.
constexpr char kBossMailTitle[] = "World boss";

inline const vo::BossChallengeCfg& bossRules() {
  return known(
      the<CBossChallengeInstanceCfgMaster>().GetBossChallengeCfgByType(vmsg::BOSS_CHALLENGE_WORLD));
}

inline void letStandInFight(Role& role) {
  if (!role.has_stand_in_hired() || role.stand_in_hired() == today()) return;
  role.clear_stand_in_hired();
  role.mutable_daily()->set_stand_in_fought(true);
  sendMail(role, kBossMailTitle, "Your stand-in is back from the world boss. This is what he won.",
           drawPackage(bossRules().attendeeawardpkg()));
}

inline bool hasStandIn(const Role& role) {
  return role.has_stand_in_hired() || role.daily().stand_in_fought();
}

}  // namespace server
