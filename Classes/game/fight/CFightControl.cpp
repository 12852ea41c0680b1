#include "Classes/game/fight/CFightControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/fight/CFightObj.h"

void CFightControl::doNormalFightEnd() { doEliteFightEnd(); }

void CFightControl::doEliteFightEnd() {
  m_isWarMapFight = true;
  doDailyFightEnd();
}

void CFightControl::doDailyFightEnd() { the<CFightObj>().restoreRealWeapon(); }

void CFightControl::doReliveRsp(const vmsg::CSReliveRsp& reply) {
  the<CFightObj>().setReliveCost(reply.nextrelivecost());
}

void CFightControl::doBuyBulletRsp(const vmsg::CSBuyBulletRsp& reply) {
  the<CFightObj>().setFillBulletCost(reply.nextbulletcost());
}
