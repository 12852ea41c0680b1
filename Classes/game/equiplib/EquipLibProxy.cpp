/*
 * Fills in the equipment requests and routes their replies to EquipLibControl. A send method takes
 * a Request for its command, lets naming() write which piece is meant, and then adds what the
 * command needs beyond that. No result is kept here: the handlers bound in the constructor receive
 * the answers.
 */
#include "Classes/game/equiplib/EquipLibProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/equiplib/EquipLibControl.h"

namespace {

// A template, so that one body serves the different message types. The cell is looked up at the
// moment of sending, because a piece's index in the bag is not stored with the caller.
template <class Record>
Record& naming(uint64_t guid, Record* record) {
  record->set_equipguid(guid);
  record->set_bagidx(the<BagControl>().getIdxByEquipGUID(guid));
  return *record;
}

}  // namespace

EquipLibProxy::EquipLibProxy() {
  listen({
      REPLY(vmsg::CMD_EQUIP_LEVEL_UP, equiprespond, equiplvup_rsp,
            the<EquipLibControl>().onLevelledUp),
      REPLY(vmsg::CMD_EQUIP_STAR_STEP, equiprespond, equipstarstep_rsp,
            the<EquipLibControl>().onAdvanced),
      REPLY(vmsg::CMD_EQUIP_REFIT, equiprespond, equiprefit_rsp, the<EquipLibControl>().onMixed),
  });
}

void EquipLibProxy::sendEquipLvUpRqst(uint64_t guid, const std::vector<Consume>& consumes) {
  Request rqst = request(vmsg::CMD_EQUIP_LEVEL_UP);
  auto& meal = naming(guid, rqst->mutable_equiprequest()->mutable_equiplvup_rqst());
  addConsumes(consumes, *meal.mutable_consumes());
}

void EquipLibProxy::sendEquipAdvRqst(uint64_t guid, const std::vector<uint64_t>& copies) {
  Request rqst = request(vmsg::CMD_EQUIP_STAR_STEP);
  auto& advance = naming(guid, rqst->mutable_equiprequest()->mutable_equipstarstep_rqst());
  advance.mutable_needequipguids()->Add(copies.begin(), copies.end());
}

void EquipLibProxy::sendEquipMixRqst(uint64_t guid) {
  Request rqst = request(vmsg::CMD_EQUIP_REFIT);
  naming(guid, rqst->mutable_equiprequest()->mutable_equiprefit_rqst());
}
