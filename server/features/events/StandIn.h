#pragma once
// The stand-in whom a role hires to fight the world boss in its place: today when the boss is still
// to come, else tomorrow. On the day after that he brings back what everybody gets who takes part.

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

inline void letStandInReturn(Role& role) {
  const int64_t daysToGo = role.stand_in_day() - today();
  if (!role.has_stand_in_day() || daysToGo == 0 || daysToGo == 1) return;
  role.clear_stand_in_day();
  sendMail(role, kBossMailTitle, "Your stand-in is back from the world boss. This is what he won.",
           drawPackage(bossRules().attendeeawardpkg()));
}

}  // namespace server
