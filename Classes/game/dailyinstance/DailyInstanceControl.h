#pragma once
// The daily dungeons: how many fights are left in each, and which one is being fought. The fight
// itself is a stage's (CFightMapScene), which calls doWarWin().

#include <map>

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/dailyinstance/DailyInstanceProxy.h"

class DailyInstancePanel;

class DailyInstanceControl {
public:
  DailyInstanceProxy& getProxy() { return m_proxy; }
  DailyInstancePanel& getDailyInstancePanel();
  // Lets go of the panel and its pictures.
  void finalizePanel();

  // 0 for a dungeon that the server has not listed.
  int getRemainChallengeCnt(int key) const;

  // --- The fight. Levels count from 0.
  void setNowFightInfo(int key, int level);
  // Its scene; 0 when the table lacks that level.
  unsigned getWarMapID() const { return m_sceneID; }
  void doWarWin() { m_proxy.sendPassRqst(m_key, m_level); }

  // --- The server's answers
  void updateQueryRsp(const vmsg::CSQueryDailyInstanceRsp& reply) { update(reply.instances()); }
  void updatePassRsp(const vmsg::CSDailyInstancePassRsp& reply);

private:
  void update(const google::protobuf::RepeatedPtrField<vmsg::CSDailyInstanceElmt>& dungeons);

  DailyInstanceProxy m_proxy;
  OnDemand<DailyInstancePanel> m_panel;
  std::map<int, int> m_fightsLeft;  // by key
  int m_key = 0;
  int m_level = 0;
  unsigned m_sceneID = 0;
};
