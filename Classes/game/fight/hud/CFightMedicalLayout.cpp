#include "Classes/game/fight/hud/CFightMedicalLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/utils/ConstHelper.h"

void CFightMedicalLayout::updateUI() {
  m_count->setText(std::to_string(the<BagControl>().getItemCnt(ConstHelper(CONST_MEDICINE_ITEM))));
}
