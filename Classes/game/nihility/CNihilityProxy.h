#pragma once
// Begins, saves and ends a climb of the tower on the server.

#include "Classes/basic/net/QBaseProxy.h"

class CNihilityProxy : public QBaseProxy {
public:
  CNihilityProxy();

  void sendNihilityUnfinishedQueryRqst() { request(vmsg::CMD_TOWER_QUERY_UNFINISHED); }
  void sendNihilityFightStartRqst(bool isContinue);
  // Is not answered.
  void sendNihilityMissonReportRqst(const vmsg::CSNothingLandEndRqst& totals);
  void sendNihilityFightEndRqst(const vmsg::CSNothingLandEndRqst& totals);

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
