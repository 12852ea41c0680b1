#pragma once
// Asks the server how many fights are left in the daily dungeons, and tells it of a win.

#include "Classes/basic/net/QBaseProxy.h"
#include "Classes/game/fight/EndReport.h"

class DailyInstanceProxy : public QBaseProxy {
public:
  DailyInstanceProxy();

  void sendQueryRqst() { request(vmsg::CMD_WAR_MAP_QUERY_DAILY_INSTANCE); }
  void sendPassRqst(int key, int level);

  void DoRsp(const Envelope& reply) override;
  void fault(const vmsg::CSCommonErrMsg& error) override;

private:
  EndReport m_end;
};
