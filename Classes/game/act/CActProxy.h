#pragma once
// Asks the server for the activities, and claims what they give.

#include "Classes/basic/net/QBaseProxy.h"

class CActProxy : public QBaseProxy {
public:
  CActProxy();

  void sendQueryAllPkgStatusRqst() { request(vmsg::CMD_COUPON_QUERY_PACKAGES); }
  void sendClaimCouponRqst(const std::string& code);
  void sendClaimFirstChargePkgRqst() { request(vmsg::CMD_COUPON_CLAIM_FIRST_CHARGE); }
  void sendClaimSpringPkgRqst(uint32_t day);
  void sendClaimStoredManualRqst() { request(vmsg::CMD_PLAYER_CLAIM_STORED_MANUAL); }

  // After each answer to a claim of stored stamina it asks for the activities again, also when the
  // answer carries an error.
  void DoRsp(const Envelope& reply) override;
};
