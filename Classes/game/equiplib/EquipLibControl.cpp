/*
 * Takes the server's answers about equipment and passes them on in a fixed order: the player's
 * data and the bag are updated first, then the library panel is told, if it is open. EquipLibObj
 * reads that data anew at each question, so a panel told too early would draw the old state.
 */
#include "Classes/game/equiplib/EquipLibControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/equiplib/EquipLibListPanel.h"
#include "Classes/game/equiplib/EquipLibPanel.h"
#include "Classes/game/equiplib/EquipSelMatPanel.h"
#include "Classes/game/equiplib/EquipSelPanel.h"
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"

void EquipLibControl::notifyEquipLvUp() { m_equipment.notifyLvUp(ENTRY_EQUIPMENT); }
void EquipLibControl::notifyEquipAdvance() { m_equipment.notifyAdvance(ENTRY_EQUIPMENT); }

// --- Answers

void EquipLibControl::onLevelledUp(const vmsg::CSEquipLvUpRsp& reply) {
  // The chosen materials belong to the request that has now been answered; left here, they would
  // still be chosen for the next level-up.
  m_equipment.getUpMaterials().clear();
  doUpdateRsp(reply.baginfo(), reply.playerequipinfo());
  m_libPanel.ifOpen(&EquipLibPanel::onLevelledUp);
}

void EquipLibControl::onAdvanced(const vmsg::CSEquipStarStepRsp& reply) {
  doUpdateRsp(reply.baginfo(), reply.playerequipinfo());
  m_libPanel.ifOpen(&EquipLibPanel::playAdvEffect);
}

void EquipLibControl::onMixed(const vmsg::CSEquipRefitRsp& reply) {
  doUpdateRsp(reply.baginfo(), reply.playerequipinfo());
  m_libPanel.ifOpen(&EquipLibPanel::onImproved);
  m_libPanel.ifOpen(&EquipLibPanel::playMixEffect);
}

// The answer carries the whole state and not a difference: the worn list, the spare piece and the
// bag are replaced, so a piece missing from the answer is gone from the player's data too.
void EquipLibControl::doUpdateRsp(const vmsg::CSBagInfo& bag, const vmsg::CSPlayerEquipInfo& worn) {
  UserInfo& user = the<UserObj>().info;
  user.equips.assign(worn.equiplst().begin(), worn.equiplst().end());
  user.spareEquip = worn.spareequip();
  the<BagControl>().setBagInfo(bag);
  eng::log("[trace]EquipLibProxy,update bag & equip info done.");
}

// --- Panels

EquipLibListPanel& EquipLibControl::getEquipLibListPanel() { return m_listPanel.get(); }
EquipLibPanel& EquipLibControl::getEquipLibPanel() { return m_libPanel.get(); }
EquipSelMatPanel& EquipLibControl::getEquipSelMatPanel() { return m_selMatPanel.get(); }
EquipSelPanel& EquipLibControl::getEquipSelPanel() { return m_selPanel.get(); }

// Fetch a panel through its getter again after this, rather than keep an earlier reference.
void EquipLibControl::finalizePanel() {
  m_listPanel.release();
  m_libPanel.release();
  m_selMatPanel.release();
  m_selPanel.release();
}
