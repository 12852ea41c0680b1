#pragma once
// The daily activities, and the server's notices to everybody.

#include "Classes/basic/net/QBaseProxy.h"

class DailyActProxy : public QBaseProxy {
public:
  DailyActProxy();

  void sendQueryDailyAct() {}
};
