#pragma once
// Asks the server how many fights are left in the daily dungeons, and tells it of a win.

#include "Classes/basic/net/QBaseProxy.h"

class DailyInstanceProxy : public QBaseProxy {
public:
  DailyInstanceProxy();

  void sendQueryRqst() { request(vmsg::CMD_WAR_MAP_QUERY_DAILY_INSTANCE); }
  void sendPassRqst(int key, int level);

  void fault(const vmsg::CSCommonErrMsg& error) override;
};
