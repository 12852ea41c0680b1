#include "Classes/game/equiplib/EquipLibControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"

namespace {

constexpr uint32_t kEquipmentEntry = 2;

}  // namespace

EquipLibControl::EquipLibControl() = default;
EquipLibControl::~EquipLibControl() = default;

void EquipLibControl::notifyEquipLvUp() { m_equipment.notifyLvUp(kEquipmentEntry); }
void EquipLibControl::notifyEquipAdvance() { m_equipment.notifyAdvance(kEquipmentEntry); }

void EquipLibControl::onLevelledUp(const vmsg::CSEquipLvUpRsp& reply) {
  doUpdateRsp(reply.baginfo(), reply.playerequipinfo());
}

void EquipLibControl::onAdvanced(const vmsg::CSEquipStarStepRsp& reply) {
  doUpdateRsp(reply.baginfo(), reply.playerequipinfo());
}

void EquipLibControl::doUpdateRsp(const vmsg::CSBagInfo& bag, const vmsg::CSPlayerEquipInfo& worn) {
  UserInfo& user = the<UserObj>().info;
  user.equips.assign(worn.equiplst().begin(), worn.equiplst().end());
  user.spareEquip = worn.spareequip();
  the<BagControl>().setBagInfo(bag);
  eng::log("[trace]EquipLibProxy,update bag & equip info done.");
  notifyEquipAdvance();
}
