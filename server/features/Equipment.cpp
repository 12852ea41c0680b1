// Equipment: wearing it, taking it off, and how it grows, whether it is worn or lies in the bag.
#include <algorithm>

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "server/Feature.h"
#include "server/features/gear/Growing.h"
#include "server/roles/Belongings.h"
#include "server/roles/Profile.h"
#include "server/roles/Progress.h"

namespace server {
namespace {

using vmsg::CSEquipInfo;

// Also serves as the projection in wear, where it is called for each worn piece.
uint32_t partOf(const CSEquipInfo& piece) {
  return known(the<CEquipmentCfgMaster>().GetEquipCfgByID(piece.equipid())).part();
}

// The reference points into the bag, so it should not be kept across a call that takes cells out
// or puts some in.
vmsg::CSBagCellInfo& cellOf(Role& role, uint64_t guid) {
  for (vmsg::CSBagCellInfo& cell : *role.mutable_bag()->mutable_celllst()) {
    // A cell without equipment would read as guid 0, so has_equipinfo keeps a request for guid 0
    // from matching it.
    if (cell.has_equipinfo() && cell.equipinfo().equipguid() == guid) return cell;
  }
  throw Refusal{Reason::FAILED};
}

// Looks among the worn pieces first and then in the bag, which is how the growing below works for
// both. A guid found in neither is refused by cellOf.
CSEquipInfo& ownPiece(Role& role, uint64_t guid) {
  const auto worn = std::ranges::find(*role.mutable_worn(), guid, &CSEquipInfo::equipguid);
  return worn != role.mutable_worn()->end() ? *worn : *cellOf(role, guid).mutable_equipinfo();
}

// Those in the bag that are for the same part of the body.
UseUp piecesLike(const CSEquipInfo& eater, Role& role) {
  // The part is worked out now and kept by value, so the eater may move or change while it is fed.
  // Since the search is in the bag alone, a worn piece can't be eaten. Each call takes the piece
  // out for good and returns what it was.
  return [&role, part = partOf(eater)](uint64_t guid) {
    const vmsg::CSBagCellInfo cell = takeCell(role, cellOf(role, guid).index());
    require(partOf(cell.equipinfo()) == part);
    return rules::gearOf(cell.equipinfo());
  };
}

// --- Wearing

template <class Answer>
void showOutfit(Call& call, Answer& answer) {
  call.carryBag(*answer.mutable_baginfo());
  *answer.mutable_playerdetailinfo() = detailInfo(call.role());
  call.carries(vmsg::CMD_PLAYER_QUERY_DETAIL);
}

// The piece that was worn takes the cell, so this works with a full bag.
void wear(Call& call) {
  Role& role = call.role();
  vmsg::CSBagCellInfo& cell = bagCell(role, call.request.bagrqst().wearequip_rqst().cellidx());
  // Has to come before partOf, which would otherwise look up the id of a piece that isn't there.
  require(cell.has_equipinfo());
  // Finding the worn piece by its part keeps one piece to a part: the new one either changes
  // places with it or fills an empty part.
  const auto worn = std::ranges::find(*role.mutable_worn(), partOf(cell.equipinfo()), partOf);
  if (worn != role.mutable_worn()->end())
    worn->Swap(cell.mutable_equipinfo());
  else
    *role.add_worn() = takeCell(role, cell.index()).equipinfo();
  showOutfit(call, *call.reply().mutable_bagrespond()->mutable_wearequip_rsp());
}

void takeOff(Call& call) {
  Role& role = call.role();
  const uint64_t guid = call.request.bagrqst().takeoffequip_rqst().equipguid();
  const auto worn = std::ranges::find(role.worn(), guid, &CSEquipInfo::equipguid);
  require(worn != role.worn().end());
  // The iterator points into the worn list, so the piece goes into the bag before erase destroys
  // it.
  putInBag(role, *worn);
  role.mutable_worn()->erase(worn);
  showOutfit(call, *call.reply().mutable_bagrespond()->mutable_takeoffequip_rsp());
}

// --- Growing

template <class Answer>
void showEquipment(Call& call, Answer& answer) {
  // The bag goes along with the worn pieces, since the piece that grew may lie in either, and
  // those it ate came from the bag.
  call.carryBag(*answer.mutable_baginfo());
  *answer.mutable_playerequipinfo()->mutable_equiplst() = call.role().worn();
  *answer.mutable_playerequipinfo()->mutable_spareequip() = noEquipment();
}

void levelUp(Call& call) {
  Role& role = call.role();
  const auto& request = call.request.equiprequest().equiplvup_rqst();
  // A copy, not a reference: feeding takes cells out of the bag, which could leave a reference
  // pointing at another piece or at none.
  const CSEquipInfo piece = ownPiece(role, request.equipguid());
  const rules::Gear grown =
      feed(role, rules::gearOf(piece), portionsOf(request.consumes()), piecesLike(piece, role));
  // Looked up again by its guid, because the cells may have moved. If a piece in the bag was
  // itself among the food, it is gone by now and the lookup refuses.
  rules::store(grown, ownPiece(role, grown.guid));
  count(role, vmsg::DAILY_TARGET_FEED_EQUIPMENT);
  showEquipment(call, *call.reply().mutable_equiprespond()->mutable_equiplvup_rsp());
}

// Like levelUp, but the food is a plain list of guids, without portions, and no daily target is
// counted.
void starStep(Call& call) {
  Role& role = call.role();
  const auto& request = call.request.equiprequest().equipstarstep_rqst();
  const CSEquipInfo piece = ownPiece(role, request.equipguid());
  const rules::Gear grown =
      advance(role, rules::gearOf(piece), request.needequipguids(), piecesLike(piece, role));
  rules::store(grown, ownPiece(role, grown.guid));
  showEquipment(call, *call.reply().mutable_equiprespond()->mutable_equipstarstep_rsp());
}

void refitPiece(Call& call) {
  Role& role = call.role();
  const uint64_t guid = call.request.equiprequest().equiprefit_rqst().equipguid();
  // No other piece is eaten here, so there is no need for piecesLike. The result is still stored
  // through a fresh lookup, as in the other two.
  const rules::Gear grown = refit(role, rules::gearOf(ownPiece(role, guid)));
  rules::store(grown, ownPiece(role, guid));
  showEquipment(call, *call.reply().mutable_equiprespond()->mutable_equiprefit_rsp());
}

constexpr Command kCommands[] = {
    {vmsg::CMD_BAG_WEAR_EQUIP, wear},    {vmsg::CMD_BAG_TAKE_OFF_EQUIP, takeOff},
    {vmsg::CMD_EQUIP_LEVEL_UP, levelUp}, {vmsg::CMD_EQUIP_STAR_STEP, starStep},
    {vmsg::CMD_EQUIP_REFIT, refitPiece},
};

}  // namespace

Feature equipmentFeature() { return {.commands = kCommands}; }

}  // namespace server
