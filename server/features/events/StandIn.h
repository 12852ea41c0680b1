#pragma once
// The stand-in whom a role hires to fight the world boss in its place: today when the boss is still
// to come, else tomorrow. After that war he brings back what everybody gets who takes part.

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BossChallengeInstanceCfgMaster.h"
#include "server/Feature.h"
#include "server/features/events/ActivityStates.h"
#include "server/roles/Mails.h"

namespace server {

// Who was there may have left before the end: all that the boss brings comes by mail.
constexpr char kBossMailTitle[] = "World boss";

inline const vo::BossChallengeCfg& bossRules() {
  return known(
      the<CBossChallengeInstanceCfgMaster>().GetBossChallengeCfgByType(vmsg::BOSS_CHALLENGE_WORLD));
}

// The day of the next war in which the role could fight.
inline int64_t dayOfNextWar(Turn& turn, const Role& role) {
  const auto* const row = the<CDailyActCfgMaster>().GetDailyActCfgByID(vmsg::ACT_WORLD_BOSS);
  const bool hasBegun = timeOfDay() >= hoursOf(known(row)).value_or(Hours{}).first;
  const bool isOver = hasBegun && !mayJoin(turn, role, vmsg::ACT_WORLD_BOSS);
  return today() + (role.daily().boss_beaten() || isOver);
}

inline void letStandInReturn(Turn& turn, Role& role) {
  if (!role.has_stand_in_day()) return;
  const int64_t next = dayOfNextWar(turn, role);
  if (role.stand_in_day() >= next)
    return role.set_stand_in_day(next);  // the clock may have gone back
  role.clear_stand_in_day();
  sendMail(role, kBossMailTitle, "Your stand-in is back from the world boss. This is what he won.",
           drawPackage(bossRules().attendeeawardpkg()));
}

}  // namespace server
