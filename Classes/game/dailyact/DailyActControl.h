#pragma once
// The daily activities as the server has listed them, their panel, and the city's notice that one
// of them has begun. The notice rests once the player has seen the panel, until another one begins.

#include <set>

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
  void notifyDailyAct();

  DailyActProxy m_proxy;
  OnDemand<DailyActPanel> m_panel;
  vmsg::CSActQueryRsp m_activities;
  std::set<uint32_t> m_seenOpen;  // activities that the panel has shown since they began
};

// Whether the player can collect or join it now.
bool isActivityOpen(const vmsg::CSActInfo& activity);
