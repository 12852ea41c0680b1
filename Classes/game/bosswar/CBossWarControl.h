#pragma once
// The war against the world boss, outside its scene. When the player joins, this class asks for the
// war's data and then enters the scene. It hands the server's news to the scene until the war is
// over or the player leaves.

#include "Classes/CfgDescCpp/BossChallengeInstanceCfg.pb.h"
#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/bosswar/CBossWarProxy.h"

class CBossWarOverPanel;
class CBossWarQuitPanel;

class CBossWarControl {
public:
  // What a revival and a stand-in cost.
  static const com::cfg::vo::BossChallengeCfg& costs();

  CBossWarProxy& getProxy() { return m_proxy; }
  CBossWarQuitPanel& getQuitPanel();
  // As it stood when the player came.
  const vmsg::CSBossChallengeInfo& getWar() const { return m_war; }
  // Back to the city, without a word to the server.
  void leave();

  // --- The server's answers
  void doAttendOrLeave(uint32_t attends);
  void doDelegateRsp(uint32_t delegated);
  void doQueryBossChallenge(const vmsg::CSBossChallengeInfo& war);
  void doReliveRsp();
  void doDamageNotify(const vmsg::CSBossChallengeDamageNotification& news);
  void doStateNotify(const vmsg::CSBossChallengeStateNotification& news);

private:
  CBossWarProxy m_proxy;
  OnDemand<CBossWarQuitPanel> m_quitPanel;
  OnDemand<CBossWarOverPanel> m_overPanel;
  vmsg::CSBossChallengeInfo m_war;
};
