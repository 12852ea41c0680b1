#include "Classes/game/firearms/CWeaponLibControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/login/UserObj.h"

namespace {

constexpr uint32_t kWeaponEntry = 769;

CFireArmsObj& weapons() { return the<CFireArmsObj>(); }

}  // namespace

CWeaponLibControl::CWeaponLibControl() = default;
CWeaponLibControl::~CWeaponLibControl() = default;

void CWeaponLibControl::notifyWeaponLvUp() { weapons().notifyLvUp(kWeaponEntry); }
void CWeaponLibControl::notifyWeaponAdvance() { weapons().notifyAdvance(kWeaponEntry); }

void CWeaponLibControl::doQueryWeaponBagRsp(const vmsg::CSWeaponBag& bag) {
  weapons().setWeaponBag(bag);
  notifyWeaponAdvance();
}

void CWeaponLibControl::doWeaponChangeRsp(const vmsg::CSWeaponBag& bag) {
  the<UserObj>().updateWeapon(bag.playerweapon());
  doQueryWeaponBagRsp(bag);
}

void CWeaponLibControl::doWeaponLvUpRsp(const vmsg::CSWeaponLvUpRsp& reply) {
  weapons().updateWeaponBag(reply.weapon());
  the<BagControl>().setBagInfo(reply.bag());
}

void CWeaponLibControl::doWeaponStarStepRsp(const vmsg::CSWeaponBag& bag) {
  doQueryWeaponBagRsp(bag);
}

void CWeaponLibControl::doWeaponRefitRsp(const vmsg::CSWeaponBag& bag) { doQueryWeaponBagRsp(bag); }

void CWeaponLibControl::doWeaponInBattleRsp(const vmsg::CSWeaponInBattleRsp& array) {
  weapons().setWeaponInBattleInfo(array);
  the<UserObj>().updateAddEff(array.hpaddeff(), array.atkaddeff(), array.defaddeff());
  the<UserObj>().updateWeaponArr(array.equippedweapon(), array.inbattleweapons());
}

void CWeaponLibControl::doQueryMaterialBagRsp() {}
