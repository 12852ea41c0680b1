/*
 * Turns calls about weapons into requests and routes the answers to CWeaponLibControl. The
 * constructor ties each command to the field of the reply that it fills and to the handler that
 * takes it. The sending methods share one helper, which writes a weapon's GUID together with its
 * current place in the bag.
 */
#include "Classes/game/firearms/CFireArmsProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "engine/base/Log.h"

namespace {

CWeaponLibControl& control() { return the<CWeaponLibControl>(); }

// Works on any record with these two fields and returns it, so that the caller can fill in the
// rest. The place is looked up at the time of the call: -1 for the one in hand, 0 for a weapon
// that is not found.
template <class Record>
Record& naming(uint64_t guid, Record* record) {
  record->set_weaponguid(guid);
  record->set_bagidx(the<CFireArmsObj>().getWeaponIdx(guid));
  return *record;
}

}  // namespace

CFireArmsProxy::CFireArmsProxy() {
  // A change of the array is answered with the whole array, just like a query, and so both go to
  // one handler.
  listen({
      REPLY(vmsg::CMD_WEAPON_QUERY_BAG, weaponrespond, weaponquerybag_rsp,
            control().doQueryWeaponBagRsp),
      REPLY(vmsg::CMD_WEAPON_LEVEL_UP, weaponrespond, weaponlvup_rsp, control().doWeaponLvUpRsp),
      REPLY(vmsg::CMD_WEAPON_STAR_STEP, weaponrespond, weaponstarstep_rsp,
            control().doWeaponStarStepRsp),
      REPLY(vmsg::CMD_WEAPON_CHANGE, weaponrespond, weaponchange_rsp, control().doWeaponChangeRsp),
      REPLY(vmsg::CMD_WEAPON_REFIT, weaponrespond, weaponrefit_rsp, control().doWeaponRefitRsp),
      REPLY(vmsg::CMD_WEAPON_QUERY_ARRAY, weaponrespond, queryweaponinbattle_rsp,
            control().doWeaponInBattleRsp),
      REPLY(vmsg::CMD_WEAPON_CHANGE_ARRAY, weaponrespond, changeweaponinbattle_rsp,
            control().doWeaponInBattleRsp),
  });
}

void CFireArmsProxy::sendWeaponChangeRqst(uint64_t guid) {
  eng::log("[trace]CFireArmsProxy::sendWeaponChangeRqst,weapon guid %llu",
           static_cast<unsigned long long>(guid));
  Request rqst = request(vmsg::CMD_WEAPON_CHANGE);
  naming(guid, rqst->mutable_weaponrequest()->mutable_weaponchange_rqst());
}

void CFireArmsProxy::sendWeaponLvUpRqst(uint64_t guid, const std::vector<Consume>& consumes) {
  Request rqst = request(vmsg::CMD_WEAPON_LEVEL_UP);
  // The weapon named here is the one that eats; what it eats follows in the consumes.
  auto& meal = naming(guid, rqst->mutable_weaponrequest()->mutable_weaponlvup_rqst());
  addConsumes(consumes, *meal.mutable_consumes());
}

void CFireArmsProxy::sendWeaponStarStepRqst(uint64_t guid, const std::vector<uint64_t>& copies) {
  Request rqst = request(vmsg::CMD_WEAPON_STAR_STEP);
  auto& advance = naming(guid, rqst->mutable_weaponrequest()->mutable_weaponstarstep_rqst());
  // The copies go by GUID alone, without their places.
  advance.mutable_needweaponguids()->Add(copies.begin(), copies.end());
}

void CFireArmsProxy::sendWeaponRefitRqst(uint64_t guid) {
  Request rqst = request(vmsg::CMD_WEAPON_REFIT);
  naming(guid, rqst->mutable_weaponrequest()->mutable_weaponrefit_rqst());
}

void CFireArmsProxy::sendChangeWeaponInBattleRqst(int place, uint64_t oldGUID, uint64_t newGUID) {
  Request rqst = request(vmsg::CMD_WEAPON_CHANGE_ARRAY);
  auto& change = *rqst->mutable_weaponrequest()->mutable_changeweaponinbattle_rqst();
  // The old weapon's record is written even for GUID 0, so the request names the place in either
  // case. The new one is left out for 0, which tells that the place is to be empty.
  naming(oldGUID, change.mutable_oldweapon()).set_arrayidx(place);
  if (newGUID != 0) naming(newGUID, change.mutable_newweapon()).set_arrayidx(place);
}

// The error's content is not looked at: any refusal ends in the same handler.
void CFireArmsProxy::fault(const vmsg::CSCommonErrMsg&) { control().onRefused(); }
