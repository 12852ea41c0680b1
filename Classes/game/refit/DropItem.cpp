#include "Classes/game/refit/DropItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ItemDropTipCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/widget/ItemUtils.h"

void DropItem::setInfo(uint32_t item, uint32_t warType, uint32_t warID) {
  m_warType = warType;
  m_warID = warID;
  m_icon->setPicture(ItemUtils::getItemIcon(vmsg::THING_PART, item));
  m_stage->setText(
      the<ItemDropTipCfgMaster>().getWarName(static_cast<int>(warType), static_cast<int>(warID)));
}
