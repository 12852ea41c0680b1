/*
 * Shows a stage as a row and keeps its id and type for the tap.
 */
#include "Classes/game/tips/ItemDropTipListItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"

void ItemDropTipListItem::setWarInfo(unsigned stageID, unsigned warType) {
  m_stageID = stageID;
  m_warType = warType;
  m_picture->setPicture("key_stages/stage_" + std::to_string(stageID) + "_opened.png");
  // Other types, and stages without a row, leave name and level as they were.
  const auto* const stage =
      warType == WAR_NORMAL ? the<CWarMapCfgMaster>().GetWarMapCfgByID(stageID) : nullptr;
  if (!stage) return;
  m_name->setText(stage->name());
  m_level->setText("Lv." + std::to_string(stage->level()));
}
