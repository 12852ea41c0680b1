/*
 * Fills the cell with the item and the label with the stage's name, keeping the stage's two
 * numbers for later.
 */
#include "Classes/game/refit/DropItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ItemDropTipCfgMaster.h"

void DropItem::setInfo(uint32_t item, uint32_t warType, uint32_t warID) {
  m_warType = warType;
  m_warID = warID;
  m_item->show(item);
  m_stage->setText(
      the<ItemDropTipCfgMaster>().getWarName(static_cast<int>(warType), static_cast<int>(warID)));
}
