#pragma once
// The daily activities as the server has listed them, their panel, and the mark on the city's entry
// while one of them is open.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/dailyact/DailyActProxy.h"

class DailyActPanel;

class DailyActControl {
public:
  DailyActProxy& getProxy() { return m_proxy; }
  DailyActPanel& getDailyActPanel();
  const vmsg::CSActQueryRsp& getActivities() const { return m_activities; }

  // --- The server's answers
  void doDailyActQueryRsp(const vmsg::CSActQueryRsp& activities);
  void doDailyActNotify(const vmsg::CSActStatChange& change);
  void doGetManualRsp();

private:
  bool hasDailyActStart() const;
  void notifyDailyAct() const;

  DailyActProxy m_proxy;
  OnDemand<DailyActPanel> m_panel;
  vmsg::CSActQueryRsp m_activities;
};

// Whether the player can collect or join it now.
bool isActivityOpen(const vmsg::CSActInfo& activity);
