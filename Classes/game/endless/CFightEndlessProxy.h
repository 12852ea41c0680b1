#pragma once
// Begins and ends a run of the endless mode on the server.

#include "Classes/basic/net/QBaseProxy.h"

class CFightEndlessProxy : public QBaseProxy {
public:
  CFightEndlessProxy();

  void sendEndlessStartRqst() { request(vmsg::CMD_ENDLESS_START); }
  void sendEndlessEndRqst(const vmsg::CSInfiniteEndRqst& run);

  void DoRsp(const Envelope& reply) override;
  void fault(const vmsg::CSCommonErrMsg& error) override;
};
