/*
 * Ties each activity answer to its handler in CActControl and builds the claims that carry a
 * value. Claims of stored stamina go another way: their entry does nothing, and DoRsp sends a new
 * query for them.
 */
#include "Classes/game/act/CActProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/act/CActControl.h"

CActProxy::CActProxy() {
  listen({
      REPLY(vmsg::CMD_COUPON_CLAIM, couponrespond, claimresponse,
            the<CActControl>().doClaimCouponRsp),
      REPLY(vmsg::CMD_COUPON_CLAIM_FIRST_CHARGE, couponrespond, claimfirstchargeresponse,
            the<CActControl>().doClaimFirstChargePkgRsp),
      REPLY(vmsg::CMD_COUPON_QUERY_PACKAGES, couponrespond, allpkgstatus,
            the<CActControl>().doQueryAllPkgStatusRsp),
      REPLY(vmsg::CMD_COUPON_CLAIM_SPRING_PACKAGE, couponrespond, claimspringpkgrsp,
            the<CActControl>().doClaimSpringPkgRsp),
      REPLY_HEADER(vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL, [] {}),
  });
}

void CActProxy::DoRsp(const Envelope& reply) {
  // The updateUI that follows the query's answer also ends the wait shown by
  // ActNewYearEnergyLayout::claim.
  if (reply.msg_head().msgid() == vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL) sendQueryAllPkgStatusRqst();
  QBaseProxy::DoRsp(reply);
}

void CActProxy::sendClaimCouponRqst(const std::string& code) {
  request(vmsg::CMD_COUPON_CLAIM)
      ->mutable_couponrequest()
      ->mutable_claimrequest()
      ->set_couponid(code);
}

// The red envelopes and the festival's gift share this command and differ only in the day.
void CActProxy::sendClaimSpringPkgRqst(uint32_t day) {
  request(vmsg::CMD_COUPON_CLAIM_SPRING_PACKAGE)
      ->mutable_couponrequest()
      ->mutable_claimspringpkgrqst()
      ->set_day(day);
}
