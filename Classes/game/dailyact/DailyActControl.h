#pragma once
// The daily activities.

#include "Classes/game/dailyact/DailyActProxy.h"

class DailyActControl {
public:
  DailyActProxy& getProxy() { return m_proxy; }

private:
  DailyActProxy m_proxy;
};
