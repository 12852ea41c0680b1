#include "Classes/game/tips/ItemDropTipListItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/rules/Stages.h"

void ItemDropTipListItem::setWarInfo(unsigned stageID, unsigned warType) {
  m_stageID = stageID;
  m_warType = warType;
  if (warType == WAR_NORMAL)
    show("key_stages", stageID, the<CWarMapCfgMaster>().GetWarMapCfgByID(stageID));
  else
    show("elite_stages", rules::placeInEliteChapter(stageID),
         the<EliteWarMapCfgMaster>().getEliteWarMapCfg(stageID));
}

template <class Row>
void ItemDropTipListItem::show(const std::string& sheet, unsigned picture, const Row* stage) {
  m_picture->setPicture(sheet + "/stage_" + std::to_string(picture) + "_opened.png");
  if (!stage) return;
  m_name->setText(stage->name());
  m_level->setText("Lv." + std::to_string(stage->level()));
}
