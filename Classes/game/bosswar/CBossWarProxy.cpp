/*
 * Binds the server's messages about the boss war to methods of CBossWarControl, and fills in the
 * requests that go out. The constructor does all the binding; the send methods build their request
 * and leave the control untouched.
 */
#include "Classes/game/bosswar/CBossWarProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bosswar/CBossWarControl.h"
#include "Classes/game/login/UserObj.h"

namespace {
CBossWarControl& control() { return the<CBossWarControl>(); }
}  // namespace

CBossWarProxy::CBossWarProxy() {
  using namespace vmsg;
  // The reply to the player's own damage report brings the same field as the general notice, so
  // both end in doDamageNotify. Of the revival's reply just the header is bound.
  listen({
      REPLY(CMD_BOSS_ATTEND_OR_LEAVE, bosschallengersp, attendorleave, control().doAttendOrLeave),
      REPLY(CMD_BOSS_DELEGATE, bosschallengersp, delegatetype, control().doDelegateRsp),
      REPLY(CMD_BOSS_QUERY, bosschallengersp, challengeinfo, control().doQueryBossChallenge),
      REPLY_HEADER(CMD_BOSS_RELIVE, control().doReliveRsp),
      REPLY(CMD_BOSS_STATE_NOTIFY, bosschallengersp, bosschallengestatenotify,
            control().doStateNotify),
      REPLY(CMD_BOSS_DAMAGE_NOTIFY, bosschallengersp, damages, control().doDamageNotify),
      REPLY(CMD_BOSS_REPORT_DAMAGE, bosschallengersp, damages, control().doDamageNotify),
  });
}

void CBossWarProxy::sendAttendOrLeaveRqst(bool attends) {
  request(vmsg::CMD_BOSS_ATTEND_OR_LEAVE)->mutable_bosschallengerqst()->set_attendorleave(attends);
}

void CBossWarProxy::sendDamageReportRqst(uint32_t damage, uint32_t skillID) {
  Request rqst = request(vmsg::CMD_BOSS_REPORT_DAMAGE);
  // This refers into the message that rqst holds, so rqst must stay alive until the fields are
  // filled.
  auto& report = *rqst->mutable_bosschallengerqst()->mutable_damagereport()->mutable_mydamage();
  report.set_uid(the<UserObj>().info.uin);
  report.set_nick(the<UserObj>().info.nick);
  report.set_damage(damage);
  report.set_skillid(skillID);
}

void CBossWarProxy::sendDelegateRqst(bool isDelegated) {
  request(vmsg::CMD_BOSS_DELEGATE)->mutable_bosschallengerqst()->set_delegatetype(isDelegated);
}
