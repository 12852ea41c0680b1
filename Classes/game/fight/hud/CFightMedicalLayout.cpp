/*
 * Reads the count from the bag when updateUI runs, so a later change there needs another call.
 */
#include "Classes/game/fight/hud/CFightMedicalLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/bag/BagControl.h"

void CFightMedicalLayout::updateUI() {
  m_count->setText(std::to_string(the<BagControl>().getItemCnt(ConstHelper(CONST_MEDICINE_ITEM))));
}
