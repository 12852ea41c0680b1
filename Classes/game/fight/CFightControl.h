#pragma once
// Takes the server's answers to a fight: shows how a stage has ended, and finishes a revival or a
// refill that was paid for. Keeps the fight's proxy, and what the war map wants to know afterwards.

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/CFightProxy.h"

class CFightHeroReliveLayer;

class CFightControl {
public:
  CFightControl();
  ~CFightControl();

  CFightProxy& getFightProxy() { return m_proxy; }
  CFightHeroReliveLayer& getReliveLayout();

  // Fetches the hero's values. What follows is that type's row in CFightProxy.cpp.
  void beginFight(FightType type);

  // --- The answers. CFightObj holds the awards by now.
  void doNormalFightEnd();
  void doEliteFightEnd();
  void doDailyFightEnd();
  void doReliveRsp(const vmsg::CSReliveRsp& reply);
  void doBuyBulletRsp(const vmsg::CSBuyBulletRsp& reply);

  // --- For the screens after the fight
  bool isWarMapFight() const { return m_isWarMapFight; }
  void setWarMapFight(bool fromWarMap) { m_isWarMapFight = fromWarMap; }
  bool isLastFightFailed() const { return m_isLastFightFailed; }
  void setLastFightFailed(bool failed) { m_isLastFightFailed = failed; }

private:
  void showLoss();

  CFightProxy m_proxy;
  OnDemand<CFightHeroReliveLayer> m_reliveLayer;
  bool m_isWarMapFight = false;
  bool m_isLastFightFailed = false;
};
