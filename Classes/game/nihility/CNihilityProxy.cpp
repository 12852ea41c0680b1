/*
 * Carries the tower's messages to the server and their replies back. The constructor ties the
 * replies to handlers of CNihilityControl, and the send methods below each fill their own part of
 * the shared infiniterequest message. A refusal comes to fault() instead of a reply handler.
 */
#include "Classes/game/nihility/CNihilityProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/LeaveAfterRefusal.h"
#include "Classes/game/nihility/CNihilityControl.h"

CNihilityProxy::CNihilityProxy() {
  listen({
      REPLY_HEADER(vmsg::CMD_TOWER_START, the<CNihilityControl>().doNihilityStartRsp),
      REPLY(vmsg::CMD_TOWER_QUERY_UNFINISHED, infiniterespond, nothinglandhistory_rsp,
            the<CNihilityControl>().doNihilityHistoryRsp),
      REPLY(vmsg::CMD_TOWER_END, infiniterespond, nothinglandend_rsp,
            the<CNihilityControl>().doNihilityEndRsp),
      REPLY_HEADER(vmsg::CMD_TOWER_REPORT, [] {}),
  });
}

void CNihilityProxy::sendNihilityFightStartRqst(bool isContinue) {
  Request rqst = request(vmsg::CMD_TOWER_START);
  rqst->mutable_infiniterequest()->mutable_nothinglandstart_rqst()->set_iscontinue(isContinue);
}

void CNihilityProxy::sendNihilityMissonReportRqst(const vmsg::CSNothingLandEndRqst& totals) {
  Request rqst = request(vmsg::CMD_TOWER_REPORT);
  *rqst->mutable_infiniterequest()->mutable_nothinglandmission_report() = totals;
}

void CNihilityProxy::sendNihilityFightEndRqst(const vmsg::CSNothingLandEndRqst& totals) {
  Request rqst = request(vmsg::CMD_TOWER_END);
  *rqst->mutable_infiniterequest()->mutable_nothinglandend_rqst() = totals;
}

// Goes by the command that was refused. A refused start brings the player back to the others in
// the city, and a refused end takes him out of the fight; an error for another command changes
// nothing here.
void CNihilityProxy::fault(const vmsg::CSCommonErrMsg& error) {
  if (error.rqstcmdid() == vmsg::CMD_TOWER_START) the<CityControl>().joinOthersAgain();
  if (error.rqstcmdid() == vmsg::CMD_TOWER_END) leaveAfterRefusal();
}
