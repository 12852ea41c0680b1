/*
 * Fills one cell with a prize's icon, count and name; the tap handler keeps its own copies of type
 * and id, so the caller's data need not outlast the call.
 */
#include "Classes/game/lottery/WeaponLotResultCell.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/BagControl.h"

void WeaponLotResultCell::setInfo(unsigned thingType, unsigned count, unsigned cfgID) {
  m_slot.show(thingType, cfgID, count);
  m_name->setText(ItemUtils::getItemName(thingType, cfgID));
  whenTapped(*m_slot, [thingType, cfgID] {
    eng::log("[trace]WeaponLotResultCell::touchEventHandler,click cell,cfgid=%u,type=%u", cfgID,
             thingType);
    the<BagControl>().explain(thingType, cfgID);
  });
}
